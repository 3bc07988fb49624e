/*
 * Draws the floating tab bar from the navigator's state and turns presses into navigation events.
 * `TabBar` itself depends on the theme, the insets, the keyboard and the route state, while the
 * counts are read one level lower, in small wrappers around `TabKey`. `KEYS` picks the wrapper for
 * a route, and the route's place in the list decides both the focused key and where the lens lies.
 * A press is emitted first and navigates only afterwards, so that listeners can stop it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useKeyboardUp } from '@/ui/components/pages/keyboard';
import { withAlpha } from '@/ui/theme/native-color';
import { RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { useChatBadge, useInboxBadge, useMailBadge, useNoticeBadge, useSessionsBadge } from './badges';
import { ISLAND, islandBottom } from './island';
import type { TabKeyProps, TabName } from './tab-key';
import { TabKey, tabOf } from './tab-key';

/**
 * Used above, below and at both sides, so the lens is 10 narrower than its key's share of the row
 * and about 52 high in an island of 62.
 */
const LENS_GAP = 5;

// Each key reads its own count, so that a new count draws one key again and not the whole bar.
const SessionsKey = (key: TabKeyProps) => <TabKey {...key} count={useSessionsBadge()} />;
const ChatKey = (key: TabKeyProps) => <TabKey {...key} count={useChatBadge()} />;
const MailKey = (key: TabKeyProps) => <TabKey {...key} count={useMailBadge()} />;
/**
 * Two counts share one badge: 2 from the inbox and 3 notices show as 5.
 */
const MoreKey = (key: TabKeyProps) => <TabKey {...key} count={useInboxBadge() + useNoticeBadge()} />;

/**
 * The record type demands an entry for each tab name. The components must stay outside `TabBar`,
 * since one made anew at each draw would be a new type to React and would be mounted again.
 * Calendar takes the plain key, whose count falls back to 0.
 */
const KEYS: Record<TabName, ComponentType<TabKeyProps>> = {
  index: SessionsKey,
  chat: ChatKey,
  mail: MailKey,
  calendar: TabKey,
  you: MoreKey,
};

/** An island that floats above the screen's bottom edge, with a lens behind the tab that is shown. */
export function TabBar({ state, navigation }: Pick<BottomTabBarProps, 'state' | 'navigation'>) {
  const { c, name: mode } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const keyboardUp = useKeyboardUp();
  // This stands below the hooks, as React needs the same hooks to run at each draw, whether the
  // keyboard is up or not.
  if (keyboardUp) return null;

  const dark = mode === 'dark';
  // The fade runs from this colour at alpha 0 to the same colour nearly opaque, so the screen's
  // content melts into its own ground behind the island.
  const ground = c['field-base'];
  const lift = islandBottom(bottom);
  const { routes, index } = state;

  // The area reaches from the window's edge to a little above the island. With no inset that is 12
  // + 62 + 12 = 86.
  return (
    <View style={[styles.area, { height: lift + ISLAND.height + ISLAND.lift }]}>
      <LinearGradient
        colors={[withAlpha(ground, 0), withAlpha(ground, dark ? 0.82 : 0.7)]}
        style={[styles.fade, { height: lift + 0.9 * ISLAND.height }]}
      />
      <View style={[styles.dock, { bottom: lift }]}>
        <View
          style={[
            styles.island,
            {
              backgroundColor: c['pane-solid'],
              borderColor: white(dark ? 0.14 : 0.75),
              boxShadow: `0 10px 24px ${withAlpha(dark ? '#000000' : c['color-text'], 0.22)}`,
            },
          ]}
        >
          <LinearGradient colors={[white(dark ? 0.1 : 0.65), white(0)]} style={styles.sheen} />
          <View
            style={[
              styles.lens,
              {
                left: share(index, routes.length),
                right: share(routes.length - 1 - index, routes.length),
                backgroundColor: c['color-accent-soft'],
                borderColor: white(dark ? 0.1 : 0.9),
              },
            ]}
          />
          <View role="tablist" style={styles.keys}>
            {routes.map(({ key, name, params }, at) => {
              const id = tabOf(name);
              // A route that is no tab gets no key. The lens still counts it among the routes, so
              // the two line up only while each route has a key.
              if (!id) return null;
              const Tab = KEYS[id];
              const focused = at === index;
              return (
                <Tab
                  key={key}
                  id={id}
                  focused={focused}
                  onPress={() => {
                    // Emitted for the tab that is already shown too, so its screen can react to a
                    // second press. The target is the route's key, not its name.
                    const press = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
                    if (!focused && !press.defaultPrevented) navigation.navigate(name, params);
                  }}
                  onLongPress={() => navigation.emit({ type: 'tabLongPress', target: key })}
                />
              );
            })}
          </View>
        </View>
      </View>
    </View>
  );
}

/**
 * The sheen, the borders and the lens edge are all white and differ only in alpha, which is lower
 * in the dark theme.
 */
const white = (alpha: number) => `rgba(255, 255, 255, ${alpha})`;
/**
 * Places the lens without measuring. With five routes and index 1, left is 20% and right is 60%,
 * which leaves the 20% under the second key. `as const` keeps the type a percentage and not any
 * string, as the style types ask.
 */
const share = (part: number, whole: number) => `${(100 * part) / whole}%` as const;

/**
 * With `box-none` the area and the dock take no touches themselves, so a press beside the island
 * reaches the screen below. The fade takes none at all.
 */
const styles = StyleSheet.create({
  area: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'none' },
  dock: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    paddingHorizontal: ISLAND.side,
    pointerEvents: 'box-none',
  },
  island: {
    width: '100%',
    maxWidth: ISLAND.maxWidth,
    height: ISLAND.height,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
  // This part has round corners of its own. If the island cut off its content instead, the last badge would lose a
  // corner.
  sheen: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: '50%',
    borderTopLeftRadius: ISLAND.height / 2,
    borderTopRightRadius: ISLAND.height / 2,
  },
  lens: {
    position: 'absolute',
    top: LENS_GAP,
    bottom: LENS_GAP,
    marginHorizontal: LENS_GAP,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
  keys: { flex: 1, flexDirection: 'row' },
});
