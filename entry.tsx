// The app begins here. A phone needs a third of a second for the router, so the hub is asked before it is there.
import '@expo/metro-runtime';

import { registerRootComponent } from 'expo';
import { App } from 'expo-router/build/qualified-entry';
import { lazy, Suspense } from 'react';

import { firstReads } from '@/sessions/home/first-reads';
import { begin } from '@/shell/start';

const asked = begin(firstReads);

/** Its modules are evaluated when it is first named. */
const Router = lazy(async () => {
  await asked;
  return { default: App };
});

registerRootComponent(() => (
  <Suspense>
    <Router />
  </Suspense>
));
