import { shownPath } from '@/ui/components/keys/push-once';

import { openElsewhere } from './local-files';
import type { HubFile } from './picture-pages';
import { showPictures } from './picture-pages';

const PICTURE = /[./](avif|bmp|gif|heic|ico|jpe?g|png|webp)$/i;

/** By "image/png" or "quay.png". */
const isPicture = ({ name, type = name }: HubFile) => PICTURE.test(type);

/**
 * Opens a file of a group: a picture large and at once, with the group's others to leaf through, and all else in another
 * app. Whoever has left the screen while that file came wants to see none.
 */
export async function previewOrShare(files: readonly HubFile[], index: number) {
  const chosen = files[index] ?? files.at(-1);
  if (!chosen) return;
  const pictures = files.filter(isPicture);
  if (pictures.includes(chosen)) return showPictures({ pictures, first: pictures.indexOf(chosen) });
  const path = shownPath();
  const file = await chosen.bring();
  if (path === shownPath()) await openElsewhere(file);
}
