import type { OrvanePull } from './records';

/** "HARB !12", and without the project's key "!12". */
export const pullRef = (projectKey: string | undefined, number: number) =>
  projectKey ? `${projectKey} !${number}` : `!${number}`;

/** Whether the person may merge it from the phone, and why not. */
export function orvaneMerge({ state, mine, thread_id }: OrvanePull): { may: boolean; why?: string } {
  if (state === 'merged') return { may: false, why: 'It is merged.' };
  if (state === 'closed') return { may: false, why: 'It is closed. Reopen it to merge.' };
  if (!mine) return { may: false, why: 'Its author merges it, from their session.' };
  if (thread_id) return { may: true };
  return { may: false, why: 'Its session was deleted, so nothing can push its branch.' };
}

export const mergeQuestion = (head: string, base: string) =>
  `${base} on origin moves forward to ${head}. Nothing is force-pushed: if ${base} has moved on, ` +
  'nothing is merged and Orvane says what to do.';
