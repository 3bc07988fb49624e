import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { CardCell } from '@/ui/components/lists/card-cell';
import { Icon } from '@/ui/components/marks/icon';
import { Txt } from '@/ui/components/text/txt';
import { tinted } from '@/ui/theme/native-color';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { SessionCell } from './session-cells';
import type { SessionItemProps } from './session-item';
import { SessionItem, Wash } from './session-item';

type SessionInCardProps = SessionItemProps & Omit<SessionCell, 'kind' | 'key'>;

/** Every answer of the hub makes new items. `memo` draws only the rows again whose session has changed. */
export const SessionInCard = memo(function SessionInCard({ first, last, needing, ...session }: SessionInCardProps) {
  return (
    <CardCell first={first} last={last}>
      {/* Between two rows the light shows beside the line. */}
      {needing > 0 && (first ? <NeedsYou count={needing} /> : <Wash />)}
      <SessionItem {...session} />
    </CardCell>
  );
});

function NeedsYou({ count }: { count: number }) {
  const { c } = useTheme();
  return (
    <View testID="needs-you" style={styles.header}>
      <View style={[styles.tile, { backgroundColor: tinted(c['color-warning'], 0.14) }]}>
        <Icon name="alert" size={15} color={c['color-warning']} />
      </View>
      <Txt variant="caps" tone="warning" accessibilityRole="header">
        {`Needs you  ${count}`}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, padding: SPACE.md },
  tile: { alignItems: 'center', justifyContent: 'center', width: 26, height: 26, borderRadius: RADIUS.md },
});
