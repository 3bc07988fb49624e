// Picks of page elements that wait for a session's next message. A pick may have a picture of its page, which is
// uploaded when the message goes.
import { useSyncExternalStore } from 'react';

import type { PagePick, PickedElement, WireElement, WirePick } from '@/core/session/pending/page-picks';
import { pendingStore } from '@/core/session/pending/pending-store';
import { isRecord } from '@/lib/wire-data';

import { uploadAttachment } from './attachments';

type StoredPick = PagePick & { id: string };

interface Picture {
  data: Blob;
  /** A local address of the picture. */
  url: string;
  /** The id of the uploaded picture. A message that is sent again does not upload it again. */
  attachment?: string;
}

const store = pendingStore<StoredPick>('picked-elements', (stored) => {
  if (!isRecord(stored)) return undefined;
  const { id, url, elements, marks } = stored;
  const whole = typeof id === 'string' && typeof url === 'string' && Array.isArray(elements) && Array.isArray(marks);
  return whole ? (stored as unknown as StoredPick) : undefined;
});

/** By the id of the pick. */
const pictures = new Map<string, Picture>();

export const pickPictureUrl = (id: string) => pictures.get(id)?.url;

function forgetPicture({ id }: { id: string }) {
  const url = pickPictureUrl(id);
  if (url) URL.revokeObjectURL(url);
  pictures.delete(id);
}

/** A message with the picks that wait for it, and the attachment ids of their pictures. */
export const sendWithPicks = <Answer>(
  session: string,
  send: (picks: WirePick[], pictureIds: string[]) => Promise<Answer>,
): Promise<Answer> =>
  store.sendWith(session, async (picks) => {
    const wire: WirePick[] = [];
    for (const pick of picks) {
      const picture = pictures.get(pick.id);
      if (picture) picture.attachment ??= (await uploadAttachment(picture.data, `page-${pick.id.slice(0, 8)}.png`)).id;
      wire.push(wirePick(pick, picture?.attachment));
    }
    const answer = await send(
      wire,
      wire.flatMap(({ screenshot }) => screenshot ?? []),
    );
    picks.forEach(forgetPicture);
    return answer;
  });

export const wirePick = (
  { kind, url, title, viewport, note, elements, marks }: PagePick,
  screenshot?: string,
): WirePick => ({
  kind,
  url,
  title,
  viewport,
  ...(note.trim() && { note: note.trim() }),
  elements: elements.map(wireElement),
  marks,
  ...(screenshot && { screenshot }),
});

const wireElement = ({ source, frame, ...element }: PickedElement): WireElement => ({
  ...element,
  ...(source && { source }),
  ...(frame === 'cross-origin' && { frame }),
});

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
