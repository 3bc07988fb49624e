/*
 * Tests the rules for a Chief's lanes, meaning which may be nudged or stopped and how they are
 * sorted, and the line that says whom a Chief answers to.
 */
import type { Member } from '@/core/hub/people/records';
import type { Project } from '@/core/hub/projects/records';
import type { ThreadState } from '@/core/session/thread';

import { laneCanNudge, laneCanStop } from './lanes';
import { orderLanes } from './manage/lanes';
import type { ChiefLane } from './records';
import { answersToLine } from './work-words';

/**
 * Three ways to be named: Ada by her name, Ben by the part of his address before the @, and the
 * last by nothing at all, so the line leaves that one out.
 */
const members = [
  { id: 'ada', name: 'Ada', email: '' },
  { id: 'ben', name: '', email: 'ben@x.example' },
  { id: 'nobody', name: '', email: '' },
] as Member[];
const projects = [
  { id: 'p', name: 'Apollo' },
  { id: 'q', name: 'Gemini' },
] as Project[];

// The same ids serve as project ids and as user ids, and `answers_to` decides which list counts.
// Unknown ids are skipped and the order of the rest is kept. If no project is found, the given
// project name steps in, and without one there is no line.
test.each([
  ['company', ['p'], 'Apollo', 'the company'],
  ['projects', ['q', 'gone', 'p'], 'Vostok', 'the people of Gemini, Apollo'],
  ['projects', ['gone'], 'Apollo', 'the people of Apollo'],
  ['projects', ['gone'], undefined, undefined],
  ['people', ['ben', 'gone', 'nobody', 'ada'], 'Apollo', 'ben, Ada'],
  ['people', ['gone'], 'Apollo', undefined],
] as const)('a Chief that answers to the %s %j in %s: %s', (answers_to, ids, projectName, line) => {
  const agent = { answers_to, answer_project_ids: [...ids], answer_user_ids: [...ids] };
  expect(answersToLine(agent, members, projects, projectName)).toBe(line);
});

test('nothing is known before the agent is', () => expect(answersToLine(undefined, members)).toBeUndefined());

// A waiting lane allows neither: it is not standing still, and it is not at work.
test.each<[ThreadState, nudge: boolean, stop: boolean]>([
  ['idle', true, false],
  ['failed', true, false],
  ['working', false, true],
  ['starting', false, true],
  ['waiting', false, false],
])('a lane that is %s', (state, nudge, stop) =>
  expect([laneCanNudge(state), laneCanStop(state)]).toEqual([nudge, stop]),
);

test('lanes at work stay on top, old ones are put away', () => {
  const now = Date.parse('2026-06-10T12:00:00Z');
  const lane = (state: ThreadState, hours: number) =>
    ({
      thread_id: `${state} ${hours}`,
      state,
      updated_at: new Date(now - hours * 3_600_000).toISOString(),
    }) as ChiefLane;
  // Age counts only for lanes that stand still. The working one stays on top after 72 hours, while
  // of the idle ones 25 hours is too old and exactly 24 is not, since the limit has to be
  // exceeded.
  const lanes = [lane('idle', 25), lane('idle', 24), lane('idle', 1), lane('working', 72), lane('waiting', 2)];
  const { shown, settled } = orderLanes(lanes, now);
  expect(shown.map(({ thread_id }) => thread_id)).toEqual(['waiting 2', 'working 72', 'idle 1', 'idle 24']);
  expect(settled).toEqual([lanes[0]]);
});
