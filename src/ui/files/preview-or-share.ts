import { shownPath } from '@/ui/components/push-once';

import type { LocalFile } from './local-files';
import { openElsewhere } from './local-files';
import { showPictures } from './picture-pages';

const PICTURE = /[./](avif|bmp|gif|heic|ico|jpe?g|png|webp)$/i;

/** By "image/png" or "quay.png". */
const isPicture = ({ name, type = name }: LocalFile) => PICTURE.test(type);

/**
 * Opens a file of a group: a picture large, with the group's others to leaf through, and all else in another app. Whoever
 * has left the screen while the files came wants to see none.
 */
export async function previewOrShare(coming: readonly Promise<LocalFile>[], index: number) {
  const path = shownPath();
  const files = await Promise.all(coming);
  const chosen = files[index] ?? files.at(-1);
  if (!chosen || path !== shownPath()) return;
  const pictures = files.filter(isPicture);
  if (pictures.includes(chosen)) showPictures({ pictures, first: pictures.indexOf(chosen) });
  else await openElsewhere(chosen);
}
