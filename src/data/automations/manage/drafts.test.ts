/*
 * Runs the conversions between what a form holds and what the hub is sent, in both directions:
 * triggers, run rules, steps and whole automations. The tables lay a few fields over an empty
 * draft, convert it and compare the result with the expected body. The round trips start from a
 * saved value, pass it through its draft and expect the same value again. Bodies of triggers,
 * steps and automations pass through `sent` first, so a field left undefined counts as absent.
 * Local times are read in one fixed time zone, which is set before the tests run.
 */
import { setTimeZone } from 'local-hub/testing/clock';

import type { AutomationTrigger } from '../records';
import type { AutomationDraft } from './automation-draft';
import { draftOfInput, emptyDraft, inputOf, startOfRecipe } from './automation-draft';
import type { AutomationInput, AutomationStep } from './records';
import type { RulesDraft } from './run-rules';
import { DEFAULT_RULES, ruleInputOf, rulesInWords, rulesOf } from './run-rules';
import { emptyStep, stepDraftOf, stepInputOf, whenChoices } from './steps';
import { menuFor } from './trigger-choices';
import type { TriggerDraft } from './trigger-draft';
import { emptyTrigger, triggerDraftOf, triggerInputOf } from './trigger-draft';

// A `runAt` holds local time without an offset, so its UTC value depends on the zone. Without a
// fixed one, the expected `run_at` and `time_zone` values would change with the machine.
beforeAll(() => setTimeZone('Europe/London'));

/** What is sent: a field that is undefined does not go along. */
const sent = (body: object) => JSON.parse(JSON.stringify(body)) as object;
/**
 * The saved form of untouched rules, with 720 minutes of waiting and no budget, shared by the
 * expected automations below.
 */
const RULES = ruleInputOf(DEFAULT_RULES);

describe('a trigger', () => {
  // The given fields win over those of a blank trigger. The second argument is the zone that the
  // timed kinds must carry as `time_zone`.
  const input = (kind: TriggerDraft['kind'], fields: Partial<TriggerDraft> = {}) =>
    sent(triggerInputOf({ ...emptyTrigger(kind), ...fields }, 'UTC'));
  // The spaces around the field are deliberate: they must be gone in what is saved.
  const filter = { field: ' label ', op: 'equals', value: 'bug' } as const;

  // 7:05 is 7 * 60 + 5 = 425, and 62 is 2 + 4 + 8 + 16 + 32, Monday to Friday. "7:5" is no time,
  // since minutes need two digits, and becomes -1. In July London is an hour ahead of UTC, so
  // 09:30 is saved as 08:30. The event and source given to the cron trigger must be dropped.
  test.each([
    ['interval', {}, { interval_minutes: 60 }],
    ['daily', { time: '7:05' }, { at_minute: 425, weekdays: 62 }],
    ['daily', { time: '7:5', weekdays: 0 }, { at_minute: -1, weekdays: 0 }],
    ['once', {}, {}],
    ['once', { runAt: '2026-07-01T09:30' }, { run_at: '2026-07-01T08:30:00.000Z' }],
    ['cron', { cron: ' @daily ', event: 'push', sourceId: 's' }, { cron: '@daily' }],
  ] as const)('of the kind %s with %j is saved with its own fields and a time zone', (kind, fields, saved) =>
    expect(input(kind, fields)).toEqual({ kind, time_zone: 'UTC', ...saved }),
  );

  // A source is left out when none is chosen, and for a GitHub trigger even when one is set. A
  // filter with "exists" loses its value, and one whose field is blank after trimming is dropped,
  // so three filters become two.
  test.each([
    ['github', { event: 'push', sourceId: 's' }, { event: 'push' }],
    ['slack', {}, {}],
    ['slack', { sourceId: 's' }, { source_id: 's' }],
    ['webhook', {}, { signed: false }],
    [
      'linear',
      { filters: [filter, { ...filter, op: 'exists' }, { ...filter, field: ' ' }] },
      {
        filters: [
          { field: 'label', op: 'equals', value: 'bug' },
          { field: 'label', op: 'exists' },
        ],
      },
    ],
  ] as const)('of the kind %s with %j has no time zone', (kind, fields, saved) =>
    expect(input(kind, fields as Partial<TriggerDraft>)).toEqual({ kind, ...saved }),
  );

  test('comes back from its form as it was, and new ones can be told apart', () => {
    // Midnight and an empty set of weekdays are both 0, so a conversion that takes 0 for missing
    // fails here.
    const trigger: AutomationTrigger = { id: 't', kind: 'daily', at_minute: 0, weekdays: 0, time_zone: 'UTC' };
    expect(triggerDraftOf(trigger)).toMatchObject({ key: 't', time: '00:00', weekdays: 0 });
    expect(sent(triggerInputOf(triggerDraftOf(trigger), 'UTC'))).toEqual(trigger);
    // Two blank triggers have no id yet, so each needs a key of its own to be told apart in a
    // list.
    expect(emptyTrigger('cron').key).not.toBe(emptyTrigger('cron').key);
  });

  // Three kinds of trigger are offered only inside a project.
  test('of some kinds only fits a project', () =>
    expect([true, false].map((inProject) => menuFor(inProject).length)).toEqual([10, 7]));
});

