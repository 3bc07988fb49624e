// An automation as its form holds it.
import { browserTimeZone } from '@/data/automations/schedule-words';

import { minuteToTime } from '../time-of-day';
import { WEEKDAYS_BITS } from '../weekdays';
import { DEFAULT_FIGURES, FIGURES } from './digests';
import type { Automation, AutomationInput, AutomationRecipe } from './records';
import { ruleInputOf, rulesOf } from './run-rules';
import { stepDraftOf, stepInputOf } from './steps';
import { localTime, timesOf, triggerDraftOf, triggerInputOf } from './trigger-draft';

/**
 * Derived from what draftOfInput returns, so a field added there is in the form's type at once. It
 * is saved only when inputOf or one of its helpers sends it too.
 */
export type AutomationDraft = ReturnType<typeof draftOfInput>;

/**
 * An empty input counts as daily without a minute, which would give midnight, so the time is set
 * over it.
 */
export const emptyDraft = (): AutomationDraft => ({ ...draftOfInput({}), time: '09:00' });

export const draftOf = (automation: Automation) => draftOfInput(automation);

/** What is missing has the value of a new automation; a daily one starts at midnight then. */
export function draftOfInput(automation: AutomationInput) {
  // These two get their defaults first because others depend on them. Without deliver settings, a
  // session delivers to the inbox and a digest does not.
  const { kind = 'daily', action = 'session', digest, deliver } = automation;
  // Also picks the default figures, so a draft has figures even while its action is a session.
  // Without a digest they are those of "usage": tokens, cost, turns and models.
  const digestKind = digest?.kind ?? 'usage';
  // A fallback with ?? replaces only null and undefined, so a stored false, 0 or empty list is
  // kept. The interval uses || instead, so 0 minutes becomes "60" as well.
  return {
    action,
    visibility: automation.visibility ?? 'me',
    visibleTo: automation.visible_to ?? [],
    digestKind,
    digestRange: digest?.range ?? 'day',
    digestPeople: digest?.people ?? [],
    digestProjects: digest?.projects ?? [],
    figures: digest?.figures ?? DEFAULT_FIGURES[digestKind],
    deliverInbox: deliver?.inbox ?? action === 'session',
    deliverChannelId: deliver?.channel_id ?? '',
    deliverDM: deliver?.dm ?? [],
    deliverEmail: deliver?.email ?? false,
    deliverPin: deliver?.pin ?? false,
    name: automation.name ?? '',
    prompt: automation.prompt ?? '',
    kind,
    intervalMinutes: String(automation.interval_minutes || 60),
    time: kind === 'daily' ? minuteToTime(automation.at_minute ?? 0) : '09:00',
    weekdays: automation.weekdays ?? WEEKDAYS_BITS,
    /** "2026-03-05T14:30" on the phone's clock, or empty. */
    runAt: localTime(automation.run_at),
    cron: automation.cron ?? '',
    labelId: automation.label_id ?? '',
    assigneeId: automation.assignee_id ?? '',
    channelId: automation.channel_id ?? '',
    word: automation.word ?? '',
    filters: (automation.filters ?? []).map(({ path, op, value = '' }) => ({ path, op, value })),
    machineId: automation.machine_id ?? '',
    provider: automation.provider ?? 'claude',
    account: automation.account ?? '',
    effort: automation.effort ?? '',
    model: automation.model ?? '',
    mode: automation.mode ?? 'auto',
    target: automation.target ?? 'fresh',
    threadId: automation.thread_id ?? '',
    worktree: automation.worktree ?? true,
    catchUp: automation.catch_up ?? true,
    steps: (automation.steps ?? []).map(stepDraftOf),
    triggers: (automation.triggers ?? []).map(triggerDraftOf),
    rules: rulesOf(automation),
  };
}

/**
 * An empty name counts as missing here, so the recipe's title takes its place.
 */
