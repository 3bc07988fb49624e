import { requireOptionalNativeModule } from 'expo';

/** The app's own native module. */
interface OrvaneNetwork {
  addListener(event: 'change', listener: (state: { online: boolean }) => void): { remove(): void };
}

const network = requireOptionalNativeModule<OrvaneNetwork>('OrvaneNetwork');

/** Tells when the phone loses its network, and when it has one again. */
export function subscribeOnline(listener: (online: boolean) => void) {
  const subscription = network?.addListener('change', ({ online }) => listener(online));
  return () => subscription?.remove();
}
