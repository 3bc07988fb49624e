// What can be done with a screenshot of a device. It arrives as a PNG in Base64.
import { DRAFT_KEYS, draftOf, setDraft } from '@/common/drafts/drafts';
import { uploadFile } from '@/common/attachments/upload-file';
import { writtenFile } from '@/ui/files/local-files';

const SHOT_FOLDER = 'device-shots';
const TYPE = 'image/png';

/** "Pixel-9-2026-03-05-14-07-09.png". Of the device's name only letters and digits are left. */
export function shotName(deviceName: string, at: Date) {
  const device = deviceName.match(/[\p{L}\p{N}]+/gu)?.join('-') ?? 'device';
  return `${device}-${at.toISOString().slice(0, 19).replace(/[:T]/g, '-')}.png`;
}

export function keepShot(png: string, deviceName: string) {
  const name = shotName(deviceName, new Date());
  return { name, uri: writtenFile(SHOT_FOLDER, name, png, TYPE).uri };
}

/** Adds the picture to what waits in the session's message box. */
export async function addShotToSession(threadId: string, { uri, name }: ReturnType<typeof keepShot>) {
  const file = { uri, name, type: TYPE };
  const { id } = await uploadFile(file, () => {});
  const key = DRAFT_KEYS.session(threadId);
  setDraft(key, { attachments: [...draftOf(key).attachments, { ...file, key: id, id }] });
}
