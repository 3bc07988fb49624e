import { testMember } from '@/chat/test-message';
import type { Channel } from '@/data/chat/records';

import { startPlan, startPlanLabel } from './start-plan';

const channel = (id: string, kind: Channel['kind'], others: string, name?: string): Channel => ({
  id,
  kind,
  name,
  member_ids: ['me', ...others],
  created_at: '',
  unread: 0,
});
const channels = [
  channel('alone', 'group', ''),
  channel('dm', 'dm', 'a'),
  channel('trio', 'group', 'ab'),
  channel('crew', 'group', 'ac', 'Crew'),
];

test.each([
  ['', '', { action: 'dm' }, 'Pick someone'],
  ['a', '', { action: 'open', channelId: 'dm' }, 'Open the conversation'],
  ['a', 'Left over', { action: 'open', channelId: 'dm' }, 'Open the conversation'],
  ['b', '', { action: 'dm' }, 'Message B'],
  ['ba', ' ', { action: 'open', channelId: 'trio' }, 'Open the conversation'],
  ['ab', ' Quay ', { action: 'group', name: 'Quay' }, 'Start a group of 3'],
  ['ac', '', { action: 'group' }, 'Start a group of 3'],
])('with %j picked and the name %j', (picked, name, expected, label) => {
  const plan = startPlan([...picked], name, channels, 'me');
  expect(plan).toEqual(expected);
  expect(
    startPlanLabel(
      plan,
      [...picked].map((id) => testMember(id, id.toUpperCase())),
    ),
  ).toBe(label);
});
