// No live message names an assist. The phone asks for it while the person waits for the assistant.
import type { IssueAssistRecord } from './records';

export const ASSIST_POLL_MS = 1200;
/** For so long after a send the hub may not show the assistant at work yet. */
export const ASSIST_GRACE_MS = 20_000;

const sendMarks = new Map<string, number>();

export const markAssistSent = (id: string, at = Date.now()) => void sendMarks.set(id, at);

type Progress = Pick<IssueAssistRecord, 'working' | 'thread_state'>;

/** The assistant has stopped, and does nothing until the person writes again. */
export const hasStopped = ({ state, thread_state }: Pick<IssueAssistRecord, 'state' | 'thread_state'>) =>
  state === 'open' && (thread_state === 'failed' || thread_state === 'archived');

export const isAtWork = ({ working, thread_state }: Progress) => working || thread_state === 'starting';

/** `sentAt`: when this phone last sent to it. */
export function awaitingAssistant(
  assist: Progress & Pick<IssueAssistRecord, 'state' | 'messages'>,
  sentAt: number | undefined,
  now: number,
): boolean {
  if (assist.state !== 'open' || hasStopped(assist)) return false;
  const justSent = sentAt !== undefined && now - sentAt < ASSIST_GRACE_MS;
  return isAtWork(assist) || (justSent && assist.messages.at(-1)?.role === 'person');
}

export const pollInterval = (assist: IssueAssistRecord | undefined) =>
  assist && awaitingAssistant(assist, sendMarks.get(assist.id), Date.now()) ? ASSIST_POLL_MS : false;
