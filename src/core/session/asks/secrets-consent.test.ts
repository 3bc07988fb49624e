/*
 * Checks the question about letting a session into a project and the words for its outcome,
 * starting from raw event data.
 */
import { consentAnswered, consentOutcome, consentQuestion, secretsConsentOf } from './secrets-consent';

// The id appears only when there is one, and a kind other than "reach" is asked as a start.
test.each([
  [
    { kind: 'reach', project: 'Web', target: 'Fix it' },
    "This session's agent wants to reach session «Fix it» in Web. Let this session into Web?",
  ],
  [
    { kind: 'reach', project: 'Web', target: 'Fix it', target_id: 't1' },
    "This session's agent wants to reach session «Fix it» (id t1) in Web. Let this session into Web?",
  ],
  [
    { kind: 'other', project: 'Web' },
    "This session's agent wants to start a session in Web. Let that session into Web (it gets Web's secrets)?",
  ],
])('%j asks', (data, question) => expect(consentQuestion(secretsConsentOf(data))).toBe(question));

test('an answer given here counts before the log has it', () => {
  const consent = secretsConsentOf({ project: 'Web', state: 'lost' });
  // The log's state "lost" is unknown and reads as "open", which shows only while no local answer
  // is given. A local `false` is an answer too, unlike `undefined`.
  expect([undefined, true, false].map((answer) => consentAnswered(consent, answer))).toEqual([
    'open',
    'allowed',
    'declined',
  ]);
  expect((['open', 'allowed', 'declined', 'expired'] as const).map((state) => consentOutcome(consent, state))).toEqual([
    '',
    'Let into Web',
    'Not let into Web',
    'Not answered in time',
  ]);
});
