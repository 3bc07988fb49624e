// What happens in conversations while a page looks on.
import { tellMessage } from '../local-hub/areas/channels';
import type { MemberVisit } from '../local-hub/calls';
import type { HubMessage } from '../local-hub/sample/channels';
import { TIDEWATER } from '../local-hub/sample/people';
import type { ServedHub } from './phone';
import { placeOf } from './phone';

const plainMessage = (id: string, channel_id: string, author: string, body: string, at: number): HubMessage => ({
  id,
  channel_id,
  author_id: `${TIDEWATER}-${author}`,
  body,
  created_at: new Date(at).toISOString(),
  deleted: false,
  mention_ids: [],
  file_ids: [],
  refs: [],
});

/** Jonas writes a message, and everyone hears of it. */
export function say(served: ServedHub, channel: string, id: string, body: string) {
  const message = plainMessage(id, channel, 'jonas', body, Date.now());
  placeOf(served).company.messages.push(message);
  tellMessage({ ...placeOf(served), userId: message.author_id } as MemberVisit, 'created', message);
}

const LINES = [
  'Agreed.',
  'The gauge at **Cork** reads 3.41 m, and `rise` stays under its threshold.',
  'Two things before Friday:\n\n- new seals for bench 3\n- the [tide table](https://tides.example) for the auditor',
  'I looked at last night’s readings once more. They arrive in time, but wait for the batch, and so the alarm is late.',
];

/** Gives an empty conversation a long past that is read: "old-0" is its first message. */
export function fillConversation(served: ServedHub, channel: string, count: number) {
  const start = Date.now() - (count + 1) * 120_000;
  for (let n = 0; n < count; n++) {
    const author = ['jonas', 'ines', 'ines', 'yuki', 'mara'][n % 5]!;
    placeOf(served).company.messages.push(
      plainMessage(`old-${n}`, channel, author, LINES[n % LINES.length]!, start + n * 120_000),
    );
  }
}
