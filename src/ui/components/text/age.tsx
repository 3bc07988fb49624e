import type { StyleProp, TextStyle } from 'react-native';

import { shortAgo } from '@/core/hub/time-words';
import { useMinute } from '@/ui/hooks/use-now';

import { Caption } from './txt';

/** How long ago something was. The words change as time goes on. */
export const Age = ({ at, style }: { at: string; style?: StyleProp<TextStyle> }) => (
  <Caption style={style}>{shortAgo(at, useMinute())}</Caption>
);