// 2.7 runs are cut to 2, and 1.5 hours become 90 minutes. Text that is no number counts as not
// filled in, and so does a 0 for the budget or the wait, which gives null and 12 * 60 = 720.
test.each<[Partial<RulesDraft>, object]>([
  [{}, { max_per_hour: 0, budget_usd: null, wait_minutes: 720 }],
  [
    { maxPerHour: '2.7', budget: '12.50', waitHours: '1.5' },
    { max_per_hour: 2, budget_usd: 12.5, wait_minutes: 90 },
  ],
  [
    { maxPerHour: 'x', budget: '0', waitHours: '0' },
    { max_per_hour: 0, budget_usd: null, wait_minutes: 720 },
  ],
])('the rules %j are saved as %j', (rules, saved) =>
  expect(ruleInputOf({ ...DEFAULT_RULES, ...rules })).toMatchObject(saved),
);

test('rules come back to their form', () => {
  expect(rulesOf({})).toEqual(DEFAULT_RULES);
  // 90 minutes come back as "1.5" hours, and the numbers as text for the form.
  expect(rulesOf({ max_per_hour: 4, budget_usd: 12.5, wait_minutes: 90 })).toMatchObject({
    maxPerHour: '4',
    budget: '12.5',
    waitHours: '1.5',
  });
});

// Only fully default rules get the first sentence. A wait of 3 hours is enough to leave it,
// although the wait itself is not put into words.
test.each<[Partial<RulesDraft>, string]>([
  [{}, 'Runs side by side, up to 30 an hour, no budget'],
  [{ waitHours: '3' }, 'Run both, 30 an hour'],
  [{ concurrency: 'queue', maxPerHour: '10' }, 'Wait for the old one to finish, 10 an hour'],
  [{ budget: '50', missed: 'skip' }, 'Run both, 30 an hour, $50 a month, skips when offline'],
])('%j: "%s"', (rules, words) => expect(rulesInWords({ ...DEFAULT_RULES, ...rules })).toBe(words));

// The question has no `when`: its draft holds "ok", which is left out again on saving.
test.each<[AutomationStep]>([
  [{ kind: 'prompt', text: 'Go on', when: 'failed' }],
  [{ kind: 'checks', timeout_minutes: 60 }],
  [{ kind: 'question', text: 'Which?', choices: ['This', 'That'] }],
])('the step %j comes back from its form as it was', (step) =>
  expect(sent(stepInputOf(stepDraftOf(step)))).toEqual(step),
);

