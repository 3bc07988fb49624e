import type { ThreadState } from './thread';

/** Every screen's words for what a session does. They differ on purpose: a badge says what it means for the reader. */
const STATE_WORDS: Record<ThreadState, { badge: string; row: string; link?: string; agent?: string }> = {
  waiting: { badge: 'Needs you', row: 'Waiting for you' },
  working: { badge: 'Working', row: 'Working' },
  starting: { badge: 'Starting', row: 'Starting' },
  failed: { badge: 'Failed', row: 'Failed' },
  idle: { badge: 'Done', row: 'Idle', agent: 'Finished' },
  offline: { badge: 'Offline', row: 'Offline', link: 'Device offline' },
  archived: { badge: 'Archived', row: 'Archived' },
};

const wordsFor = (wordOf: (words: (typeof STATE_WORDS)[ThreadState]) => string) =>
  Object.fromEntries(Object.entries(STATE_WORDS).map(([state, words]) => [state, wordOf(words)])) as Record<
    ThreadState,
    string
  >;

export const STATE_LABELS = wordsFor(({ badge }) => badge);
/** In a session's row, beside other facts. */
export const ROW_STATE_WORDS = wordsFor(({ row }) => row);
/** Where something else names the session. */
export const LINKED_STATE_WORDS = wordsFor(({ row, link = row }) => link);
/** The words for an agent that works for a session. */
export const AGENT_STATE_WORDS = wordsFor(({ badge, agent = badge }) => agent);

/** The label of an idle session that still has jobs running. */
export const BACKGROUND_LABEL = 'Waiting for its background job';

/** A waiting session is busy too: its turn is not over. */
export const BUSY_STATES: ReadonlySet<ThreadState> = new Set(['working', 'starting', 'waiting']);

export const isBusy = (state: ThreadState) => BUSY_STATES.has(state);
