import { StyleSheet, View } from 'react-native';

import type { MessageCard } from '@/data/chat/records';
import { tokenTone } from '@/data/chat/token-parts';
import { Icon } from '@/ui/components/marks/icon';
import { RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const ICONS = { session: 'agent', issue: 'issues', pull: 'pullRequest', event: 'calendarDays' } as const;

/** A card's kind, in the colours that its name has in a text. */
export function CardTile({ card: { kind, access } }: { card: MessageCard }) {
  const { c } = useTheme();
  const { ink, wash } = access ? tokenTone(c, 'ref', kind) : { ink: c['color-faint'], wash: c['color-fill'] };
  return (
    <View style={[styles.tile, { backgroundColor: wash }]}>
      <Icon name={access ? ICONS[kind] : 'lock'} color={ink} />
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center', width: 32, height: 32, borderRadius: RADIUS.md },
});
