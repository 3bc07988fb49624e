import { render, screen } from '@testing-library/react-native';

import type { Channel } from '@/data/chat/records';

import { ChannelMark } from './channel-mark';

test.each([
  ['dm', ['me', 'ada'], 'AM'],
  ['dm', ['me', 'ada', 'ben'], null],
  ['group', ['me', 'ada'], null],
  ['open', undefined, null],
] as const)('the mark of a conversation of kind %s with %j shows the initials %s', (kind, ids, initials) => {
  const channel = { kind, member_ids: ids } as unknown as Channel;
  render(<ChannelMark channel={channel} title="Ada Moor" viewerId="me" />);
  expect(screen.queryByText(/./)?.props.children ?? null).toBe(initials);
});
