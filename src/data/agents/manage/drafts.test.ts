/*
 * Checks the plain functions between saved records and what the forms hold: agents, the login they
 * run on, the tab in the address, and heartbeats. Most tables start from an empty or new draft and
 * change only the fields that a row is about. The form tests go both ways, from record to draft
 * and from draft to input, because defaults are filled in on one way and taken out on the other.
 */
import type { ModelSection } from '@/data/models/model-sections';

import type { AgentHeartbeat, CustomAgent } from '../records';
import type { AgentDraft } from './agent-draft';
import { agentDraftOf, agentInputOf, agentProblem, answersCount, emptyAgentDraft, toggled } from './agent-draft';
import {
  accountAfterPick,
  agentAccountOf,
  agentSessionChoice,
  sectionOfAgent,
  subscriptionTitle,
} from './agent-section';
import { parseAgentSearch } from './agent-tabs';
import type { HeartbeatDraft } from './heartbeat-draft';
import { heartbeatDraftOf, heartbeatInputOf, heartbeatProblem } from './heartbeat-draft';

// Typed numbers that can't be used become defaults instead of errors: "11" and "0" sessions give
// 2, and a budget of "-5" gives 0. The last two rows show that only the list that fits `answersTo`
// is saved.
test.each<[Partial<AgentDraft>, object]>([
  [{ name: ' Scout ' }, { name: 'Scout', max_sessions: 2, budget_usd: 0, answer_user_ids: [] }],
  [
    { maxSessions: '2.5', budget: ' 12.50 ' },
    { max_sessions: 3, budget_usd: 12.5 },
  ],
  [
    { maxSessions: '10', budget: '-5' },
    { max_sessions: 10, budget_usd: 0 },
  ],
  [{ maxSessions: '11' }, { max_sessions: 2 }],
  [{ maxSessions: '0' }, { max_sessions: 2 }],
  [{ maxSessions: 'many' }, { max_sessions: 2 }],
  [
    { answersTo: 'company', answerUserIds: ['u'] },
    { answer_user_ids: undefined, answer_project_ids: undefined },
  ],
  [
    { answersTo: 'projects', answerProjectIds: ['p'] },
    { answer_user_ids: undefined, answer_project_ids: ['p'] },
  ],
])('an agent with %j is saved with %j', (fields, saved) =>
  expect(agentInputOf({ ...emptyAgentDraft(), ...fields })).toMatchObject(saved),
);

test('an agent comes to its form', () => {
  // "teal" is no colour of the app, so the form shows "sea". A budget of 0 becomes an empty field,
  // and fields that are absent here stay undefined.
  const agent = { color: 'teal', budget_usd: 0, max_sessions: 4, machine_id: 'm' } as CustomAgent;
  expect(agentDraftOf(agent)).toMatchObject({ color: 'sea', budget: '', maxSessions: '4', machineId: 'm' });
  expect(agentDraftOf({ ...agent, budget_usd: 12.5 }).budget).toBe('12.5');
});

// The drafts have a name unless the row replaces it. The empty row therefore gets as far as the
// people, who are missing in a new draft.
test.each<[Partial<AgentDraft>, string | undefined]>([
  [{ name: ' ' }, 'Give it a name.'],
  [{}, 'Pick the people it answers to.'],
  [{ answersTo: 'projects' }, 'Pick the projects it answers to.'],
  [{ answersTo: 'company' }, undefined],
  [{ answerUserIds: ['u'] }, undefined],
])('the form with %j: %s', (fields, problem) =>
  expect(agentProblem({ ...emptyAgentDraft(), name: 'Scout', ...fields })).toBe(problem),
);

test.each([
  ['company', 0, 'Answers to everyone'],
  ['projects', 1, 'Answers to 1 project'],
  ['people', 1, 'Answers to 1 person'],
  ['people', 2, 'Answers to 2 people'],
] as const)('%s, %d: "%s"', (answers_to, count, words) => {
  // Both lists get the same length, so `answers_to` alone decides which words come out.
  const ids = Array<string>(count).fill('x');
  expect(answersCount({ answers_to, answer_user_ids: ids, answer_project_ids: ids })).toBe(words);
});

test('a value is put into a list once, and taken out', () => {
  const list = ['a', 'b'];
  expect(toggled(list, 'b', true)).toEqual(list);
  expect(toggled(list, 'c', true)).toEqual(['a', 'b', 'c']);
  expect(toggled(list, 'a', false)).toEqual(['b']);
});

// "toString" exists on every object but is no key of its own in AGENT_TABS, so it isn't taken for
// a tab. "overview" gives an empty search, as it is the tab shown without one.
test.each([
  ['memory', { tab: 'memory' }],
  ['overview', {}],
  ['toString', {}],
  [7, {}],
])('the tab %s', (tab, search) => expect(parseAgentSearch({ tab })).toEqual(search));

