/*
 * Runs a whole hub in memory and posts over its HTTP interface while two other people listen on
 * sockets. Both sockets are connected before the first message goes out, since the lists hold just
 * what was sent while they listened.
 */
import { createHub } from '../create-hub';
import type { LiveSocket } from '../hub-records';

test('only those who may read a conversation hear of its messages', async () => {
  const hub = createHub();
  const heard = new Map<string, string[]>();
  for (const person of ['p-jonas', 'p-tom']) {
    const messages: string[] = [];
    heard.set(person, messages);
    const socket: LiveSocket = { send: (text) => void messages.push(text), close: () => {} };
    hub.connect(socket, hub.startSession(person).token);
  }
  const { token } = hub.startSession('p-mara');
  const say = async (channel: string) => {
    const headers = { Cookie: `orvane_session=${token}`, 'Content-Type': 'application/json' };
    const address = `http://hub/api/v1/channels/${channel}/messages`;
    const answer = await hub.fetch(new Request(address, { method: 'POST', headers, body: '{"body":"Hi"}' }));
    return (await answer.json()).id;
  };

  const secret = await say('c-alarms');
  const open = await say('c-general');
  // The sockets receive text, so the comparison depends on the order of the keys as well.
  // JSON.stringify drops an undefined project_id, which is why a message in c-general is expected
  // without that key.
  const told = (id: string, channel_id: string, project_id?: string) =>
    JSON.stringify({ type: 'message.created', project_id, data: { id, channel_id } });
  expect(heard.get('p-jonas')).toEqual([told(secret, 'c-alarms', 'harbour'), told(open, 'c-general')]);
  expect(heard.get('p-tom')).toEqual([told(open, 'c-general')]);
});
