import { store } from '../notify-choices';

export const subscribeNotify = (listener: () => void) => store.subscribe(listener);
