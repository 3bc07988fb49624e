import { QueryObserver } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';

import { cardQuery, channelSessionQuery, latestMessageQuery, refCandidatesQuery, showMessage } from './queries';
import type { MessageCard } from './records';

const { client, hub } = testPhone('p-jonas');

afterEach(() => {
  hub.faults.clear();
  jest.useRealTimers();
});

test('the latest message of a conversation, or none', async () => {
  await expect(client.fetchQuery(latestMessageQuery('c-jonas'))).resolves.toMatchObject({ id: 'c-jonas-6' });
  await expect(client.fetchQuery(latestMessageQuery('c-relay'))).resolves.toBeNull();
});

test('what a "#" may stand for, at first everything', async () => {
  const find = (text: string) => client.fetchQuery(refCandidatesQuery('c-harbour', text));
  expect((await find('')).length).toBeGreaterThan(10);
  await expect(find('HARB-15')).resolves.toMatchObject([{ kind: 'issue', number: 15 }]);
  await expect(find('alarm review')).resolves.toMatchObject([{ kind: 'event', title: 'Alarm review' }]);
});

test('a shared session is read, and refused at once where it is not shared', async () => {
  const session = await client.fetchQuery(channelSessionQuery('c-harbour', 't-tidewater-1'));
  expect(session).toMatchObject({ owner_name: 'Mara Lindqvist', project_name: 'Harbour dashboard' });
  expect(session.events.length).toBeGreaterThan(0);

  const asked: string[] = [];
  hub.faults.follow((call) => {
    asked.push(call);
    return { status: 503 };
  });
  await expect(client.fetchQuery(channelSessionQuery('c-general', 't-tidewater-1'))).rejects.toThrow();
  expect(asked).toHaveLength(1);
});

test('the card of a running session is followed, any other is read again after a message', async () => {
  const card: MessageCard = { kind: 'session', id: 't-tidewater-1', access: true, title: 'Old' };
  const live = new QueryObserver(client, cardQuery('c-harbour', card, true));
  const still = new QueryObserver(
    client,
    cardQuery('c-harbour', { ...card, kind: 'issue', id: 'issue-harb-15' }, false),
  );
  expect(live.getCurrentResult().data).toBe(card);

  const asked: string[] = [];
  hub.faults.follow((call) => void asked.push(call));
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask'] });
  const leave = [live.subscribe(() => {}), still.subscribe(() => {})];
  await jest.advanceTimersByTimeAsync(14_000);
  asked.length = 0;
  await jest.advanceTimersByTimeAsync(2_000);
  expect(asked).toEqual(['GET /channels/c-harbour/cards/session/t-tidewater-1']);
  await jest.advanceTimersByTimeAsync(30_000);
  showMessage(client, hub.companies[0]!.messages.find(({ channel_id }) => channel_id === 'c-harbour') as never);
  await jest.advanceTimersByTimeAsync(100);
  expect(asked).toContain('GET /channels/c-harbour/cards/issue/issue-harb-15');
  leave.forEach((each) => each());
});
