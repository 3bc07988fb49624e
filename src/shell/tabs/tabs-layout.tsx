/*
 * Sets up the tab navigator: the screens come from `TAB_ORDER`, which also fixes their order, and
 * `TabBar` replaces the built-in bar.
 */
import { Tabs } from 'expo-router/js-tabs';

import { useVisit } from '@/core/hub/shown-place';
import { FailedScreen } from '@/shell/failed-screen';
import { ScreenReads } from '@/shell/screen-reads';
import { useTheme } from '@/ui/theme/use-theme';

import { TabBar } from './tab-bar';
import { TAB_ORDER } from './tab-key';

/** The five main places of the app. Back walks through those that were visited. */
export function TabsLayout() {
  const { c } = useTheme();
  // Serves as the key of `ScreenReads`, so a new value mounts each screen's content afresh and its
  // local state is lost.
  const visit = useVisit();
  const sceneStyle = { backgroundColor: c['field-base'] };
  return (
    <Tabs
      unstable_screenErrorBoundary={FailedScreen}
      backBehavior="history"
      screenOptions={{ headerShown: false, sceneStyle, animation: 'none' }}
      screenLayout={({ navigation, children }) => (
        <ScreenReads key={visit} navigation={navigation}>
          {children}
        </ScreenReads>
      )}
      tabBar={(bar) => <TabBar {...bar} />}
    >
      {TAB_ORDER.map((name) => (
        <Tabs.Screen key={name} name={name} />
      ))}
    </Tabs>
  );
}
