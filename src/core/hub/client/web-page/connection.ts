import { store } from '../connection';

export const subscribeConnection = (listener: () => void) => store.subscribe(listener);
