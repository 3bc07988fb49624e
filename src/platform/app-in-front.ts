// Whether the app is what the person sees. In a browser `AppState` follows the page's visibility.
import { AppState } from 'react-native';

export const appInFront = () => AppState.currentState !== 'background' && AppState.currentState !== 'inactive';

export function subscribeAppInFront(listener: (inFront: boolean) => void) {
  const subscription = AppState.addEventListener('change', (state) => listener(state === 'active'));
  return () => subscription.remove();
}

const A_MOMENT_MS = 10_000;

/** Tells when the app is back after so long that its sockets may be dead, and still say that they are open. */
export function subscribeLongReturn(back: () => void) {
  let leftAt: number | undefined;
  return subscribeAppInFront((inFront) => {
    const away = inFront && leftAt !== undefined && Date.now() - leftAt > A_MOMENT_MS;
    leftAt = inFront ? undefined : (leftAt ?? Date.now());
    if (away) back();
  });
}
