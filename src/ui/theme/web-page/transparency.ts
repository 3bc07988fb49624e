/*
 * Re-renders a component when reduced transparency turns on or off.
 */
import { useStore } from 'zustand';

import { isReduced, store } from '../transparency';

export const useReduceTransparency = () => useStore(store, isReduced);
