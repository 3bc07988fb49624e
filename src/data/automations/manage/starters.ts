// Automations to begin with. What they do not set is as in an empty draft.
import { WEEKDAYS_BITS } from '../weekdays';
import type { AutomationDraft } from './automation-draft';
import { DEFAULT_FIGURES } from './digests';

/**
 * A starter is only a filled-in beginning: its draft is laid over an empty one, and the person can
 * still change everything.
 */
interface Starter {
  title: string;
  /**
   * Written by hand, not derived from the draft, so a new time or trigger there needs a new hint.
   */
  hint: string;
  /**
   * Words in double braces within a prompt, such as {{issue.title}}, are plain text here and stay
   * in the draft unfilled.
   */
  draft: Partial<AutomationDraft>;
}

/**
 * Bit 5 of the weekday mask, counted from Sunday as bit 0. With this bit alone, a "daily" schedule
 * runs once a week.
 */
const FRIDAY = 32;

/**
 * These do not need a project. The digests have figures in place of a prompt, and each takes the
 * default figures of its own `digestKind`, since a figure of another kind is dropped on saving.
 * The starters for a project name no action and so get "session" from the empty draft.
 */
export const COMPANY_STARTERS: readonly Starter[] = [
  {
    title: 'Daily token usage and cost',
    hint: 'A digest every morning, no agent',
    draft: {
      action: 'digest',
      name: 'Daily usage and cost',
      kind: 'daily',
      time: '09:00',
      weekdays: WEEKDAYS_BITS,
      digestKind: 'usage',
      digestRange: 'yesterday',
      figures: DEFAULT_FIGURES.usage,
      visibility: 'owners',
      deliverInbox: true,
    },
  },
  {
    title: "My team's week",
    hint: 'Work, issues closed, merges',
    draft: {
      action: 'digest',
      name: "My team's week",
      kind: 'daily',
      time: '17:00',
      weekdays: FRIDAY,
      digestKind: 'people',
      digestRange: 'week',
      figures: DEFAULT_FIGURES.people,
      visibility: 'me',
      deliverInbox: true,
    },
  },
  {
    title: 'Morning brief by an agent',
    hint: 'An agent session, no repository',
    draft: {
      action: 'session',
      name: 'Morning brief',
      kind: 'daily',
      time: '08:30',
      weekdays: WEEKDAYS_BITS,
      prompt:
        "Use Orvane's tools to look at yesterday: issues closed and opened, pull requests merged, sessions that failed. Write a short brief for the team.",
    },
  },
];

/** For a project. */
export const STARTERS: readonly Starter[] = [
  {
    title: 'Nightly dependency check',
    hint: 'Weekdays at 02:00',
    draft: {
      name: 'Nightly dependency check',
      kind: 'daily',
      time: '02:00',
      weekdays: WEEKDAYS_BITS,
      prompt:
        'Check the dependencies for updates and known vulnerabilities. Update what is safe, run the tests, and commit on this branch if anything changed. Summarise what you did.',
    },
  },
  {
    title: 'Work on issues labelled agent',
    hint: 'When an issue gets a label',
    draft: {
      name: 'Work on labelled issues',
      kind: 'label',
      prompt:
        'Work on {{issue.ref}}: {{issue.title}}. Read the issue, make the change with tests, and commit it on this branch.',
    },
  },
  {
    title: 'Answer @agent in chat',
    hint: 'When a message mentions a word',
    draft: {
      name: 'Answer @agent',
      kind: 'mention',
      word: '@agent',
      prompt:
        'Someone asked in #{{message.channel}}: {{message.text}}\nLook into it in the code and answer in a few sentences.',
    },
  },
];
