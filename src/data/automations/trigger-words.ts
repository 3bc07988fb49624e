/*
 * Holds the menu of triggers and the words for events, and makes one line of text from a saved
 * trigger. Schedules and webhooks are worded from their own fields; the other kinds join the name
 * of their menu group with the words of their event. The form for triggers takes its labels and
 * choices from the same menu, so a change to it shows in both places.
 */
import type { AutomationTrigger, TriggerKind } from './records';
import { minuteToTime } from './time-of-day';

/** What can start an automation beside its own schedule, in the order of the menu. */
export const TRIGGER_MENU: readonly { group: string; kinds: readonly { kind: TriggerKind; label: string }[] }[] = [
  {
    group: 'Schedule',
    kinds: [
      { kind: 'interval', label: 'Every few minutes' },
      { kind: 'daily', label: 'Daily at a time' },
      { kind: 'once', label: 'Once' },
      { kind: 'cron', label: 'Cron expression' },
    ],
  },
  { group: 'Orvane', kinds: [{ kind: 'orvane', label: 'Something happens in Orvane' }] },
  { group: 'GitHub', kinds: [{ kind: 'github', label: 'Something happens on GitHub' }] },
  { group: 'Linear', kinds: [{ kind: 'linear', label: 'An issue changes in Linear' }] },
  { group: 'Jira', kinds: [{ kind: 'jira', label: 'An issue changes in Jira' }] },
  { group: 'Sentry', kinds: [{ kind: 'sentry', label: 'Sentry raises an alert or an issue' }] },
  { group: 'Slack', kinds: [{ kind: 'slack', label: 'A message arrives in Slack' }] },
  { group: 'Notion', kinds: [{ kind: 'notion', label: 'A Notion page changes' }] },
  { group: 'Teams', kinds: [{ kind: 'teams', label: 'Someone mentions it in Teams' }] },
  { group: 'Webhook', kinds: [{ kind: 'webhook', label: 'A webhook is called' }] },
];

/**
 * The keys are not tied to a service, so one entry serves each kind that sends an event of that
 * name. The texts begin with a capital because they can stand alone; `triggerInWords` lowers them
 * behind its colon.
 */
const EVENTS = new Map([
  ['issue.opened', 'An issue is opened'],
  ['issue.created', 'An issue is created'],
  ['issue.labeled', 'An issue gets a label'],
  ['issue.assigned', 'An issue is assigned'],
  ['issue.status_changed', "An issue's status changes"],
  ['issue.resolved', 'An issue is resolved'],
  ['pull_request.opened', 'A pull request is opened'],
  ['pull_request.review_requested', 'A review is requested'],
  ['checks.failed', "A pull request's checks fail"],
  ['release.published', 'A release is published'],
  ['push', 'Someone pushes'],
  ['comment.mention', 'A comment mentions the agent'],
  ['chat.mention', 'A chat message mentions a word'],
  ['session.finished', 'A session finishes'],
  ['session.failed', 'A session fails'],
  ['deploy.finished', 'A deploy finishes'],
  ['device.offline', 'A device goes offline'],
  ['mail.received', 'Mail arrives'],
  ['usage.limit', 'A session stops at a plan limit'],
  ['issue_alert', 'An alert rule fires'],
  ['message', 'A message is posted'],
  ['app_mention', 'The app is mentioned'],
  ['page.created', 'A page is created'],
  ['page.properties_updated', "A page's properties change"],
  ['page.content_updated', "A page's content changes"],
  ['mention', 'The webhook is mentioned in a channel'],
]);

/** An event that the app does not know is shown by its name. */
export const eventInWords = (event?: string) =>
  event ? (EVENTS.get(event) ?? event.replace(/[._]/g, ' ')) : 'Any event';

export function triggerInWords(trigger: AutomationTrigger): string {
  const { kind, interval_minutes, at_minute = 0, cron = '', event } = trigger;
  switch (kind) {
    case 'interval':
      // Minutes are not turned into hours here, unlike in a schedule's own words: 120 reads "Every
      // 120 minutes", not "Every 2 hours".
      return interval_minutes === 1 ? 'Every minute' : `Every ${interval_minutes ?? '?'} minutes`;
    case 'daily':
      return `Daily at ${minuteToTime(at_minute)}`;
    case 'once':
      return 'Once';
    case 'cron':
      return `Cron ${cron}`;
    case 'webhook':
      return 'A webhook is called';
  }
  // The short name of the group is wanted here, "GitHub", not the label, which is a whole
  // sentence. A kind that is not in the menu shows as it is written: "moon: someone pushes".
  const group = TRIGGER_MENU.find(({ kinds }) => kinds.some((one) => one.kind === kind))?.group ?? kind;
  // An empty or missing event reads "any event". One without words of its own loses its dots and
  // underscores, so "ci.done_now" on GitHub becomes "GitHub: ci done now".
  return `${group}: ${eventInWords(event).toLowerCase()}`;
}
