/*
 * Runs the changes of a Chief's chat and lanes against the test hub, and checks which requests go
 * out and what the query cache holds afterwards. Two queries are shown before any test, and the
 * first two tests read their state from the cache before and after a change. The rest checks a
 * refused chat query and the words for a chat's state and for a lost turn.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useNudgeLane, useStartProjectChiefChat } from './changes';
import { chiefChatStateLine, lostTurnLine } from './chat-words';
import { projectChiefChatQuery, projectChiefWorkQuery } from './queries';
import type { ChiefChatRecord } from './records';

const phone = testPhone();
const { client } = phone;
const { show, change } = testScreen(phone);

beforeAll(() => show(projectChiefChatQuery('harbour'), projectChiefWorkQuery('gauge')));

test('the first message begins the chat', async () => {
  const chat = () => client.getQueryData(projectChiefChatQuery('harbour').queryKey);
  expect(chat()).toMatchObject({ chief: { agent_name: 'Pilot' }, can_write: true });
  // No session exists yet. The thread id turns up only after the first message, through the
  // refresh that follows the POST.
  expect(chat()).not.toHaveProperty('thread_id');
  const { answer, asked } = await change(() => useStartProjectChiefChat('harbour'), { text: 'Hello' });
  expect(asked).toEqual(['POST /projects/harbour/chief/chat', 'GET /projects/harbour/chief/chat']);
  expect(chat()).toMatchObject({ thread_id: answer!.thread_id });
});

test('a nudged session carries on', async () => {
  const lanes = () => client.getQueryData(projectChiefWorkQuery('gauge').queryKey)!.lanes;
  // The time is kept from before the nudge, so that the last line can show that the refreshed lane
  // is newer.
  const { thread_id, updated_at } = lanes().find(({ state }) => state === 'idle')!;
  const { asked } = await change(() => useNudgeLane('gauge'), thread_id);
  // Just the end of the list is compared: the nudge and then the refresh of the lanes. Requests
  // made before the nudge do not matter here.
  expect(asked.slice(-2)).toEqual([`POST /threads/${thread_id}/nudge`, 'GET /projects/gauge/chief/work']);
  expect(lanes().find((lane) => lane.thread_id === thread_id)!.updated_at > updated_at).toBe(true);
});

// A 404 must not be tried again, so the hub sees a single call.
test('a project without a Chief costs one request', async () => {
  const asked: string[] = [];
  phone.hub.faults.follow((call) => void asked.push(call));
  await expect(client.fetchQuery(projectChiefChatQuery('manuals'))).rejects.toMatchObject({ status: 404 });
  expect(asked).toHaveLength(1);
});

// A state the app does not know, such as "moon", reads as idle, just like a missing one.
test.each<[Pick<ChiefChatRecord, 'state' | 'running_on'>, string]>([
  [{ state: 'running', running_on: { name: 'bench' } }, 'running on bench'],
  [{ state: 'running' }, 'running'],
  [{ state: 'waiting_for_device' }, 'waiting for a device'],
  [{ state: 'moon' }, 'idle'],
  [{}, 'idle'],
])('%j: "%s"', (chat, line) => expect(chiefChatStateLine(chat)).toBe(line));

// "crash" has no sentence of its own. It falls through to the last one, which alone names the
// device.
test.each([
  ['update', /^Orvane restarted/],
  ['quit', /^Orvane was closed/],
  ['crash', /^The last turn on Mac mini did not finish/],
])('a turn that was lost by "%s"', (left, line) =>
  expect(lostTurnLine({ last_turn_lost: { left, name: 'Mac mini' } })).toMatch(line),
);
