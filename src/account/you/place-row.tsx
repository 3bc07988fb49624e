import type { Href } from 'expo-router';

import { go } from '@/shell/go';
import type { ListRowProps } from '@/ui/components/list-row';
import { ListRow } from '@/ui/components/list-row';

export const PlaceRow = ({ to, ...row }: Omit<ListRowProps, 'onPress' | 'chevron'> & { to: Href }) => (
  <ListRow {...row} chevron onPress={() => go.to(to)} />
);
