/*
 * Tells listeners outside React of changes to the updater's state.
 */
import { store } from '../updater';

export const subscribeUpdate = (listener: () => void) => store.subscribe(listener);
