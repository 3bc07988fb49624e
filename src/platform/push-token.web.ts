// The browser build gets no pushes.
import type { PushToken } from './push-token';

export const mayNotify = async () => false;
export const readPushToken = (): Promise<PushToken> => Promise.reject(new Error('A browser has no push token.'));
export const onPushToken = (_listener: (token: PushToken) => void) => () => {};
