// What the hub's record of its actions on GitHub says: "Ines" "asks to merge it (squash)".
import { isMergeMethod, MERGE_METHOD_LABELS } from './merge';
import type { PullAction } from './records';

export const STATUS_LABELS: Record<string, string> = {
  asked: 'Waiting for you',
  declined: 'Declined',
  running: 'Sending',
  ok: 'Done',
  error: 'Refused',
};

/** What stands before a deed that is not done, or not yet. */
const PREFIXES = new Map([
  ['asked', 'asks to'],
  ['running', 'is about to'],
  ['declined', 'asked to'],
  ['error', 'tried to'],
]);

/** The words for each deed: after such a prefix, and when it is done. For a review they depend on its verdict. */
const DEEDS = new Map<string, [toDo: string, done: string]>([
  ['merge', ['merge it', 'merged it']],
  ['review', ['review it', 'reviewed it']],
  ['review approve', ['approve it', 'approved it']],
  ['review request_changes', ['ask for changes', 'asked for changes']],
  ['review comment', ['comment', 'reviewed it']],
  ['comment', ['comment', 'commented']],
  ['close', ['close it', 'closed it']],
  ['reopen', ['reopen it', 'reopened it']],
  ['ready', ['mark it ready for review', 'marked it ready for review']],
  ['update_branch', ['update its branch', 'updated its branch']],
  ['auto_merge', ['merge it when ready', 'turned on Merge when ready']],
  ['cancel_auto_merge', ['turn off Merge when ready', 'turned off Merge when ready']],
  ['revert', ['open a pull request that reverts it', 'opened a pull request that reverts it']],
  ['retarget', ['move it onto the base', 'moved it onto the base']],
  ['land_stack', ['land the stack up to it', 'landed the stack up to it']],
]);

const MERGING = ['merge', 'auto_merge', 'land_stack'];

/** What stands after the name of whoever did it. */
export function actionWords({ action, status, details }: Pick<PullAction, 'action' | 'status' | 'details'>): string {
  const verdict = action === 'review' && details.event;
  const deed = DEEDS.get(verdict ? `review ${verdict}` : action);
  const method = MERGING.includes(action) && isMergeMethod(details.method) && MERGE_METHOD_LABELS[details.method];
  const note = method ? ` (${method.toLowerCase()})` : '';
  const prefix = PREFIXES.get(status);
  if (prefix) return `${prefix} ${deed?.[0] ?? (verdict || action)}${note}`;
  if (action === 'retarget' && details.base) return `moved it onto ${details.base}`;
  return (deed?.[1] ?? (verdict ? 'reviewed it' : action)) + note;
}

export function actorWords({ via, thread_title, user_name }: Pick<PullAction, 'via' | 'thread_title' | 'user_name'>) {
  if (via !== 'agent') return user_name;
  return thread_title ? `Agent in «${thread_title}» for ${user_name}` : `Agent for ${user_name}`;
}

const ASKS = new Map([
  ['comment', 'comment on'],
  ['auto_merge', 'merge when ready'],
  ['cancel_auto_merge', 'stop merging when ready'],
  ['land_stack', 'land the stack of'],
]);

/** What an agent asks to do with a pull request, before its name. */
export const askWords = (action: string) => ASKS.get(action) ?? action;
