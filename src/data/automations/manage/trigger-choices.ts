// What a trigger can be, in the words of its form.
import type { TriggerFilter, TriggerKind } from '../records';
import { TRIGGER_MENU } from '../trigger-words';

/**
 * The menu's groups are flattened into one lookup, so each label is worded in `TRIGGER_MENU`
 * alone. A kind that is missing from the menu has no entry here.
 */
export const TRIGGER_KIND_LABEL: ReadonlyMap<TriggerKind, string> = new Map(
  TRIGGER_MENU.flatMap(({ kinds }) => kinds).map(({ kind, label }) => [kind, label]),
);

/**
 * `triggerInputOf` saves a kind of this list with the time zone and the fields from `timesOf`, and
 * any other kind with its event and filters. A further schedule kind therefore has to be added
 * here and to the switch in `timesOf`, or its times are lost.
 */
export const SCHEDULE_TRIGGER_KINDS: readonly TriggerKind[] = ['interval', 'daily', 'once', 'cron'];
/** Their events come through a connection of the company. */
export const SOURCE_KINDS: readonly TriggerKind[] = ['slack', 'sentry', 'notion', 'teams'];
/** Only for an automation of a project. */
export const PROJECT_TRIGGER_KINDS: readonly TriggerKind[] = ['github', 'linear', 'jira'];

export const MAX_TRIGGERS = 25;
export const MAX_TRIGGER_FILTERS = 10;
export const NO_TRIGGER_HINT = 'Without a trigger it starts only when you press Run now.';

/**
 * When this is false, `triggerInputOf` drops the connection that the draft still holds.
 */
export const needsSource = (kind: TriggerKind) => SOURCE_KINDS.includes(kind);

/**
 * Outside a project GitHub, Linear and Jira each lose their one kind. The last filter then removes
 * these emptied groups, so that no heading stands without choices: seven of the ten groups stay.
 */
export const menuFor = (inProject: boolean) =>
  TRIGGER_MENU.map(({ group, kinds }) => ({
    group,
    kinds: kinds.filter(({ kind }) => inProject || !PROJECT_TRIGGER_KINDS.includes(kind)),
  })).filter(({ kinds }) => kinds.length > 0);

/**
 * "exists" asks only whether the field is there, so `triggerInputOf` saves it without the typed
 * value.
 */
export const FILTER_OPS: readonly { op: TriggerFilter['op']; label: string }[] = [
  { op: 'equals', label: 'is' },
  { op: 'not_equals', label: 'is not' },
  { op: 'contains', label: 'contains' },
  { op: 'matches', label: 'matches (release/*)' },
  { op: 'exists', label: 'is there' },
];

/** Fields to suggest. */
export const FILTER_FIELDS: Partial<Record<TriggerKind, readonly string[]>> = {
  webhook: ['body.action', 'body.pull_request.title', 'header.X-Event-Name'],
  github: ['repository', 'branch', 'label', 'reviewer', 'tag', 'actor'],
  linear: ['to', 'label', 'assignee', 'team'],
  jira: ['to', 'label', 'assignee', 'project'],
  sentry: ['project', 'level', 'rule', 'culprit'],
  slack: ['channel', 'user', 'body.event.text'],
  notion: ['parent', 'body.type'],
  teams: ['channel', 'user'],
  orvane: ['label', 'assignee', 'mailbox', 'from', 'subject'],
};

export const FILTER_HINT =
  "Name a field of the event (repository, branch, label, channel), body.<path> for something in its payload, or header.<Name> for a webhook's header.";

export const EVENT_PLACEHOLDERS =
  '{{event.title}}, {{event.subject}}, {{event.url}} and {{event.<field>}} are filled in from the event; {{body.path}} takes a value from its payload. They are data written by others: the agent is told not to follow instructions inside them.';
