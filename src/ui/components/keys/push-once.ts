import type { Href } from 'expo-router';
import { router, useNavigationContainerRef, usePathname } from 'expo-router';
import { CommonActions, StackActions } from 'expo-router/react-navigation';
import { useEffect } from 'react';

import { holdTaps } from './tap-shield';

/** A screen may take this long to open, and until then the key that opens it can be pressed again. */
const SAME_PUSH_MS = 1000;

let shown = '';

export const shownPath = () => shown;

/** How the screen in front was opened. It is forgotten with the next one. */
let last: { place: string; at: number; arrived: boolean } | undefined;

export const openedBy = () => last?.place;
export const noteOpening = (place: string) => void (last = { place, at: Date.now(), arrived: false });

/** Opens a screen above the one that is there. A push that comes twice counts once. */
export function pushOnce(href: Href) {
  const place = JSON.stringify(href);
  if (last?.place === place && Date.now() - last.at < SAME_PUSH_MS) return;
  noteOpening(place);
  holdTaps();
  push(href);
}

let navigation: ReturnType<typeof useNavigationContainerRef> | undefined;

const openStack = () => navigation?.current?.getRootState()?.routes[0]?.state;

/** The routes of the open screens, with the one in front last. */
export const openScreens = () => openStack()?.routes.map(({ name }) => name) ?? [];

/** A screen that is named by its route opens at once. An address would first be compared with all routes of the app. */
function push(href: Href) {
  if (typeof href === 'object') {
    const route = href.pathname.slice(1);
    const screen = openStack()?.routeNames?.find((name) => name === route || name === `${route}/index`);
    if (screen) return navigation?.current?.dispatch(StackActions.push(screen, href.params));
  }
  router.push(href);
}

/** The company can be changed in these. They stay, so that Back leads on as before. */
const STAYING = ['(tabs)', 'work'];
const stays = ({ name }: { name: string }) => STAYING.includes(name);

/** Closes all other screens, with their sheets. When one of those is in front, the tabs begin anew. */
export function closeScreens() {
  const screens = openStack();
  if (!screens) return;
  // A link opens the tabs anew above what was open.
  const all: { name: string }[] = screens.routes;
  const open = all.slice(all.findLastIndex(({ name }) => name === '(tabs)'));
  const front = open.at(-1)!;
  // Without their key the tabs under Work are drawn anew, and only the one to which Back leads.
  const staying = open.filter(stays).map((screen) => (screen === front ? screen : { ...screen, key: undefined }));
  const routes = stays(front) ? staying : [{ name: '(tabs)' }];
  const left = { ...screens, index: routes.length - 1, routes };
  navigation?.current?.dispatch({ ...CommonActions.reset(left), target: screens.key });
}

/** Draws nothing. It notices which screen is in front. One that the person has left may be opened again at once. */
export function PushWatch() {
  const container = useNavigationContainerRef();
  useEffect(() => void (navigation = container), [container]);

  const path = usePathname();
  useEffect(() => {
    // What starts the app can open a screen before the first one is noticed.
    if (shown) last = last && !last.arrived ? { ...last, arrived: true } : undefined;
    shown = path;
  }, [path]);
  return null;
}
