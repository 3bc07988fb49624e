// How a post comes to the hub once, although its answer may get lost. Nobody should find their words there twice, and no
// agent should do the same work twice.
//
// 1. The phone notes what the place holds, writes the post into a file (`kept-posts.ts`), and sends it.
// 2. When the answer is lost, the hub is asked for the post. If it is there, all is as if the answer had come.
// 3. When the hub cannot be asked either, the change fails, and the post is in doubt (`doubts.ts`): it is looked for in all
//    that the app reads, and asked for as soon as the hub answers anything. Its words stay in their box until then.
// 4. Meanwhile nothing else goes to the same place, and the same `words` are the same post.
// 5. The end of the app leaves the post in doubt as well. The next run finds it in the file when its words come back to
//    their box, or are sent again, and goes on with 3.
import { ApiError, isLastWord, isRefusal, isWithoutRecord } from '@/core/hub/client/api-error';
import { here, placeNamed, stillHere } from '@/core/hub/shown-place';
import { inTime } from '@/lib/in-time';

import type { Arrival } from './arrival';
import { CHECK_MS, doubtLeft, doubts, follow, noteDoubt } from './doubts';
import { leftPosts } from './kept-posts';

export async function postOnce<Answer, Known>(
  arrival: Arrival<Answer, Known>,
  words: unknown,
  post: () => Promise<Answer>,
): Promise<Answer> {
  await placeNamed();
  const began = here();
  const place = began + arrival.place;
  const text = JSON.stringify(words);
  const left = leftPosts().find((post) => post.place === place && post.words === text);
  if (left) doubtLeft(left, arrival);
  for (const [earlier, doubt] of doubts) {
    if (earlier.place !== place) continue;
    const isThis = earlier.words === text;
    const answer = await inTime(doubt.ask(), CHECK_MS).catch((reason: Error) => {
      const error = notSent(reason);
      if (isThis) noteDoubt(error, doubt);
      throw error;
    });
    if (answer !== undefined && isThis) return answer as Answer;
  }

  const before = await knownOrNothing(arrival.known);
  stillHere(began);
  const send = () => post().catch(disbelieve);
  if (before === undefined) return send();
  const kept = { place, words: text, before };
  const doubt = follow(kept, arrival);
  try {
    const answer = await Promise.race([send(), doubt.outcome as Promise<Answer>]);
    doubt.end();
    return answer;
  } catch (error) {
    if (isRefusal(error)) {
      doubt.end();
      throw error;
    }
    doubts.set(kept, doubt);
    try {
      const found = await inTime(doubt.ask(), CHECK_MS);
      if (found !== undefined) return found;
    } catch {
      noteDoubt(error, doubt);
    }
    throw error;
  }
}

/**
 * The sign-in page of a network may have answered in the hub's place. An answer without the record counts only if the
 * post is found.
 */
function disbelieve(error: unknown): never {
  throw isWithoutRecord(error) ? new ApiError(error.status, 'unknown', error.message) : error;
}

/**
 * What the place holds before the post. When the hub cannot say, this throws, and the post does not go: it might go
 * twice. Somebody who may add to a place but not read it posts without this look.
 */
async function knownOrNothing<Known>(known: () => Known | Promise<Known>) {
  try {
    return await known();
  } catch (error) {
    if (isLastWord(error)) return undefined;
    throw notSent(error as Error);
  }
}

/** A failed read keeps a change from going. As an error of a read, its notice would offer to read again, and send nothing. */
const notSent = ({ status = 0, code = 'network', message }: Partial<ApiError>) => new ApiError(status, code, message!);
