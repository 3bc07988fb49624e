// What has been written on this phone and not sent, by the key of its box or form. Each person has a drawer of their own
// for each company, and a file that outlives the app: nobody sees another's words, and each finds their own again.
import type { StoreApi } from 'zustand';
import { createStore, useStore } from 'zustand';

import { shownPlace, subscribeShownPlace } from '@/core/hub/shown-place';
import { quietly } from '@/lib/quietly';
import { appInFront, subscribeAppInFront } from '@/platform/app-in-front';
import { readDocument, setDocumentAside, writeDocument } from '@/platform/documents';
import { report } from '@/platform/report';

import { isDraft, joinDrafts } from './draft';
import type { Words } from './draft-file';
import { wordsFromText, wordsToText } from './draft-file';

/**
 * The words of one person. Whoever begins something that takes a while keeps the drawer that they began with, as
 * another person may be shown by the end.
 */
export interface Drawer {
  content: StoreApi<DrawerContent>;
}

interface DrawerContent {
  words: Words;
  /** The keys of what is on its way to the hub. */
  sending: readonly string[];
}

const WRITE_AFTER_MS = 1000;
const fileOf = (owner: string) => `orvane-drafts-${owner}.json`;

const newDrawer = (words: Words = new Map()): Drawer => ({ content: createStore(() => ({ words, sending: [] })) });

const drawers = new Map<string, Drawer>();
/** While nobody knows who is shown, what they write lies in a drawer without a name. */
const shown = createStore<{ drawer: Drawer; owner?: string }>(() => ({ drawer: newDrawer() }));

export const ownDrawer = () => shown.getState().drawer;

/** What was kept at the key. Each key belongs to one kind of value. */
export const wordsAt = <Value extends object>(key: string, { content }: Drawer = ownDrawer()) =>
  content.getState().words.get(key) as Value | undefined;

/** Without a value the key is taken out. What was written last stands last. */
export function keepWords(key: string, value: object | undefined, { content }: Drawer = ownDrawer()) {
  const words = new Map(content.getState().words);
  if (!value && !words.has(key)) return;
  words.delete(key);
  if (value) words.set(key, value);
  content.setState({ words });
}

/** Until `send` has ended, the key counts as on its way. */
export async function whileSending<Answer>(key: string, drawer: Drawer, send: () => Promise<Answer>) {
  const change = (to: (keys: readonly string[]) => readonly string[]) =>
    drawer.content.setState(({ sending }) => ({ sending: to(sending) }));
  change((keys) => [...keys, key]);
  try {
    return await send();
  } finally {
    change((keys) => keys.filter((other) => other !== key));
  }
}

export const useDrawer = <Fact>(factOf: (content: DrawerContent) => Fact) =>
  useStore(
    useStore(shown, ({ drawer }) => drawer.content),
    factOf,
  );

/** Calls `act` as soon as the words of whoever is shown have been read, unless somebody else is shown before. */
export function withOwnWords(act: () => void) {
  if (shown.getState().owner !== undefined) return act();
  const stop = shown.subscribe(({ owner }) => {
    stop();
    if (owner !== undefined) act();
  });
}

function showDrawer() {
  const place = shownPlace();
  if (!place) return shown.setState({ drawer: newDrawer() }, true);
  const owner = `${place.person}-${place.company}`;
  const own = drawers.get(owner) ?? openDrawer(owner);
  if (shown.getState().owner === undefined) moveInto(own, ownDrawer());
  shown.setState({ drawer: own, owner }, true);
}

/**
 * Takes over what was written before the hub had named the person. A send that began meanwhile goes on in the right
 * drawer.
 */
function moveInto({ content }: Drawer, nameless: Drawer) {
  const { words, sending } = nameless.content.getState();
  const own = new Map(content.getState().words);
  for (const [key, value] of words) {
    const older = own.get(key);
    // Of two forms, the next one finds the older.
    if (older && !isDraft(older)) own.set(`${key} 2`, older);
    own.set(key, older && isDraft(older) && isDraft(value) ? joinDrafts(older, value) : value);
  }
  content.setState({ words: own, sending: [...content.getState().sending, ...sending] });
  nameless.content = content;
}

function openDrawer(owner: string): Drawer {
  const drawer = newDrawer(read(owner));
  drawers.set(owner, drawer);
  keepInFile(owner, drawer);
  return drawer;
}

function read(owner: string): Words {
  try {
    return wordsFromText(readDocument(fileOf(owner)) ?? '[]');
  } catch (error) {
    report(error, 'read the drafts');
    void quietly('set unreadable drafts aside', () => setDocumentAside(fileOf(owner)));
    return new Map();
  }
}

/** What is on its way out of the drawer. */
const leavingIn = ({ words, sending }: DrawerContent) =>
  [
    ...sending,
    ...[...words].map(([key, value]) => isDraft(value) && value.leaving && key + value.leaving.length),
  ].join();

/**
 * Writing a file makes the app wait, so it is done once a second at most, and at once when the app is put away or something
 * is sent or has arrived: whenever the app ends, its words must come back if the message has not come through, and only
 * then.
 */
function keepInFile(owner: string, { content }: Drawer) {
  let { words: written } = content.getState();
  let left = leavingIn(content.getState());
  let pause: ReturnType<typeof setTimeout> | undefined;
  function write() {
    clearTimeout(pause);
    pause = undefined;
    const { words } = content.getState();
    if (words === written) return;
    // A failure loses nothing: the next one writes all words again.
    void quietly('keep the drafts', () => {
      writeDocument(fileOf(owner), wordsToText(words));
      written = words;
    });
  }
  content.subscribe(() => {
    const leaving = leavingIn(content.getState());
    // When the app is put away, Android may end it before the pause is over.
    if (appInFront() && leaving === left) pause ??= setTimeout(write, WRITE_AFTER_MS);
    else write();
    left = leaving;
  });
  subscribeAppInFront((inFront) => {
    if (!inFront) write();
  });
}

subscribeShownPlace(showDrawer);
showDrawer();
