// What a row may ask of the conversation list around it. Outside such a list these do nothing.
import { createContext, use, useEffect } from 'react';

export interface RowKeeper {
  /** Keeps the row on the screen, until the function that it gives is called. */
  keep(key: string): () => void;
  stayInPlace(): void;
}

export const RowKeeperContext = createContext<RowKeeper>({ keep: () => () => {}, stayInPlace: () => {} });
export const RowKeyContext = createContext('');

/**
 * Keeps a row that is open or half written from being taken off the screen. Otherwise its state ends when it is
 * scrolled away.
 */
export function useKeepRow(keep: boolean) {
  const keeper = use(RowKeeperContext);
  const key = use(RowKeyContext);
  useEffect(() => (keep ? keeper.keep(key) : undefined), [keep, keeper, key]);
}

/**
 * Gives a function to call before a row opens. Without it, a list that follows its end would push the top of the row
 * off the screen.
 */
export const useStayInPlace = () => use(RowKeeperContext).stayInPlace;
