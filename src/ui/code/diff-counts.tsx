import { StyleSheet, View } from 'react-native';

import { Txt } from '@/ui/components/text/txt';

export interface DiffCountsProps {
  added: number;
  removed: number;
  size?: 'small' | 'caption';
}

export function DiffCounts({ added, removed, size = 'small' }: DiffCountsProps) {
  const variant = size === 'small' ? 'smallStrong' : 'caption';
  return (
    <View accessible role="img" accessibilityLabel={`${added} added, ${removed} removed`} style={styles.counts}>
      {(added > 0 || removed === 0) && <Txt variant={variant} tone="success" style={styles.figure}>{`+${added}`}</Txt>}
      {removed > 0 && <Txt variant={variant} tone="danger" style={styles.figure}>{`−${removed}`}</Txt>}
    </View>
  );
}

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', gap: 6 },
  figure: { fontVariant: ['tabular-nums'] },
});
