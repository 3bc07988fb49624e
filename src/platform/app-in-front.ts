// Whether the app is what the person sees. In a browser `AppState` follows the page's visibility.
import { AppState } from 'react-native';

export const appInFront = () => AppState.currentState !== 'background' && AppState.currentState !== 'inactive';

export function subscribeAppInFront(listener: (inFront: boolean) => void) {
  const subscription = AppState.addEventListener('change', (state) => listener(state === 'active'));
  return () => subscription.remove();
}
