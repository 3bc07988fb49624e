// What a row may ask of the conversation list around it. Outside such a list these do nothing.
import { createContext, use, useEffect } from 'react';

export interface RowKeeper {
  /** Gives the function that lets the row go again. */
  keep(key: string): () => void;
  stayInPlace(): void;
}

export const RowKeeperContext = createContext<RowKeeper>({ keep: () => () => {}, stayInPlace: () => {} });
export const RowKeyContext = createContext('');

/** A row's state ends when it leaves the screen. One that is open or half-written says so here, and stays. */
export function useKeepRow(keep: boolean) {
  const keeper = use(RowKeeperContext);
  const key = use(RowKeyContext);
  useEffect(() => (keep ? keeper.keep(key) : undefined), [keep, keeper, key]);
}

/** Call what it gives before a row opens: a list that follows its end would push the row's top off the screen. */
export const useStayInPlace = () => use(RowKeeperContext).stayInPlace;
