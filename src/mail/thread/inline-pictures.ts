// The pictures that came with a mail lie on the hub. Its page knows neither the hub nor the session, so the app fetches
// them and writes them into the HTML.
import type { Query, UseQueryResult } from '@tanstack/react-query';
import { useQueries } from '@tanstack/react-query';

import { connection } from '@/core/hub/client/connection';
import { mailFileUrl } from '@/data/mail/mail-file-url';
import { base64OfBytes } from '@/lib/base64-of-bytes';
import { HOUR_MS } from '@/lib/durations';
import { fileHeaders } from '@/ui/files/chat-files';

const PICTURE = String.raw`/api/v1/mail/attachments/([\da-f-]{36})\?inline=1`;
const PICTURES = new RegExp(PICTURE, 'gi');
const SOURCES = new RegExp(String.raw`src=(["'])${PICTURE}\1`, 'gi');

/** The mail waits for its pictures, but no longer than this. */
const DEADLINE_MS = 30_000;

/**
 * Android gives a page to its web view as UTF-8 in Base64, in lines. Of more than 20 MiB, which are some 15,500,000 bytes of
 * the page, it shows nothing at all.
 */
const MOST_BYTES = 15_000_000;

/** Data addresses by id; null for a picture that could not be fetched. */
type Pictures = ReadonlyMap<string, string | null>;

export const inlinePictureIds = (html: string) => [
  ...new Set([...html.matchAll(PICTURES)].map(([, id = '']) => id.toLowerCase())),
];

export const withInlinePictures = (html: string, pictures: Pictures) =>
  html.replace(SOURCES, (source, quote: string, id: string) => {
    const picture = pictures.get(id.toLowerCase());
    return picture === undefined ? source : `src=${quote}${picture ?? ''}${quote}`;
  });

/** The ids of the pictures that don't fit into the page beside its words. */
export function picturesWithoutRoom(html: string, pictures: Pictures): string[] {
  let room = MOST_BYTES - new TextEncoder().encode(html).length;
  return [...html.matchAll(SOURCES)].flatMap(([, , id = '']) => {
    const { length } = pictures.get(id.toLowerCase()) ?? '';
    if (length > room) return id.toLowerCase();
    room -= length;
    return [];
  });
}

export const pictureAddress = (hub: string, id: string) => hub.replace(/\/+$/, '') + mailFileUrl(id, true);

export async function readPicture(id: string): Promise<string | null> {
  const answer = await fetch(pictureAddress(connection().hub, id), {
    headers: fileHeaders(),
    credentials: 'omit',
    signal: AbortSignal.timeout(DEADLINE_MS),
  });
  if (!answer.ok) return null;
  // The type comes from the sender and goes into an attribute, so only a plain one is used.
  const type = /^[\w.+-]+\/[\w.+-]+/.exec(answer.headers.get('Content-Type') ?? '')?.[0] ?? '';
  return `data:${type};base64,${base64OfBytes(new Uint8Array(await answer.arrayBuffer()))}`;
}

const answers = (reads: UseQueryResult<string | null>[]) => reads.map(({ data }) => data);

/** The HTML with its pictures in it, and the ids of those left out; undefined while they are on their way. */
export function useInlinePictures(html: string): { whole: string; leftOut: string[] } | undefined {
  const ids = inlinePictureIds(html);
  const pictures = useQueries({
    queries: ids.map((id) => ({
      queryKey: ['mail-picture', id],
      queryFn: () => readPicture(id).catch(() => null),
      // One that could not be fetched is asked for again when its mail is next opened, or the hub is back. But not by each
      // mail of a conversation that has it.
      staleTime: ({ state }: Query<string | null>) => (state.data ? 'static' : 0),
      refetchOnMount: (query: Query<string | null>) => query.getObserversCount() === 1,
      // Pictures are large, and the mail that shows them listens to them, even while it is covered.
      gcTime: HOUR_MS / 2,
    })),
    combine: answers,
  });
  if (pictures.includes(undefined)) return undefined;
  const found = new Map(ids.map((id, at) => [id, pictures[at] ?? null]));
  const leftOut = picturesWithoutRoom(html, found);
  for (const id of leftOut) found.set(id, null);
  return { whole: withInlinePictures(html, found), leftOut };
}
