/*
 * Runs the two changes against a test hub and checks three things: the requests sent, their order,
 * and what the cached lists hold afterwards. Both tests share one phone and the lists shown before
 * them, so each takes its first entry from the cache as it stands.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useAnswerQuestion, useReadDigest } from './changes';
import { automationQuestionsQuery, digestsQuery } from './queries';

const phone = testPhone();
const { client } = phone;
const { show, change } = testScreen(phone);

// Both queries are on screen, so a successful change reads both again; that is why READ follows
// each POST.
beforeAll(() => show(automationQuestionsQuery, digestsQuery));

const READ = ['GET /automation-questions', 'GET /digests'];
const questions = () => client.getQueryData(automationQuestionsQuery.queryKey)!;
const digests = () => client.getQueryData(digestsQuery.queryKey)!.inbox;

test('a question is gone once it is answered, though the answer to that is lost', async () => {
  const [first, ...others] = questions();
  const { run_id: runId, step, choices } = first!;
  // "Perhaps" is not among the choices, so the hub refuses it with 422.
  const { error } = await change(useAnswerQuestion, { runId, step, choice: 'Perhaps' });
  expect(error).toMatchObject({ status: 422 });
  expect(await change(useAnswerQuestion, { runId, step, choice: choices[1]! })).toMatchObject({
    asked: [`POST /automation-runs/${runId}/answer`, ...READ],
    waited: true,
  });
  expect(questions()).toEqual(others);

  phone.hub.faults.on('POST /automation-runs', { lose: 'answer' });
  const { run_id, step: next, choices: last } = others[0]!;
  const lost = await change(useAnswerQuestion, { runId: run_id, step: next, choice: last[0]! });
  phone.hub.faults.clear();
  // The list read afterwards lacks the question, which proves that the answer arrived.
  expect(lost.error).toBeFalsy();
  expect(questions()).toEqual(others.slice(1));
});

test('a digest is gone once it is read', async () => {
  const [first, ...others] = digests();
  const { asked } = await change(useReadDigest, first!.run_id);
  expect(asked).toEqual([`POST /digests/${first!.run_id}/read`, ...READ]);
  expect(digests()).toEqual(others);
});
