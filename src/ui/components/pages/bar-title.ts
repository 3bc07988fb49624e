// A screen with a large title has none in its bar. When the large title has scrolled away, the bar shows it.
import { createContext, use, useEffect } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import type { StoreApi } from 'zustand';
import { createStore, useStore } from 'zustand';

interface LargeTitlePlace {
  title?: string;
  /** How far down its page the title ends. */
  end: number;
  gone: boolean;
}

export const createTitlePlace = () => createStore<LargeTitlePlace>(() => ({ end: Infinity, gone: false }));

/** The place of the large title on the screen around. */
export const TitlePlaceContext = createContext<StoreApi<LargeTitlePlace>>(createTitlePlace());

/** For the bar: the title, once it has scrolled away. */
export const useGoneTitle = () => useStore(use(TitlePlaceContext), ({ title, gone }) => (gone ? title : undefined));

/** For the large title: gives the function for its `onLayout`. */
export function useTitlePlace(title: string) {
  const place = use(TitlePlaceContext);
  useEffect(() => place.setState({ title }), [place, title]);
  return ({ nativeEvent: { layout } }: LayoutChangeEvent) => place.setState({ end: layout.y + layout.height });
}

/** For the page: gives the function that is told how far it has scrolled. */
export function useTitleScroll() {
  const place = use(TitlePlaceContext);
  return (offset: number) => {
    const { end, gone } = place.getState();
    if (offset >= end !== gone) place.setState({ gone: !gone });
  };
}
