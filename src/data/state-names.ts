// The states of sessions, issues and pull requests in words.
import { LINKED_STATE_WORDS } from '@/core/session/session-state';

import { STATE_LABELS } from './issues/words';

const NAMES = new Map([
  ...Object.entries(LINKED_STATE_WORDS),
  ...Object.entries(STATE_LABELS),
  ['open', 'Open'],
  ['merged', 'Merged'],
  ['closed', 'Closed'],
]);

/** A state that the app does not know keeps the hub's word. */
export const stateName = (state = '') => NAMES.get(state) ?? state;
