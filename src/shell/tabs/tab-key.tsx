import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { CountPill } from '@/ui/components/marks/count-pill';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Txt } from '@/ui/components/text/txt';
import { BAR_GROWTH, FONT } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export const TAB_ORDER = ['index', 'chat', 'mail', 'calendar', 'you'] as const;
export type TabName = (typeof TAB_ORDER)[number];

export const tabOf = (route: string) => TAB_ORDER.find((tab) => tab === route);

const TABS: Record<TabName, { label: string; icon: IconName }> = {
  index: { label: 'Sessions', icon: 'agent' },
  chat: { label: 'Chat', icon: 'chat' },
  mail: { label: 'Mail', icon: 'mail' },
  calendar: { label: 'Calendar', icon: 'calendarDays' },
  you: { label: 'More', icon: 'menu' },
};

export interface TabKeyProps {
  id: TabName;
  focused: boolean;
  /** How many things wait behind the tab. */
  count?: number;
  onPress: () => void;
  onLongPress: () => void;
}

export function TabKey({ id, focused, count = 0, onPress, onLongPress }: TabKeyProps) {
  const { c } = useTheme();
  const { label, icon } = TABS[id];
  const color = focused ? c['color-accent-ink'] : c['color-muted'];
  return (
    <Press
      testID={`tab-${id}`}
      accessibilityRole="tab"
      accessibilityLabel={count > 0 ? `${label}, ${count}` : label}
      aria-selected={focused}
      scale={0.9}
      onPress={onPress}
      onLongPress={onLongPress}
      // A screen reader would offer it with each tab, and nobody would notice what it does.
      accessibilityActions={[]}
      style={styles.key}
    >
      <View style={styles.icon}>
        <Icon name={icon} size={21} strokeWidth={focused ? 2.15 : 1.8} color={color} />
        <View style={styles.badge}>
          <CountPill count={count} tone={id === 'index' ? 'warning' : 'accent'} />
        </View>
      </View>
      <Txt
        variant="caption"
        numberOfLines={1}
        adjustsFontSizeToFit
        maxFontSizeMultiplier={BAR_GROWTH}
        style={[styles.label, { color, fontFamily: focused ? FONT.semibold : FONT.medium }]}
      >
        {label}
      </Txt>
    </Press>
  );
}

const styles = StyleSheet.create({
  key: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // This is a row, as in a column Android makes the badge no wider than the icon, and two digits would break.
  icon: { flexDirection: 'row', alignItems: 'center', height: 26 },
  // With more digits the badge grows away from the icon.
  badge: { position: 'absolute', top: -6, left: 14, flexDirection: 'row', width: 40 },
  label: { fontSize: 10.5, letterSpacing: 0.1 },
});