test('a step can depend on the answer before it', () => {
  // One answer has spaces and the other is blank, so a single choice, "is:Yes", may come of them.
  const question = { ...emptyStep('question'), choices: [' Yes ', ''] };
  expect(emptyStep('question').choices).toEqual(['', '']);
  expect(whenChoices(question).map(({ value }) => value)).toEqual(['ok', 'always', 'failed', 'is:Yes']);
  // A blank step is a prompt, which has no answers to depend on, so just the three fixed choices
  // remain.
  expect(whenChoices(emptyStep())).toHaveLength(3);
});

describe('an automation', () => {
  // What a session and a digest are both saved with when nothing is filled in. Fields of one
  // action or one kind of trigger are added by the cases.
  const common = {
    visibility: 'me',
    name: '',
    prompt: '',
    enabled: true,
    time_zone: 'Europe/London',
    account: '',
    effort: '',
    model: '',
    mode: 'auto',
    target: 'fresh',
    worktree: true,
    catch_up: true,
    triggers: [],
    ...RULES,
  };
  const session = { ...common, action: 'session', provider: 'claude' };
  // The schedule of an empty draft: 540 is 9 * 60, so 09:00 from Monday to Friday.
  const daily = { kind: 'daily', at_minute: 540, weekdays: 62 };

  // Each case sets fields that do not belong, to see them dropped: the label of a mention, the
  // value of an "exists" filter, and the machine and steps of a digest. "commits" is no figure of
  // a usage digest, so only "cost" stays. 25:00 lies past the end of the day and is saved as -1.
  test.each<[Partial<AutomationDraft>, object]>([
    [{}, { ...session, ...daily }],
    [{ time: '25:00' }, { ...session, ...daily, at_minute: -1 }],
    [
      { kind: 'mention', word: ' @agent ', channelId: 'c', labelId: 'l' },
      { ...session, kind: 'mention', word: '@agent', channel_id: 'c' },
    ],
    [
      { kind: 'webhook', filters: [{ path: ' a ', op: 'exists', value: 'x' }] },
      { ...session, kind: 'webhook', filters: [{ path: 'a', op: 'exists' }] },
    ],
    [
      { action: 'digest', figures: ['cost', 'commits'], machineId: 'm', steps: [emptyStep()], deliverEmail: true },
      {
        ...common,
        ...daily,
        action: 'digest',
        digest: { kind: 'usage', range: 'day', figures: ['cost'] },
        deliver: { inbox: true, email: true, pin: false },
      },
    ],
  ])('%j is saved with what belongs to it', (fields, saved) =>
    expect(sent(inputOf({ ...emptyDraft(), ...fields }, undefined, true))).toEqual(saved),
  );

  test('comes back from its form as it was', () => {
    const input: AutomationInput = {
      ...(session as AutomationInput),
      project_id: 'p',
      kind: 'once',
      // In the hour that London has twice.
      run_at: '2026-10-25T00:30:00.000Z',
      visibility: 'people',
      visible_to: ['u'],
      target: 'thread',
      thread_id: 't',
      steps: [{ kind: 'prompt', text: 'And then?' }],
      triggers: [{ id: 'x', kind: 'webhook', signed: true }],
    };
    // Clocks go back at 01:00 UTC that day, so 01:30 comes at 00:30 and again at 01:30 UTC. The
    // form cannot tell them apart, and the way back must pick the first for the round trip to
    // hold.
    expect(draftOfInput(input).runAt).toBe('2026-10-25T01:30');
    expect(sent(inputOf(draftOfInput(input), 'p', true))).toEqual(input);
  });

  test('that a recipe begins is named after it, and starts at midnight when no time is given', () => {
    // The weekdays still come from the empty draft, but the time does not: that would be 09:00.
    expect(startOfRecipe({ title: 'Brief', input: {} })).toMatchObject({ name: 'Brief', time: '00:00', weekdays: 62 });
    expect(startOfRecipe({ title: 'Brief', input: { name: 'Mine' } }).name).toBe('Mine');
  });
});
