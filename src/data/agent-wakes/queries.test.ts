/*
 * Follows wakes from the request that causes them to the list in which they stand. It reads the
 * lists of a channel and a pull request, upgrades a guest, and then wakes agents by a message, an
 * assignment and a mention. The calls are made directly, not through the hooks that refresh the
 * cache, so a list that should have changed is read again with a staleTime of 0.
 */
import { testPhone } from 'local-hub/testing/phone';

import { api, unwrap } from '@/core/hub/client/api';

import { channelWakesQuery, issueWakesQuery, pullWakesQuery } from './queries';
import { upgradeWake } from './upgrade-wake';

const { hub, client } = testPhone();

test('what became of the agents that were asked', async () => {
  await expect(client.fetchQuery(channelWakesQuery('c-scout'))).resolves.toEqual([
    expect.objectContaining({ agent_name: 'Scout', message_id: 'c-scout-1', status: 'started', can_open: true }),
  ]);
  await expect(client.fetchQuery(pullWakesQuery('orvane-pull-harbour-12'))).resolves.toEqual([]);
});

test('a guest is let do the work, and everyone hears of it', async () => {
  const announce = jest.spyOn(hub, 'announce');
  // With a staleTime of 0 each fetch asks the hub. Otherwise the second read below could return
  // the list cached before the upgrade.
  const issue = { ...issueWakesQuery('issue-harb-15'), staleTime: 0 };
  const guest = (await client.fetchQuery(issue)).find(({ can_upgrade }) => can_upgrade)!;
  expect(guest).toMatchObject({ profile: 'guest', upgraded: false, asker_name: 'Jonas Okafor' });
  await upgradeWake(guest.id, guest.ask_text!);
  expect((await client.fetchQuery(issue)).find(({ id }) => id === guest.id)).toMatchObject({ upgraded: true });
  // The wake belongs to an issue, so it has no channel. This matcher treats an undefined field
  // like a missing one, so either form of the announcement passes.
  expect(announce).toHaveBeenLastCalledWith(expect.anything(), {
    type: 'agent.wake',
    data: { id: guest.id, channel_id: undefined, issue_id: 'issue-harb-15' },
  });
  // A refusal by the hub reaches the caller as a rejection that carries the HTTP status.
  await expect(upgradeWake('wake-4', '')).rejects.toMatchObject({ status: 403 });
});

test('whoever is written to, given an issue or named in a comment is woken', async () => {
  await unwrap(
    api.POST('/channels/{id}/messages', { params: { path: { id: 'c-scout' } }, body: { body: 'Look again' } }),
  );
  // The first test found exactly one wake in this channel, so the second entry is there because of
  // the message just sent.
  const [, direct] = await client.fetchQuery({ ...channelWakesQuery('c-scout'), staleTime: 0 });
  expect(direct).toMatchObject({ agent_id: 'agent-scout', status: 'started', thread_id: expect.any(String) });

  const issue = { params: { path: { id: 'issue-harb-18' } } };
  await unwrap(api.PATCH('/issues/{id}', { ...issue, body: { assignee_id: 'agent-pilot' } }));
  await unwrap(api.POST('/issues/{id}/comments', { ...issue, body: { body: '@Quill please tell the ports' } }));
  // The assignment woke the first agent and the mention the second. A refused wake is still
  // listed, with the reason in its detail. The lengths must match too, so nobody else may have
  // been woken.
  expect(await client.fetchQuery(issueWakesQuery('issue-harb-18'))).toMatchObject([
    { agent_id: 'agent-pilot', status: 'started' },
    { agent_id: 'agent-quill', status: 'refused', detail: 'Quill has spent its budget of this month.' },
  ]);
});
