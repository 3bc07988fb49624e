// What an automation can be, in the words of its form and of the lists.
import { counted } from '@/lib/counted';

import type { Schedule } from '../records';
import type { Automation } from './records';
import { SCHEDULE_TRIGGER_KINDS } from './trigger-choices';

export const ACTION_CHOICES = [
  {
    value: 'digest',
    label: 'Send a report digest',
    hint: "Built from Orvane's own figures. No agent, no tokens.",
  },
  {
    value: 'session',
    label: 'Start an agent session',
    hint: 'An agent works on the prompt on one of your devices.',
  },
] as const;

/**
 * The group parts kinds that run by the clock from those that wait for an event. "none" is not
 * among them; it has a choice of its own below.
 */
export const KIND_CHOICES = [
  { value: 'interval', label: 'Every few minutes', group: 'schedule' },
  { value: 'daily', label: 'Daily at a time', group: 'schedule' },
  { value: 'once', label: 'Once', group: 'schedule' },
  { value: 'cron', label: 'Cron expression', group: 'schedule' },
  { value: 'label', label: 'An issue gets a label', group: 'event' },
  { value: 'assigned', label: 'An issue is assigned', group: 'event' },
  { value: 'mention', label: 'A message mentions a word', group: 'event' },
  { value: 'webhook', label: 'A webhook is called', group: 'event' },
  { value: 'checks', label: "A pull request's checks fail", group: 'event' },
] as const;

export const NO_FIRST_TRIGGER = 'Only the triggers below';
export const NO_KIND_CHOICE = { value: 'none', label: NO_FIRST_TRIGGER } as const;
/**
 * Widened to plain strings so that includes accepts any kind. hasEventTrigger counts each kind
 * outside this list as an event, except "none", so a new schedule kind missing here would pass for
 * one.
 */
export const SCHEDULE_KINDS: readonly string[] = SCHEDULE_TRIGGER_KINDS;
/**
 * The event kinds except "mention" and "webhook", widened in the same way.
 */
export const PROJECT_ONLY_KINDS: readonly string[] = ['label', 'assigned', 'checks'];

/**
 * The label is the full wording and short the one that visibilityInWords gives, so a new entry
 * needs both.
 */
export const VISIBILITY_CHOICES = [
  { value: 'me', label: 'Only me', short: 'Only me' },
  { value: 'owners', label: 'Owners', short: 'Owners' },
  { value: 'admins', label: 'Owners and admins', short: 'Admins' },
  { value: 'reports', label: 'People who may view reports', short: 'Reports' },
  { value: 'team', label: 'My team (the people I lead)', short: 'My team' },
  { value: 'people', label: 'Chosen people', short: 'Chosen people' },
  { value: 'company', label: 'Everyone in the company', short: 'Everyone' },
] as const;

export const VISIBILITY_NOTE = "You always see your own, and the company's owners see every automation.";

/**
 * Chosen people are given as a count, so the short words of "people" are not used here. Other
 * values are looked up: "admins" becomes "Admins".
 */
export function visibilityInWords({ visibility, visible_to }: Pick<Automation, 'visibility' | 'visible_to'>): string {
  if (visibility === 'people') return counted(visible_to.length, 'person', 'people');
  // A value that the list does not know is shown as it came, not left blank.
  return VISIBILITY_CHOICES.find(({ value }) => value === visibility)?.short ?? visibility;
}

/**
 * Shared by the two kinds that start from an issue. The double braces are literal text; nothing is
 * filled in here.
 */
const ISSUE_PLACEHOLDERS = '{{issue.ref}}, {{issue.title}} and {{issue.description}} are filled in from the issue.';

/** What the prompt of each kind can hold. */
export const PLACEHOLDERS: ReadonlyMap<string, string> = new Map([
  ['label', ISSUE_PLACEHOLDERS],
  ['assigned', ISSUE_PLACEHOLDERS],
  ['mention', '{{message.text}} and {{message.channel}} are filled in from the message.'],
  ['webhook', "{{body.path}} takes a value from the call's JSON body, for example {{body.pull_request.title}}."],
  ['checks', '{{pr.ref}}, {{pr.title}} and {{pr.url}} are filled in from the pull request.'],
]);

export const AUTOMATION_VIEWS = { list: 'Automations', history: 'History' } as const;
/**
 * The keys are the filters that passes understands. A new one needs a case there too, or it lets
 * nothing through.
 */
export const AUTOMATION_FILTERS = {
  all: 'All',
  mine: 'Mine',
  shared: 'Shared with me',
  company: 'Company-wide',
} as const;

/**
 * "mine" and "shared" split all automations between them, while "company" cuts across both: one of
 * yours without a project passes "all", "mine" and "company".
 */
export function passes({ yours, project_id }: Pick<Automation, 'yours' | 'project_id'>, filter: string): boolean {
  switch (filter) {
    case 'all':
      return true;
    case 'mine':
      return yours;
    case 'shared':
      return !yours;
    case 'company':
      // A missing and an empty project id both count as company-wide.
      return !project_id;
    default:
      // An unknown filter hides everything instead of showing everything.
      return false;
  }
}

/** Something else than the time can start it. */
export const hasEventTrigger = ({ kind, triggers = [] }: Pick<Schedule, 'kind' | 'triggers'>): boolean =>
  [kind, ...triggers.map((trigger) => trigger.kind)].some((one) => one !== 'none' && !SCHEDULE_KINDS.includes(one));