export const startOfRecipe = ({ title, input }: AutomationRecipe): AutomationDraft =>
  draftOfInput({ ...input, name: input.name || title });

/** Only what belongs to the automation's kind and action is saved. */
export function inputOf(draft: AutomationDraft, projectId: string | undefined, enabled: boolean): AutomationInput {
  // The draft keeps what was entered for every kind and action, and the choice between them is
  // made here. With visibility "team", for example, the chosen people stay in the draft but
  // visible_to is undefined.
  const { action, visibility, kind, target } = draft;
  // Read once, so that the automation and its further triggers are saved with the same zone.
  const time_zone = browserTimeZone();
  return {
    project_id: projectId,
    action,
    visibility,
    visible_to: visibility === 'people' ? draft.visibleTo : undefined,
    name: draft.name.trim(),
    prompt: draft.prompt.trim(),
    enabled,
    kind,
    ...timesOf(draft),
    time_zone,
    ...eventOf(draft),
    account: draft.account,
    effort: draft.effort,
    model: draft.model.trim(),
    mode: draft.mode,
    target,
    thread_id: target === 'thread' ? given(draft.threadId) : undefined,
    worktree: draft.worktree,
    catch_up: draft.catchUp,
    ...(action === 'digest' ? reportOf(draft) : sessionOf(draft)),
    triggers: draft.triggers.map((trigger) => triggerInputOf(trigger, time_zone)),
    ...ruleInputOf(draft.rules),
  };
}

/**
 * Turns an empty field into undefined. It does not trim, so a text of spaces would pass as given.
 */
const given = (text: string) => text || undefined;

/**
 * Gives only the fields of the event that the kind names; inputOf spreads them into what it saves.
 */
function eventOf({ kind, labelId, assigneeId, channelId, word, filters }: AutomationDraft): AutomationInput {
  switch (kind) {
    case 'label':
      return { label_id: given(labelId) };
    case 'assigned':
      return { assignee_id: given(assigneeId) };
    // An empty channel is left out, while the word is sent even when it is empty after trimming.
    case 'mention':
      return { channel_id: given(channelId), word: word.trim() };
    // Paths are trimmed before the empty ones are dropped, so a row with only spaces goes too.
    // Only "equals" keeps its value: any other op is sent with value undefined, even if the draft
    // still holds one.
    case 'webhook':
      return {
        filters: filters
          .map(({ path, op, value }) => ({ path: path.trim(), op, value: op === 'equals' ? value : undefined }))
          .filter(({ path }) => path),
      };
    // Other kinds, "checks" among them, have no event fields to add.
    default:
      return {};
  }
}

/**
 * Figures that the current kind does not offer are dropped. A draft that went from "usage" to
 * "people" with tokens, cost, turns and models saves only tokens and cost, since FIGURES.people
 * lacks the other two. People and projects are each sent only for the kind of their name.
 */
const reportOf = (draft: AutomationDraft): AutomationInput => ({
  digest: {
    kind: draft.digestKind,
    range: draft.digestRange,
    people: draft.digestKind === 'people' ? draft.digestPeople : undefined,
    projects: draft.digestKind === 'projects' ? draft.digestProjects : undefined,
    figures: draft.figures.filter((figure) => FIGURES[draft.digestKind].some(({ value }) => value === figure)),
  },
  deliver: {
    inbox: draft.deliverInbox,
    channel_id: given(draft.deliverChannelId),
    dm: draft.deliverDM.length > 0 ? draft.deliverDM : undefined,
    email: draft.deliverEmail,
    pin: draft.deliverPin,
  },
});

/**
 * Used for every action but "digest". An empty list of steps becomes undefined, not an empty
 * array.
 */
const sessionOf = ({ machineId, provider, steps }: AutomationDraft): AutomationInput => ({
  machine_id: given(machineId),
  provider,
  steps: steps.length > 0 ? steps.map(stepInputOf) : undefined,
});
