/*
 * Pauses and wakes one agent through the change hooks and checks which requests go out, in which
 * order, and what the cache holds afterwards. The tests share one phone and depend on their order:
 * the first must end with the agent no longer paused, or the second could not wake it.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { membersQuery } from '@/core/hub/people/queries';

import { usePauseCustomAgent, useWakeCustomAgent } from './changes';
import { customAgentHeartbeatQuery, customAgentQuery } from './queries';

const phone = testPhone();
const { show, change } = testScreen(phone);

const SCOUT = '/custom-agents/agent-scout';
const agent = customAgentQuery('agent-scout');
const heartbeat = customAgentHeartbeatQuery('agent-scout');
const shown = () => phone.client.getQueryData(agent.queryKey);

// The queries are put on show first, so that the refresh after a change has something to read
// again. They are the three reads listed below.
beforeAll(() => show(agent, heartbeat, membersQuery));

const READ = [`GET ${SCOUT}`, `GET ${SCOUT}/heartbeat`, 'GET /members'];

test('an agent is paused, and may work again', async () => {
  const pause = (paused: boolean) => change(() => usePauseCustomAgent('agent-scout'), paused);
  expect(await pause(true)).toMatchObject({ asked: [`PUT ${SCOUT}/pause`, ...READ], waited: true });
  expect(shown()).toMatchObject({ status: 'paused', paused: 'Mara Lindqvist paused it.' });

  // Waking a paused agent is a conflict, which the hook hands back as an error with status 409.
  const { error } = await change(() => useWakeCustomAgent('agent-scout'), undefined);
  expect(error).toMatchObject({ status: 409 });

  await pause(false);
  expect(shown()).toMatchObject({ paused: '' });
});

test('an agent that is woken has begun a session', async () => {
  const { asked } = await change(() => useWakeCustomAgent('agent-scout'), undefined);
  expect(asked).toEqual([`POST ${SCOUT}/heartbeat/run`, ...READ]);
  // The new run is expected at the head of the list, read from the cache that the change has just
  // refreshed.
  const [run] = phone.client.getQueryData(heartbeat.queryKey)!.runs;
  expect(run).toMatchObject({ status: 'started', source: 'manual', thread_id: expect.any(String) });
});
