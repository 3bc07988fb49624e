// How far an agent has come with its plan, in the same words on every screen.
import { isBusy } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import { formatTurnTime } from '@/lib/duration-words';

import type { PlanList, PlanStep, ThreadPlan } from './records';

/** Also the form of a session's `todos`. */
export interface PlanProgress {
  done: number;
  total: number;
  /** The step in progress, in the agent's words. */
  doing?: string;
}

export type PlanStrip = NonNullable<ReturnType<typeof planStrip>>;

type Counts = Pick<PlanProgress, 'done' | 'total'>;

export const progressShort = ({ done, total }: Counts) => `${done}/${total}`;
export const progressWords = ({ done, total }: Counts) => `${done} of ${total}`;

export function listProgress({ steps }: Pick<PlanList, 'steps'>): PlanProgress {
  const now = steps.find(({ status }) => status === 'in_progress');
  return {
    done: steps.filter(({ status }) => status === 'completed').length,
    total: steps.length,
    ...(now && { doing: now.doing || now.text }),
  };
}

export const earlierLine = (list: PlanList) => `${progressWords(listProgress(list))} done`;

export const hasPlan = (plan: ThreadPlan | undefined) => Boolean(plan?.current || plan?.earlier.length);

/** The current list in one line; null when there is none. Until the plan has been read, `todos` stands in for it. */
export function planStrip(plan: ThreadPlan | undefined, todos?: PlanProgress) {
  const list = plan?.current;
  const progress = plan ? list && listProgress(list) : todos;
  if (!progress?.total) return null;
  const done = progress.done === progress.total;
  return {
    /** "2/5" */
    count: progressShort(progress),
    /** "2 of 5" */
    words: progressWords(progress),
    /** What the agent does now or next. */
    line: progress.doing ?? (done ? 'All done' : list ? nextLine(list) : ''),
    done,
    /** From 0 to 1. */
    share: progress.done / progress.total,
  };
}

function nextLine({ steps }: PlanList): string {
  const next = steps.find(({ status }) => status === 'pending');
  return next ? `Next: ${next.text}` : '';
}

/** How long the step took, or has taken so far while the session is live. Empty when that is not known. */
export function stepTime({ status, started_at, done_at }: PlanStep, live: boolean, now: number): string {
  const running = status === 'in_progress' && live;
  const end = done_at ? Date.parse(done_at) : running ? now : NaN;
  const seconds = Math.floor((end - Date.parse(started_at ?? '')) / 1000);
  return Number.isNaN(seconds) ? '' : formatTurnTime(Math.max(seconds, 0));
}

/** What the row of a session at work says of its plan. */
export function rowPlan({ state, todos }: Pick<Thread, 'state' | 'todos'>): { count: string; done: boolean } | null {
  if (!todos || todos.total === 0 || !isBusy(state)) return null;
  return { count: progressShort(todos), done: todos.done === todos.total };
}
