// How a post comes to the hub once, although its answer may get lost. Nobody should find their words there twice, and no
// agent should do the same work twice.
//
// 1. The phone notes what the address holds, writes the post into a file (`posts.ts`), and sends it.
// 2. When the answer is lost, the hub is asked for the post. If it is there, all is as if the answer had come.
// 3. When the hub cannot be asked either, the change fails, and the post is in doubt: it is looked for in all that the app
//    reads, and asked for as soon as the hub answers anything. Its words stay in their box until then.
// 4. Meanwhile nothing else goes to the same address, and the same `words` are the same post.
// 5. The end of the app leaves the post in doubt as well. The next run takes it up from the file, and goes on with 3.
import { ApiError, isLastWord, isRefusal, isUnderWay, isWithoutRecord } from '@/core/hub/client/api-error';
import { COMPUTER_DEADLINE_MS } from '@/core/hub/client/send';
import { currentVisit, here, placeNamed, stillIn } from '@/core/hub/shown-place';

import type { Arrival } from './arrival';
import type { Origin } from './own-mutation';
import { inDoubtAt, leaveInDoubt, Post } from './posts';

export async function postOnce<Answer, Known>(
  arrival: Arrival<Answer, Known>,
  words: unknown,
  send: () => Promise<Answer>,
  origin?: Origin,
): Promise<Answer> {
  const visit = currentVisit();
  await placeNamed();
  const text = JSON.stringify(words);
  for (const earlier of inDoubtAt(arrival.address)) {
    const isThis = earlier.record.words === text;
    if (isThis) earlier.awaited = true;
    const answer = await earlier.ask().catch((reason: Error) => {
      const error = notSent(reason);
      if (isThis) leaveInDoubt(earlier, error);
      throw error;
    });
    if (answer !== undefined && isThis) return answer as Answer;
  }

  const before = await knownOrNothing(arrival.known);
  stillIn(visit);
  const post = () => send().catch(disbelieve);
  if (before === undefined) {
    const answer = await post();
    arrival.arrived?.(answer);
    return answer;
  }
  const { address, recipe } = arrival;
  const record = { address: here() + address, words: text, before, at: Date.now(), recipe, origin };
  const sent = new Post(record, arrival);
  try {
    const answer = await Promise.race([post(), sent.outcome as Promise<Answer>]);
    sent.end(answer);
    return answer;
  } catch (error) {
    if (isRefusal(error)) {
      sent.end();
      throw error;
    }
    if (isUnderWay(error)) sent.underWayUntil = record.at + COMPUTER_DEADLINE_MS;
    const found = await sent.ask().catch(() => leaveInDoubt(sent as Post, error));
    if (found !== undefined) return found as Answer;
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
 * What the address holds before the post. When the hub cannot say, this throws, and the post does not go: it might go
 * twice. Somebody who may add to an address but not read it posts without this look.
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
