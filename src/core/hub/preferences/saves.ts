// Saves of preferences that are on their way. The cache has what the hub has, and who reads it lays these over it.
import { useMutationState } from '@tanstack/react-query';

import type { Preferences } from './records';

/**
 * New values. A change inside a list is a function of what the hub has: another client may have changed the list, and
 * the hub takes only whole ones.
 */
export type PreferenceChange = Partial<Preferences> | ((kept: Partial<Preferences>) => Partial<Preferences>);

export const PREFERENCE_SAVE = ['save-preferences'];

export const changedValues = (change: PreferenceChange, kept: Partial<Preferences>) =>
  typeof change === 'function' ? change(kept) : change;

export const useWithSaves = <Kept extends Partial<Preferences>>(kept: Kept): Kept =>
  useMutationState({
    filters: { mutationKey: PREFERENCE_SAVE, status: 'pending' },
    select: ({ state }) => state.variables as PreferenceChange,
  }).reduce<Kept>((all, change) => ({ ...all, ...changedValues(change, all) }), kept);
