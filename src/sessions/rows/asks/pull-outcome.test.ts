import { furtherOutcome } from './pull-outcome';

test.each([
  ['asked', '', undefined, 'asked', ''],
  ['asked', '', { status: 'running', error: '' }, 'running', ''],
  ['error', 'Checks fail', { status: 'running', error: '' }, 'error', 'Checks fail'],
  ['running', '', { status: 'error', error: 'Conflicts' }, 'error', 'Conflicts'],
  ['ok', '', { status: '', error: '' }, 'ok', ''],
])('the log says %s (%s), the answer %j: it is %s', (logged, reason, answer, state, error) => {
  expect(furtherOutcome({ state: logged, error: reason }, answer)).toEqual({ state, error });
});
