// Pickers often know neither the name nor the type of what they hand back.
import type { DraftFile } from '@/common/drafts/draft';
import { attachmentName } from '@/data/attachments/attachment-tokens';
import type { PickedFile } from '@/platform/pick-files';

const TYPES = new Map([
  ['png', 'image/png'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['heic', 'image/heic'],
  ['gif', 'image/gif'],
  ['webp', 'image/webp'],
  ['mov', 'video/quicktime'],
  ['mp4', 'video/mp4'],
  ['pdf', 'application/pdf'],
  ['txt', 'text/plain'],
  ['log', 'text/plain'],
  ['md', 'text/markdown'],
  ['json', 'application/json'],
  ['zip', 'application/zip'],
  ['csv', 'text/csv'],
]);

export const typeOf = ({ type, name, uri }: PickedFile) =>
  type || (TYPES.get(extensionOf(name || uri)) ?? 'application/octet-stream');

/** The files of a pick as a draft holds them, each under a name unlike the others and those that are `taken`. */
export function pickedAttachments(
  picked: readonly PickedFile[],
  taken: readonly string[],
  newKey: () => string,
): DraftFile[] {
  const names = [...taken];
  return picked.map((file) => {
    const { uri, size } = file;
    const type = typeOf(file);
    const name = attachmentName(file.name || madeUpName(uri, type), names);
    names.push(name);
    return { key: newKey(), name, type, uri, progress: 0, ...(size !== undefined && { size }) };
  });
}

function madeUpName(uri: string, type: string) {
  const [kind, format] = type.split('/');
  const stem = kind === 'video' ? 'video' : kind === 'image' ? 'photo' : 'file';
  return `${stem}.${extensionOf(uri) || (type === 'image/jpeg' ? 'jpg' : format) || 'bin'}`;
}

/** Empty when there is none, as in ".env". */
function extensionOf(path: string) {
  const name = path.split(/[/\\]/).at(-1) ?? '';
  const dot = name.lastIndexOf('.');
  return dot > 0
    ? name
        .slice(dot + 1)
        .toLowerCase()
        .replace(/\?[^]*/, '')
    : '';
}
