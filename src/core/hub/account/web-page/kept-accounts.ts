import { store } from '../kept-accounts';

export const subscribeAccounts = (listener: () => void) => store.subscribe(listener);
