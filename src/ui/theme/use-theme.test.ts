/*
 * Checks the shared theme through the hook that the screens use, by changing what feeds it: the
 * system's colour scheme, the person's colour choice and the transparency setting. Each change
 * goes through a listener into one store, and the tests read the result from the rendered hook.
 * The stores live as long as the file runs, so a test starts from what the one before it left
 * behind.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AccessibilityInfo, Appearance } from 'react-native';

import { readSecret, writeSecret } from '@/platform/secure-store';

import { setColourChoice } from './colour-choice';
import { docFromPalette } from './theme-from-palette';
import { restoreTransparency, setTransparencyPreference } from './transparency';
import { useTheme } from './use-theme';

// Jest lifts this call above the imports, so `use-theme`, which adds its scheme listener while it
// loads, already gets this fake. The state sits inside the factory because the factory runs before
// the rest of the file.
jest.mock('react-native/Libraries/Utilities/Appearance', () => {
  const listeners: (() => void)[] = [];
  let scheme: string | null = null;
  return {
    getColorScheme: () => scheme,
    addChangeListener: (listener: () => void) => listeners.push(listener),
    setColorScheme: (next: string) => {
      scheme = next;
      // The scheme is set first, because the listeners ask `getColorScheme` for it.
      listeners.forEach((listener) => listener());
    },
  };
});

const systemReducesTransparency = (reduces: boolean) => {
  // The first call is the one made when `use-theme` loads and begins to watch. Had there been
  // none, the empty array lets the next line fail with a clear message.
  const [event, listener] = jest.mocked(AccessibilityInfo.addEventListener).mock.calls[0] ?? [];
  expect(event).toBe('reduceTransparencyChanged');
  (listener as unknown as (reduces: boolean) => void)(reduces);
};

test('light or dark is the choice of the person, else of the system, else dark', async () => {
  const { result } = renderHook(useTheme);
  expect(result.current).toMatchObject({ name: 'dark', reduced: true, c: { 'color-text': '#ecebe6' } });
  act(() => Appearance.setColorScheme('light'));
  expect(result.current).toMatchObject({ name: 'light', p: { fg: '#1b1a18' } });
  act(() => setColourChoice({ mode: 'dark' }));
  expect(result.current).toMatchObject({ name: 'dark', choice: { mode: 'dark' }, p: { fg: '#ecebe6' } });

  const chosen = result.current;
  act(() => Appearance.setColorScheme('dark'));
  // `toBe` compares identity: a refresh would build a new object with the same colours and fail
  // here. None happens, as the mode was dark already.
  expect(result.current).toBe(chosen);
});

test('surfaces are opaque, of a custom theme too, and shared by everyone who asks', () => {
  const one = renderHook(useTheme);
  const other = renderHook(useTheme);
  act(() => setColourChoice({ theme: { id: 'theme-1', doc: docFromPalette('moss') } }));
  expect(one.result.current).toBe(other.result.current);
  expect(one.result.current.c).toMatchObject({ 'field-base': '#0f140e', 'sheet-solid': 'rgb(18, 23, 17)' });
  // The theme is cleared because the next test expects the scrim of the built-in palette.
  act(() => setColourChoice({ theme: null }));
});

test('with less transparency, less is left to see behind a sheet', async () => {
  const { result } = renderHook(useTheme);
  const scrim = () => result.current.c.scrim;
  expect(scrim()).toBe('rgba(6, 6, 5, 0.42)');
  act(() => systemReducesTransparency(true));
  expect(scrim()).toBe('rgba(6, 6, 5, 0.62)');
  // An explicit "glass" outranks the phone's setting, which is still on.
  act(() => setTransparencyPreference('glass'));
  expect(scrim()).toBe('rgba(6, 6, 5, 0.42)');
  expect(await readSecret('orvane.transparency')).toBe('glass');
  // An unknown value counts as "system", so the phone's setting applies again and the stored
  // choice is deleted.
  act(() => setTransparencyPreference('frosted'));
  expect(scrim()).toBe('rgba(6, 6, 5, 0.62)');
  expect(await readSecret('orvane.transparency')).toBeNull();

  // With the phone's setting off, only the restored "solid" can give 0.62. It is written straight
  // to storage, so the store learns of it through `restoreTransparency` alone.
  act(() => systemReducesTransparency(false));
  await writeSecret('orvane.transparency', 'solid');
  await act(restoreTransparency);
  expect(scrim()).toBe('rgba(6, 6, 5, 0.62)');
});