const USUAL = 'See what is new.';
/**
 * No saved heartbeat, so the draft takes the usual prompt and the agent's device.
 */
const newHeartbeat = () => heartbeatDraftOf(undefined, true, USUAL, { machine_id: 'm' });

// "often" becomes NaN and must fail like a number that is too low. The limit itself, 5, passes,
// and an hour may have one digit.
test.each<[Partial<HeartbeatDraft>, string | undefined]>([
  [{ intervalMinutes: '4' }, 'A heartbeat is at least 5 minutes apart.'],
  [{ intervalMinutes: 'often' }, 'A heartbeat is at least 5 minutes apart.'],
  [{ intervalMinutes: '5' }, undefined],
  [{ kind: 'daily', time: '24:00' }, 'Give a time, such as 09:00.'],
  [{ kind: 'daily', time: '9:00' }, undefined],
  [{ kind: 'cron' }, 'Write a cron expression.'],
])('the heartbeat with %j: %s', (fields, problem) =>
  expect(heartbeatProblem({ ...newHeartbeat(), ...fields })).toBe(problem),
);

test('a heartbeat comes to its form and back', () => {
  expect(newHeartbeat()).toMatchObject({ kind: 'interval', intervalMinutes: '60', machineId: 'm', enabled: true });
  // The prompt differs from the usual one only by the spaces around it, so it is saved as empty.
  expect(heartbeatInputOf({ ...newHeartbeat(), prompt: ` ${USUAL} ` }, USUAL)).toMatchObject({
    interval_minutes: 60,
    prompt: '',
    wake_idle: true,
  });
  // The zeros are treated differently: minute 0 is a real time and shows as 00:00, while 0
  // weekdays count as not set and get the 62 of an empty draft.
  const daily = { enabled: false, kind: 'daily', at_minute: 0, weekdays: 0, prompt: 'Hi', catch_up: false };
  const draft = heartbeatDraftOf({ ...daily, cron: '' } as AgentHeartbeat, false, USUAL, {});
  expect(draft).toMatchObject({ time: '00:00', weekdays: 62, machineId: '' });
  // Saving keeps the filled-in 62, so the weekdays differ from the record that the form was opened
  // with.
  expect(heartbeatInputOf(draft, USUAL)).toMatchObject({ ...daily, weekdays: 62, wake_idle: false });
});

const section = (account: string, fields: Partial<ModelSection> = {}) =>
  ({ id: `claude:${account}`, provider: 'claude', account, disabled: false, ...fields }) as ModelSection;
/**
 * The default login, switched off: it can be found by its account but isn't chosen when a session
 * needs any usable login.
 */
const home = section('.claude', { isDefault: true, disabled: true });
const team = section('.claude-team', { subscription: 'sub:t:1' });
const work = section('.claude-work', { label: 'Work' });
/**
 * The last login belongs to another provider, so a search among those of claude must not find it.
 */
const sections = [home, team, work, section('.codex', { provider: 'codex' })];

// The first three rows each match in another way: by the exact account, by the subscription
// although "sub:t:1" is longer, and by the label whatever its case.
test.each([
  ['.claude-team', team],
  ['sub:t', team],
  ['WORK', work],
  ['', undefined],
  ['gone', undefined],
  ['.codex', undefined],
])('the account "%s" of an agent', (account, found) => expect(sectionOfAgent(sections, 'claude', account)).toBe(found));

test('an agent keeps an account that fits other devices too', () => {
  // The default login is kept as an empty account, a subscription by its id, and any other by its
  // own account.
  expect([home, team, work].map(agentAccountOf)).toEqual(['', 'sub:t:1', '.claude-work']);
  // Same login before and after, so "Work" stays and isn't rewritten to ".claude-work".
  expect(accountAfterPick('Work', work, work)).toBe('Work');
  expect(accountAfterPick('Work', work, home)).toBe('');
  // Without a name, the title falls back to the account on the first device.
  expect(subscriptionTitle({ id: 'sub:t', name: '', devices: [{ account: '.claude', machine_name: 'studio' }] })).toBe(
    '~/.claude · on studio',
  );
});

// An empty account finds no login, so the first one that isn't disabled is taken. Without any
// login of gemini, the account goes along unchanged.
test.each([
  ['claude', '.claude-work', '.claude-work'],
  // The default login is switched off.
  ['claude', '', '.claude-team'],
  ['gemini', 'mine', 'mine'],
])('a session as an agent of %s with the account "%s" runs on "%s"', (provider, account, chosen) =>
  expect(agentSessionChoice({ provider, account, model: 'm', effort: '' }, sections).account).toBe(chosen),
);
