/*
 * Holds the wording for rewinding and for asking about a message, apart from the components that
 * show it. A question about a message begins with a quoted opening, and nowAbout takes such an
 * opening off the written text before it adds the new one. So “About “a”: why” turned to a message
 * “b” becomes “About “b”: why”, and openings don't pile up.
 */
import { firstWords } from '@/data/sessions/diff-source';

export const REWIND = {
  about:
    'The conversation goes back to just before this message. The message comes back to your box, to edit and send again.',
  boxInUse: 'The conversation goes back to just before this message. What you have written in your box stays there.',
  busy: 'The agent is working. Stop it or wait until it is idle, then rewind.',
  loading: 'Looking at what changed since then…',
  noPoint: 'These files were not kept when this turn began, so only the conversation can go back.',
  noChanges: 'No files changed since then.',
  commits: 'With the files: commits made since stay, and what they changed is undone as uncommitted changes.',
  kept: 'Undo it any time from its line in the conversation: what goes now is kept.',
  exact: 'The agent goes on from its own conversation at that point.',
  summary: 'The agent starts a new conversation and is told what was said before this message.',
} as const;

/**
 * A file that was added and one that is untracked read the same to the person.
 */
const FILE_STATUS = new Map([
  ['added', 'New'],
  ['modified', 'Changed'],
  ['deleted', 'Deleted'],
  ['renamed', 'Renamed'],
  ['untracked', 'New'],
]);

/**
 * A status without a word of its own is shown as it came.
 */
export const fileStatus = (status: string) => FILE_STATUS.get(status) ?? status;

/**
 * The count includes the message itself: 3 gives “This message and 2 after it”, while 1 or less
 * gives the sentence for a single message.
 */
export const lostTurns = (turns: number) =>
  turns <= 1
    ? "This message and the agent's reply to it."
    : `This message and ${turns - 1} after it, with the agent's replies.`;

/** The first words of a question about a message. The person writes on after them. */
export const askAbout = (text: string, max = 160) => `About “${firstWords(text, max)}”: `;

/** Turns what the person has written already into a question about this message. */
export const nowAbout = (text: string, written: string) => askAbout(text) + written.replace(/^About “[^]*?”: /, '');
