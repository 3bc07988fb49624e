/*
 * Checks the first values of the forms: the machine picked from sessions and online state, the
 * branch and prompt of an issue, and the shortened commit message.
 */
import type { Machine } from '@/core/hub/machine';

import { commitSuggestion, defaultMachine, issueBranch, issuePrompt } from './prefill';

const machine = (id: string, online = true) => ({ id, online }) as Machine;
const on = (machine_id: string, created_at: string) => ({ machine_id, created_at });

const [laptop, server, rig] = [machine('laptop'), machine('server'), machine('rig', false)];
const older = on('server', '2026-03-01T10:00:00.5Z');
/**
 * This is 11:00 UTC, about an hour after `older`, so the offset has to be parsed.
 */
const newer = on('laptop', '2026-03-01T12:00:00+01:00');
const newest = on('rig', '2026-03-02T10:00:00Z');

// An offline machine's session must not count as the latest: in the second row `newest` is skipped
// and `older` still decides.
test.each([
  ['the newest session’s', [server, laptop], [older, newer], laptop],
  ['the newest session’s that is online', [rig, server, laptop], [newest, older], server],
  ['the first one online without a session', [rig, server, laptop], [newest], server],
  ['the first when all are offline', [rig, machine('desk', false)], [], rig],
  ['none', [], [newest], undefined],
])('the machine for a new session is %s', (_which, machines, threads, expected) =>
  expect(defaultMachine(machines, threads)).toBe(expected),
);

test('a session for an issue', () => {
  expect([issueBranch('PAY-12'), issueBranch(), issueBranch('')]).toEqual(['orvane/pay-12', '', '']);
  const issue = { ref: 'PAY-12', title: 'Round up' };
  expect(issuePrompt({ ...issue, description: ' \n ' })).toBe('PAY-12: Round up');
  expect(issuePrompt({ ...issue, description: '\nHalf cents.\n' })).toBe('PAY-12: Round up\n\nHalf cents.');
});

// The third title has 73 characters. Cutting to 71 leaves 69 letters and two spaces, which are
// trimmed before the ellipsis.
test.each([
  ['  Fix it\nand more', 'Fix it'],
  ['x'.repeat(72), 'x'.repeat(72)],
  [`${'x'.repeat(69)}  yz`, `${'x'.repeat(69)}…`],
  ['', ''],
])('the commit message for "%s"', (title, message) => expect(commitSuggestion(title)).toBe(message));
