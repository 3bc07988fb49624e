// The first thing that is drawn and the parent of every screen: what happens once when the app starts, what runs while
// somebody is signed in, and which screens are open to whom.
import { QueryClientProvider } from '@tanstack/react-query';
import { useFonts } from 'expo-font';
import { NavigationBar } from 'expo-navigation-bar';
import { router, Stack } from 'expo-router';
import * as SplashScreen from 'expo-splash-screen';
import { StatusBar } from 'expo-status-bar';
import * as SystemUI from 'expo-system-ui';
import type { ReactNode } from 'react';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { sendFarewells } from '@/core/hub/account/open-calls';
import { useConnection } from '@/core/hub/client/connection';
import { QueueDrain } from '@/core/hub/queue/queue-drain';
import { useVisit } from '@/core/hub/shown-place';
import { setSystemColours } from '@/platform/system-colours';
import { Boundary } from '@/ui/components/feedback/boundary';
import { ToastHost } from '@/ui/components/feedback/toast-host';
import { closeScreens, PushWatch } from '@/ui/components/keys/push-once';
import { TapShield } from '@/ui/components/keys/tap-shield';
import { KeyboardRoot } from '@/ui/components/pages/keyboard';
import { PicturePages } from '@/ui/files/picture-pages';
import { ColourSync } from '@/ui/theme/colour-sync';
import { useTheme } from '@/ui/theme/use-theme';

import { FailedScreen } from './failed-screen';
import { FONT_FILES } from './font-files';
import { LiveBridge, useLiveSocket } from './live/live-bridge';
import { LostLine } from './live/lost-line';
import { NoticeBridge } from './notifications/notice-bridge';
import { phonePresence } from './presence/phone-presence';
import { PresenceBridge } from './presence/presence-bridge';
import { ScreenReads } from './screen-reads';
import { MODAL_SCREENS, SIGNED_IN_SCREENS } from './screens';
import type { FirstReads } from './start';
import { queryClient, restoreAll } from './start';
import { TEST_BUILD } from './test-build';
import { TestRoute } from './test-route';
import { UpdateBridge } from './updater/update-bridge';

interface RootLayoutProps {
  firstReads: FirstReads;
  /** They run while somebody is signed in, and draw nothing. */
  children: ReactNode;
}

export function RootLayout({ firstReads, children }: RootLayoutProps) {
  const { c, name, choice } = useTheme();
  const ground = c['field-base'];
  const signedIn = useConnection().token !== null;
  const ready = useStart(firstReads);
  const visit = useVisit();
  useLiveSocket(queryClient);
  useSignInWatch(ready, signedIn);

  useEffect(() => {
    void SystemUI.setBackgroundColorAsync(ground);
  }, [ground]);
  useEffect(() => setSystemColours(choice.mode), [choice.mode]);

  if (!ready) return null;
  return (
    <GestureHandlerRootView style={styles.root} onTouchStart={() => phonePresence.touched()}>
      <KeyboardRoot>
        <QueryClientProvider client={queryClient}>
          <StatusBar style={name === 'dark' ? 'light' : 'dark'} />
          <NavigationBar style={name === 'dark' ? 'light' : 'dark'} />
          {signedIn && <SignedInBridges />}
          {signedIn && <Boundary>{children}</Boundary>}
          <Stack
            unstable_screenErrorBoundary={FailedScreen}
            screenOptions={{ headerShown: false, contentStyle: { backgroundColor: ground }, animation: 'none' }}
            // Each tab has its own. What the tab bar counts waits behind them.
            screenLayout={({ route, navigation, children }) =>
              route.name === '(tabs)' ? (
                children
              ) : (
                // The company can be changed in Work, which stays open and begins anew. All others close.
                <ScreenReads key={route.name === 'work' ? visit : undefined} navigation={navigation}>
                  {children}
                </ScreenReads>
              )
            }
          >
            <Stack.Protected guard={signedIn}>
              {SIGNED_IN_SCREENS.map((screen) => (
                <Stack.Screen key={screen} name={screen} />
              ))}
              {MODAL_SCREENS.map((screen) => (
                <Stack.Screen key={screen} name={screen} options={{ presentation: 'modal' }} />
              ))}
            </Stack.Protected>
            <Stack.Protected guard={!signedIn}>
              <Stack.Screen name="sign-in" />
            </Stack.Protected>
            <Stack.Protected guard={TEST_BUILD}>
              <Stack.Screen name="kit" />
            </Stack.Protected>
            <Stack.Screen name="signed-in" />
            <Stack.Screen name="approve" />
          </Stack>
          <LostLine />
          <PicturePages />
          <ToastHost />
          <TapShield />
          <PushWatch />
          {TEST_BUILD && <TestRoute />}
        </QueryClientProvider>
      </KeyboardRoot>
    </GestureHandlerRootView>
  );
}

/** What runs while somebody is signed in. None of these draws anything, and if one fails the others go on. */
const SignedInBridges = () =>
  [LiveBridge, PresenceBridge, NoticeBridge, UpdateBridge, QueueDrain, ColourSync].map((Bridge, place) => (
    <Boundary key={place}>
      <Bridge />
    </Boundary>
  ));

/**
 * True once everything that is kept on the phone has been read, and the fonts are there. Until then the splash screen
 * stays.
 */
function useStart(firstReads: RootLayoutProps['firstReads']): boolean {
  const [restored, setRestored] = useState(false);
  const [fontsLoaded, fontError] = useFonts(FONT_FILES);
  useEffect(() => void restoreAll(firstReads).then(() => setRestored(true)), [firstReads]);

  // If the fonts cannot be loaded, the app starts with the phone's own.
  const ready = restored && (fontsLoaded || fontError !== null);
  useEffect(() => {
    if (!ready) return;
    void SplashScreen.hideAsync();
    void sendFarewells();
  }, [ready]);
  return ready;
}

/**
 * Takes somebody who is no longer signed in to the sign-in screen, also from a screen that is open to all. When another
 * account or company is shown, the open screens close: what was typed there must not go out in another's name.
 */
function useSignInWatch(ready: boolean, signedIn: boolean) {
  const visit = useVisit();
  const wasSignedIn = useRef(false);
  useEffect(() => {
    if (!ready) return;
    if (!signedIn && wasSignedIn.current) router.replace('/sign-in');
    if (signedIn && wasSignedIn.current) closeScreens();
    wasSignedIn.current = signedIn;
  }, [ready, signedIn, visit]);
}

const styles = StyleSheet.create({
  root: { flex: 1 },
});
