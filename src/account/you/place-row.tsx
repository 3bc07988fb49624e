import type { Href } from 'expo-router';

import { go } from '@/shell/go';
import type { ListRowProps } from '@/ui/components/lists/list-row';
import { ListRow } from '@/ui/components/lists/list-row';

/** The way to another screen. Without a test id of its own it has that of its place, such as "open-vault". */
export const PlaceRow = ({ to, ...row }: Omit<ListRowProps, 'onPress' | 'chevron'> & { to: Href }) => (
  <ListRow testID={`open-${to.toString().slice(1)}`} {...row} chevron onPress={() => go.to(to)} />
);
