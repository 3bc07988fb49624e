// Files go to the hub as soon as they are picked. An upload reports to the draft, whichever screen is on show by then.
import type { DraftFile } from '@/common/drafts/draft';
import { keepWords, ownDrawer, wordsAt } from '@/common/drafts/draft-store';
import { draftOf, removeAttachment, setDraft, updateAttachment } from '@/common/drafts/drafts';
import { appInFront } from '@/platform/app-in-front';
import type { PickedFile } from '@/platform/pick-files';
import { mayUseCamera, missedMedia, pickDocuments, pickMedia, takePhoto } from '@/platform/pick-files';
import { errorText } from '@/ui/components/errors';
import { showToast } from '@/ui/components/toasts';

import { pickedAttachments } from './picked-attachments';
import { uploadFile } from './upload-file';

export type AttachSource = 'camera' | 'photos' | 'files';

/** Decides which of the picked files are added. One that comes back with an `error` is shown, but not uploaded. */
export type Vet = (picked: DraftFile[], present: readonly DraftFile[]) => readonly DraftFile[];

const running = new Map<string, AbortController>();

let filesPicked = 0;
const newFileKey = () => `file-${Date.now().toString(36)}-${(filesPicked++).toString(36)}`;

/**
 * The key under which the phone remembers for which box a picture is being taken or chosen. Android may end the app
 * meanwhile.
 */
const PICKING = 'picking';

export async function attachFrom(key: string, source: AttachSource, vet?: Vet) {
  const drawer = ownDrawer();
  keepWords(PICKING, { key });
  const picked = await pick(source);
  keepWords(PICKING, undefined, drawer);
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

let askedForMissed = false;

/** Puts a picture into its draft that was taken while Android had ended the app. */
export async function attachMissed() {
  if (askedForMissed) return;
  askedForMissed = true;
  const picking = wordsAt<{ key: string }>(PICKING);
  if (!picking) return;
  keepWords(PICKING, undefined);
  attach(picking.key, await missedMedia().catch(() => []));
}

async function pick(source: AttachSource): Promise<PickedFile[]> {
  try {
    if (source === 'photos') return await pickMedia();
    if (source !== 'camera') return await pickDocuments();
    if (await mayUseCamera()) return await takePhoto();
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
    const { id, name, size } = await uploadFile(file, moved, upload.signal);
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
