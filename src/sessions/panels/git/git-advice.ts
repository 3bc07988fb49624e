// What git and the hub say when something fails, as advice.
import { reworded } from '@/core/hub/client/api-error';
import type { Read } from '@/ui/components/feedback/query-states';

const ADVICE: [pieces: string[], advice: string][] = [
  [
    ['non-fast-forward', '[rejected]', 'fetch first', 'behind its remote'],
    'Origin has commits this branch does not have. Sync first, then push.',
  ],
  [
    ['offline', 'not connected', 'no device', 'machine is away'],
    "The session's device is offline. Git runs there: open Orvane on it and try again.",
  ],
  [
    ['authentication failed', 'permission denied', 'could not read username', '403', 'access denied'],
    'Origin refused the device: its git has no access to this repository. Sign in to git on the device.',
  ],
  [['nothing to commit'], 'Nothing to commit: the files are as they were.'],
  [['conflict'], 'Git found a conflict. Ask the agent to resolve it, then try again.'],
];

/** Gives advice for a message that it knows, and any other message as it is. */
export function explainGitError(message: string) {
  const lower = message.toLowerCase();
  return ADVICE.find(([pieces]) => pieces.some((piece) => lower.includes(piece)))?.[1] ?? message;
}

export const asAdvice = (error: Error | null) => error && reworded(error, explainGitError(error.message));

/** A query for the blocks that draw loading, failed and empty. */
export const withAdvice = <Data>({ data, error }: Read<Data>): Read<Data> => ({ data, error: asAdvice(error) });
