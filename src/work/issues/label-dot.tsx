import { View } from 'react-native';

import type { Label } from '@/data/issues/records';

/** In the order of the project's labels, not that in which they were chosen. */
export const chosenLabels = (labels: Label[] | undefined, ids: readonly string[]) =>
  labels?.filter(({ id }) => ids.includes(id)) ?? [];

export const LabelDot = ({ label, size = 9 }: { label: Label; size?: number }) => (
  <View style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: label.color }} />
);
