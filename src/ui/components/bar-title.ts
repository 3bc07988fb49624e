// The bar above a large title has none of its own. It takes that one over once it has scrolled away.
import { createContext, use, useEffect } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import type { StoreApi } from 'zustand';
import { createStore, useStore } from 'zustand';

interface LargeTitlePlace {
  title?: string;
  /** Where it ends on its page. */
  end: number;
  gone: boolean;
}

export const createTitlePlace = () => createStore<LargeTitlePlace>(() => ({ end: Infinity, gone: false }));

/** That of the screen around. */
export const TitlePlaceContext = createContext<StoreApi<LargeTitlePlace>>(createTitlePlace());

/** For the bar. */
export const useGoneTitle = () => useStore(use(TitlePlaceContext), ({ title, gone }) => (gone ? title : undefined));

/** For the large title, which gives its layout. */
export function useTitlePlace(title: string) {
  const place = use(TitlePlaceContext);
  useEffect(() => place.setState({ title }), [place, title]);
  return ({ nativeEvent: { layout } }: LayoutChangeEvent) => place.setState({ end: layout.y + layout.height });
}

/** For the page, which tells how far it has scrolled. */
export function useTitleScroll() {
  const place = use(TitlePlaceContext);
  return (offset: number) => {
    const { end, gone } = place.getState();
    if (offset >= end !== gone) place.setState({ gone: !gone });
  };
}
