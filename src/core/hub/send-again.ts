// For changes that come to the same when they are made twice: set something, or take something away.
import type { CallResult } from '@/core/hub/client/api';
import { unwrap } from '@/core/hub/client/api';
import { hasStatus, isRefusal, isWithoutRecord } from '@/core/hub/client/api-error';
import { callOf } from '@/core/hub/client/hub-client';

const PAUSE_MS = 500;

/** When the answer is lost it goes once more, and that answer tells what became of the change. */
export async function sendAgain<Answer>(send: () => Promise<CallResult<Answer>>): Promise<Answer> {
  try {
    return await unwrap(send());
  } catch (error) {
    if (isRefusal(error) || isWithoutRecord(error)) throw error;
  }
  await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
  let call = '';
  const sent = send().then((result) => {
    call = callOf(result.response);
    return result;
  });
  return unwrap(sent).catch((error: unknown) => {
    // The first one took it away.
    if (call.startsWith('DELETE ') && hasStatus(error, 404)) return undefined as Answer;
    throw error;
  });
}
