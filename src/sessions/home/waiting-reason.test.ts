/*
 * Checks the reason that is read from a log and the one that is made from a plan limit, each with
 * a table of cases. The small builders give all events the same `seq` and `at`, so only the place
 * in the array tells which is newer: the last one is the newest.
 */
import type { LogEvent } from '@/core/session/log/log-event';

import { limitReason, waitReasonOf } from './waiting-reason';

const event = (kind: string, data: LogEvent['data']): LogEvent => ({ seq: 1, at: '', kind, data });
const permission = (id: string, tool: string, input?: unknown) => event('permission', { request_id: id, tool, input });
/**
 * Called without arguments it makes an empty list of questions, which is the case that expects no
 * detail.
 */
const question = (...questions: object[]) => permission('q', 'AskUserQuestion', { questions });
const secret = (state?: string) => event('secret_request', { request_id: 's', name: 'FTP_KEY', state });
const answer = (id: string) => event('answer', { request_id: id });

test.each([
  ['a command', [permission('a', 'Bash', { command: ' git\n  push ' })], 'Wants permission', 'Bash: git push'],
  ['an input that is no record', [permission('a', 'Bash', 7)], 'Wants permission', 'Bash'],
  [
    'an older request, when the newer is answered',
    [permission('a', 'Edit', { file_path: 'a.ts' }), permission('b', 'Bash'), answer('b')],
    'Wants permission',
    'Edit: a.ts',
  ],
  ['a request that came again', [answer('a'), permission('a', 'Bash')], 'Wants permission', 'Bash'],
  ['a long question', [question({ question: 'x'.repeat(95) })], 'Asks you', `${'x'.repeat(89)}…`],
  ['a question with only a header', [question({ header: 'The way' })], 'Asks you', 'The way'],
  ['a question without any', [question()], 'Asks you', undefined],
  ['a secret', [permission('a', 'Bash'), secret()], 'Needs a secret', 'FTP_KEY'],
  ['a secret that was given', [secret('open'), secret('given')], 'Needs you', undefined],
])('the reason for %s', (_name, events, label, detail) => {
  // The kind only has to be a string here; label and detail are compared exactly. `toEqual` takes
  // an undefined detail and a missing one as equal.
  expect(waitReasonOf(events)).toEqual({ kind: expect.any(String), label, detail });
});

test.each([
  [{ limited: false, limited_until: 'six' }, undefined],
  [{ limited: true }, { kind: 'limit', label: 'Plan limit' }],
  [
    { limited: true, limited_until: 'six', resume_at: 'six' },
    { kind: 'limit', label: 'Plan limit', detail: 'Resets at six, goes on by itself' },
  ],
])('the reason for the limit %j', (record, reason) => {
  // The formatter only puts "at" in front, so "six" can stand for a time.
  expect(limitReason(record, (time) => `at ${time}`)).toEqual(reason);
});
