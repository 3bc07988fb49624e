// Whether the app is what the person sees. In a browser `AppState` follows the page's visibility.
import { AppState } from 'react-native';

export const appInFront = () => AppState.currentState !== 'background' && AppState.currentState !== 'inactive';

export function subscribeAppInFront(listener: (inFront: boolean) => void) {
  const subscription = AppState.addEventListener('change', (state) => listener(state === 'active'));
  return () => subscription.remove();
}

const A_MOMENT_MS = 10_000;

/** Tells when the app is back, and whether after so long that its sockets may be dead and still say that they are open. */
export function subscribeReturn(back: (afterLong: boolean) => void) {
  let leftAt: number | undefined;
  return subscribeAppInFront((inFront) => {
    const away = leftAt === undefined ? 0 : Date.now() - leftAt;
    leftAt = inFront ? undefined : (leftAt ?? Date.now());
    if (inFront) back(away > A_MOMENT_MS);
  });
}
