// What a row may ask of the conversation list around it. Outside such a list these do nothing.
import { createContext, use, useEffect } from 'react';
import { Dimensions } from 'react-native';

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

/** How wide a letter of a text is, on the whole. */
const LETTER = 7;
/** A word that does not fit goes to the next line whole. */
const WORD = 5;

/**
 * How many lines a text takes on this phone beside the margins that are given, for the `looks` of its row. Where a few
 * letters decide about one more, a mark says so: with the others such a row would spoil their common height.
 */
export function roughLines(text: string, margins: number) {
  const { width, fontScale } = Dimensions.get('window');
  const room = (width - margins) / (LETTER * fontScale);
  let lines = 0;
  let close = false;
  for (const { length } of text.split('\n')) {
    const last = length % room;
    lines += Math.floor(length / room) + 1;
    close ||= last > room - WORD || (length > room && last < WORD);
  }
  return close ? `${lines}?` : `${lines}`;
}
