// The address under which this phone gets pushes.
import * as Notifications from 'expo-notifications';

export interface PushToken {
  type: string;
  data: unknown;
}

export const mayNotify = async () => (await Notifications.getPermissionsAsync()).granted;

/** Reading the token calls the listeners below as well. */
export const readPushToken = (): Promise<PushToken> => Notifications.getDevicePushTokenAsync();

export function onPushToken(listener: (token: PushToken) => void) {
  const subscription = Notifications.addPushTokenListener(listener);
  return () => subscription.remove();
}
