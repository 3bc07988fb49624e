// What a row may ask of the conversation list around it. Outside such a list these do nothing.
import { createContext, use, useEffect } from 'react';

export interface RowKeeper {
  /** Keeps the row on the screen, until the function that it gives is called. */
  keep(key: string): () => void;
  /** To call before a row opens. Otherwise a list that follows its end would push the top of the row off the screen. */
  stayInPlace(): void;
  /** To call before a row closes. A list that is at its end then follows it again. */
  followAgain(): void;
}

export const RowKeeperContext = createContext<RowKeeper>({
  keep: () => () => {},
  stayInPlace: () => {},
  followAgain: () => {},
});
export const RowKeyContext = createContext('');

export const useRowKeeper = () => use(RowKeeperContext);

/**
 * Keeps a row that is open or half written from being taken off the screen. Otherwise its state ends when it is
 * scrolled away.
 */
export function useKeepRow(keep: boolean) {
  const keeper = useRowKeeper();
  const key = use(RowKeyContext);
  useEffect(() => (keep ? keeper.keep(key) : undefined), [keep, keeper, key]);
}
