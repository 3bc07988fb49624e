import type { TurboModule } from 'react-native';
import { TurboModuleRegistry } from 'react-native';

interface Networking extends TurboModule {
  clearCookies(done: (cleared: boolean) => void): void;
}

/** Removes every cookie that the phone keeps for the app. */
export const clearCookieJar = () =>
  new Promise<void>((resolve) => {
    TurboModuleRegistry.getEnforcing<Networking>('Networking').clearCookies(() => resolve());
  });
