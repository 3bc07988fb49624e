// The short texts of a session's row.
import type { Machine } from '@/core/hub/machine';
import { BACKGROUND_LABEL, ROW_STATE_WORDS } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import { providerLabel } from '@/data/models/providers';
import { accountName, runningAccount } from '@/data/models/runner-accounts';
import { progressShort } from '@/data/sessions/plan-progress';
import { known } from '@/lib/known';

export const ROW_SEPARATOR = ' · ';

export const titleOf = ({ title }: Thread) => title || 'Untitled session';

/**
 * How far the session is: its state or its step. Where no count stands beside these words, they tell its place in the
 * plan as well.
 */
export function sessionWhere({ state, background_jobs, todos }: Thread, hasCount = false): string {
  if (state === 'idle' && background_jobs > 0) return BACKGROUND_LABEL;
  const word = known(ROW_STATE_WORDS, state, state);
  if (!todos || todos.total === 0) return word;
  const { done, total, doing } = todos;
  if (hasCount) return doing || word;
  const place = doing ? progressShort({ done: Math.min(done + 1, total), total }) : progressShort(todos);
  return place + ROW_SEPARATOR + (doing || word);
}

export const sessionAgentLabel = ({ provider }: Thread) => providerLabel(provider);

/** The name of the agent's login on which the session runs, if there is one to tell. */
export function sessionAccountLabel({ provider, account }: Thread, machine: Machine | undefined): string | undefined {
  const login = runningAccount(machine, provider, account);
  return login && accountName(login);
}
