// Files go to the hub as soon as they are picked. An upload reports to the draft, whichever screen is on show by then.
import type { PickedFile } from '@/platform/pick-files';
import { mayUseCamera, pickDocuments, pickMedia, takePhoto } from '@/platform/pick-files';
import { errorText } from '@/ui/components/errors';
import { showToast } from '@/ui/components/toasts';

import type { DraftFile } from './drafts';
import { draftOf, removeAttachment, setDraft, updateAttachment } from './drafts';
import { pickedAttachments } from './picked-attachments';
import { uploadFile } from './upload-file';

export type AttachSource = 'camera' | 'photos' | 'files';

/** Gives the files to add. One that it gives with an `error` is shown, but not uploaded. */
export type Vet = (picked: DraftFile[], present: readonly DraftFile[]) => readonly DraftFile[];

const running = new Map<string, AbortController>();

let filesPicked = 0;
const newFileKey = () => `file-${Date.now().toString(36)}-${(filesPicked++).toString(36)}`;

export async function attachFrom(key: string, source: AttachSource, vet: Vet = (picked) => picked) {
  const picked = await pick(source);
  if (picked.length === 0) return;
  // Read only now: uploads went on while the picker was open.
  const present = draftOf(key).attachments;
  const names = present.map(({ name }) => name);
  const added = vet(pickedAttachments(picked, names, newFileKey), present);
  setDraft(key, { attachments: [...present, ...added] });
  for (const file of added) if (file.error === undefined) void startUpload(key, file);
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

export async function startUpload(key: string, file: DraftFile) {
  if (running.has(file.key)) return;
  const upload = new AbortController();
  const report = (patch: Partial<DraftFile>) => updateAttachment(key, file.key, patch);
  running.set(file.key, upload);
  try {
    const { id, name, size } = await uploadFile(file, (progress) => report({ progress }), upload.signal);
    report({ id, name, size, progress: 1 });
  } catch (error) {
    if (!upload.signal.aborted) report({ error: errorText(error) });
  } finally {
    running.delete(file.key);
  }
}

export function retryUpload(key: string, file: DraftFile) {
  updateAttachment(key, file.key, { error: undefined, progress: 0 });
  return startUpload(key, file);
}

/** Takes a file out, and stops its upload. */
export function detach(key: string, fileKey: string) {
  running.get(fileKey)?.abort();
  removeAttachment(key, fileKey);
}
