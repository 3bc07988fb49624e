import { useSyncExternalStore } from 'react';

import type { PagePick } from '@/core/session/pending/page-picks';
import type { StoredPick } from '../picked-elements';
import { forgetPicture, pickPictureUrl, pictures, store } from '../picked-elements';

export const readPicks = store.itemsOf;
export const usePagePicks = store.useItems;
export const usePickPicture = (id: string) => useSyncExternalStore(store.subscribe, () => pickPictureUrl(id));

export function addPick(session: string, pick: PagePick, picture?: Blob): StoredPick {
  const added = store.add(session, pick);
  if (picture) pictures.set(added.id, { data: picture, url: URL.createObjectURL(picture) });
  return added;
}

export function removePick(session: string, id: string) {
  forgetPicture({ id });
  store.remove(session, id);
}

export function clearPicks(session: string) {
  readPicks(session).forEach(forgetPicture);
  store.change(session, () => []);
}
