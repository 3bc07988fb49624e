import { Tabs } from 'expo-router/js-tabs';

import { useTimesLeft } from '@/core/hub/shown-place';
import { FailedScreen } from '@/shell/failed-screen';
import { ScreenReads } from '@/shell/screen-reads';
import { useTheme } from '@/ui/theme/use-theme';

import { TabBar } from './tab-bar';
import { TAB_ORDER } from './tab-key';

/** The five main places of the app. Back walks through those that were visited. */
export function TabsLayout() {
  const { c } = useTheme();
  const timesLeft = useTimesLeft();
  const sceneStyle = { backgroundColor: c['field-base'] };
  return (
    <Tabs
      unstable_screenErrorBoundary={FailedScreen}
      backBehavior="history"
      screenOptions={{ headerShown: false, sceneStyle, animation: 'none' }}
      // The last tab is where one changes the account.
      screenLayout={({ route, navigation, children }) => (
        <ScreenReads key={route.name === 'you' ? undefined : timesLeft} navigation={navigation}>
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
