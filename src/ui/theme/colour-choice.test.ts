/*
 * Checks that the colour choice is cleaned when set, told to listeners, kept on the phone and read
 * back at the start. Palette, accent and mode lie in the secure store and the theme in a document
 * of its own, so each can be broken separately. The choice lives in one store shared by all tests,
 * which is why it is set back before each.
 */
import { deleteDocument, readDocument, writeDocument } from '@/platform/documents';
import * as secureStore from '@/platform/secure-store';

import { colourChoice, restoreColourChoice, setColourChoice, subscribeColourChoice } from './colour-choice';
import { docFromPalette } from './theme-from-palette';

/**
 * Spelled out here instead of imported: a renamed key would lose what phones have kept, and these
 * tests would then fail.
 */
const CHOICE = 'orvane.colours';
const THEME = 'orvane-theme.json';
const FIRST = { palette: 'paper', accent: '', mode: 'system', theme: null } as const;
const theme = { id: 'theme-1', doc: docFromPalette('moss') };

beforeEach(() => {
  setColourChoice(FIRST);
});

test('a choice is cleaned, told and kept', async () => {
  const listener = jest.fn();
  const unsubscribe = subscribeColourChoice(listener);
  setColourChoice({ palette: 'sea', accent: '#4F7CFF', theme });
  expect(colourChoice()).toEqual({ palette: 'sea', accent: '#4f7cff', mode: 'system', theme });
  expect(await secureStore.readSecret(CHOICE)).toBe('{"palette":"sea","accent":"#4f7cff","mode":"system"}');
  expect(JSON.parse(readDocument(THEME) ?? '')).toEqual(theme);

  const write = jest.spyOn(secureStore, 'writeSecret');
  // An equal copy of the theme is no change, because themes are compared by their JSON. The accent
  // is not passed and stays as it was.
  setColourChoice({ palette: 'sea', theme: structuredClone(theme) });
  expect(listener).toHaveBeenCalledTimes(1);
  expect(write).not.toHaveBeenCalled();

  // Each of the three values is unusable and becomes its default. The theme needs an id, so
  // without one it goes, and its file with it.
  setColourChoice({ palette: 'ocean', accent: 'red', theme: { ...theme, id: '' } });
  expect(colourChoice()).toEqual(FIRST);
  expect(readDocument(THEME)).toBeNull();
  unsubscribe();
});

test('the app starts with what was kept', async () => {
  setColourChoice({ palette: 'fjord', mode: 'light', theme });
  // Replaces the choice that the line above kept, while the theme file stays. The result therefore
  // joins the two, with the unknown mode "dusk" turned into "system".
  await secureStore.writeSecret(CHOICE, '{"palette":"copper","accent":"#4F7CFF","mode":"dusk"}');
  await restoreColourChoice();
  expect(colourChoice()).toEqual({ palette: 'copper', accent: '#4f7cff', mode: 'system', theme });
});

test.each([
  ['not JSON', '{'],
  ['empty', ''],
  ['null', 'null'],
  ['of an old format', '{"id":"theme-1","doc":{"orvane_theme":0}}'],
  ['hostile', JSON.stringify({ ...theme, doc: { ...theme.doc, dark: { accent: '#12345', __proto__: null } } })],
])('a theme file that is %s costs only the theme', async (_, text) => {
  setColourChoice({ palette: 'sea' });
  writeDocument(THEME, text);
  await restoreColourChoice();
  expect(colourChoice()).toEqual({ ...FIRST, palette: 'sea' });
  // The reset before the next test would leave this file alone, since the theme in the store is
  // already null and so does not change.
  deleteDocument(THEME);
});

test.each(['null', '[]', 'paper', '{"palette":{},"accent":7}'])(
  'a kept choice of %p gives the default',
  async (text) => {
    // Starts from a palette other than the default, so that the default can only come from the
    // restore.
    setColourChoice({ palette: 'sea' });
    await secureStore.writeSecret(CHOICE, text);
    await restoreColourChoice();
    expect(colourChoice()).toEqual(FIRST);
  },
);

test('storage that throws stops neither a start nor a choice', async () => {
  // Throws at once instead of returning a rejected promise, the harder case for a caller that only
  // handles promises.
  const broken = () => {
    throw new Error('The key store is locked.');
  };
  jest.spyOn(secureStore, 'readSecret').mockImplementationOnce(broken);
  jest.spyOn(secureStore, 'writeSecret').mockImplementationOnce(broken);
  setColourChoice({ palette: 'sea' });
  expect(colourChoice().palette).toBe('sea');
  await restoreColourChoice();
  // The failed read gives the default, not the "sea" that was still in the store.
  expect(colourChoice()).toEqual(FIRST);
});
