// Files go to the hub as soon as they are picked. An upload reports to the draft, whichever screen is on show by then.
import type { DraftFile } from '@/common/drafts/draft';
import { keepWords, ownDrawer, withOwnWords, wordsAt } from '@/common/drafts/draft-store';
import { draftOf, removeAttachment, setDraft, updateAttachment } from '@/common/drafts/drafts';
import { quietly } from '@/lib/quietly';
import { appInFront, subscribeAppInFront } from '@/platform/app-in-front';
import type { PickedFile } from '@/platform/pick-files';
import {
  emptyPhotos,
  isPicking,
  mayUseCamera,
  ownCopy,
  pickDocuments,
  pickMedia,
  takePhoto,
  writtenPhotos,
} from '@/platform/pick-files';
import { errorText } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';

import { pickedAttachments } from './picked-attachments';
import { uploadFile } from './upload-file';

export type AttachSource = 'camera' | 'photos' | 'files';

/** Decides which of the picked files are added. One that comes back with an `error` is shown, but not uploaded. */
export type Vet = (picked: DraftFile[], present: readonly DraftFile[]) => readonly DraftFile[];

const running = new Map<string, AbortController>();

let filesPicked = 0;
const newFileKey = () => `file-${Date.now().toString(36)}-${(filesPicked++).toString(36)}`;

export async function attachFrom(key: string, source: AttachSource, vet?: Vet) {
  const drawer = ownDrawer();
  const picked = await pick(source, key);
  // The picture goes only to the person who took it.
  if (drawer.content === ownDrawer().content) attach(key, picked, vet);
}

function attach(key: string, picked: readonly PickedFile[], vet: Vet = (files) => files) {
  if (picked.length === 0) return;
  // The draft is read only now, as uploads went on while the picker was open.
  const present = draftOf(key).attachments;
  const names = present.map(({ name }) => name);
  const added = vet(pickedAttachments(picked, names, newFileKey), present);
  setDraft(key, { attachments: [...present, ...added] });
  for (const file of added) if (file.error === undefined) void startUpload(file);
}

/** Under this key lies what is known of a photo that is being taken. */
const TAKING = 'taking-photo';

interface Taking {
  /** The draft that it is for. */
  key: string;
  /** The addresses at which it can appear. */
  photos: string[];
}

/**
 * When Android ends the app behind the camera, nobody tells it of the photo later. So it notes where the photo will lie as
 * soon as the camera is in front.
 */
async function takePhotoFor(key: string) {
  const drawer = ownDrawer();
  const note = () => keepWords(TAKING, { key, photos: emptyPhotos() } satisfies Taking, drawer);
  const stop = subscribeAppInFront((inFront) => {
    if (!inFront) void quietly('note where a photo will lie', note);
  });
  try {
    return await takePhoto();
  } finally {
    stop();
    keepWords(TAKING, undefined, drawer);
  }
}

/** Puts a photo into its draft that was taken while Android had ended the app. */
export const attachMissed = () =>
  withOwnWords(() => {
    const taking = wordsAt<Taking>(TAKING);
    if (!taking || isPicking()) return;
    keepWords(TAKING, undefined);
    attach(taking.key, writtenPhotos(taking.photos));
  });

async function pick(source: AttachSource, key: string): Promise<PickedFile[]> {
  try {
    if (source === 'photos') return await pickMedia();
    if (source !== 'camera') return await pickDocuments();
    if (await mayUseCamera()) return await takePhotoFor(key);
    showToast('Orvane may not use the camera. Allow it in Settings to take a photo.', 'danger');
  } catch (error) {
    showToast(errorText(error, 'The files could not be opened.'), 'danger');
  }
  return [];
}

export async function startUpload(file: DraftFile) {
  if (running.has(file.key)) return;
  const drawer = ownDrawer();
  const upload = new AbortController();
  const report = (patch: Partial<DraftFile>) => updateAttachment(file.key, patch, drawer);
  running.set(file.key, upload);
  try {
    // While the app is put away, each report would write all drafts.
    const moved = (progress: number) => void (appInFront() && report({ progress }));
    const uri = await ownCopy(file.uri, file.key);
    if (upload.signal.aborted) return;
    report({ uri });
    const { id, name, size } = await uploadFile({ ...file, uri }, moved, upload.signal);
    report({ id, name, size, progress: 1 });
  } catch (error) {
    if (!upload.signal.aborted) report({ error: errorText(error) });
  } finally {
    running.delete(file.key);
  }
}

export function retryUpload(file: DraftFile) {
  updateAttachment(file.key, { error: undefined, progress: 0 });
  return startUpload(file);
}

export function detach(key: string, fileKey: string) {
  running.get(fileKey)?.abort();
  removeAttachment(key, fileKey);
}
