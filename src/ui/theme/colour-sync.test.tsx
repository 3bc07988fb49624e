/*
 * Renders ColourSync over a query cache and checks what it does to the colour choice on the phone.
 * The hub's answers are put into the cache before rendering, so the effects find them at once.
 * Only the last test leaves the list of themes out, to see the time of waiting and the failure
 * after it.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { render, waitFor } from '@testing-library/react-native';

import { preferencesQuery, themesQuery } from '@/core/hub/preferences/queries';
import type { Preferences } from '@/core/hub/preferences/records';

import { colourChoice, setColourChoice } from './colour-choice';
import { ColourSync } from './colour-sync';
import { docFromPalette } from './theme-from-palette';
import { reduceTransparencyNow } from './transparency';

const doc = docFromPalette('moss');
/**
 * The theme that is already on the phone. It is not in the list, so it can only survive by being
 * left alone.
 */
const kept = { id: 'kept', doc: docFromPalette('copper') };
/**
 * The second theme has a radius below 0, which cleanDoc refuses.
 */
const themes = [
  { id: 'moss', name: 'Moss', doc, mine: true, owner_name: '' },
  { id: 'broken', name: 'Broken', doc: { ...doc, radius: -1 }, mine: true, owner_name: '' },
];

let client: QueryClient;

beforeEach(() => {
  // Without retries a failed request becomes an error right away, which the last test waits for.
  // An endless gcTime starts no timer that could keep the test run open.
  client = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  // The mode is not the default, so a test can tell that syncing leaves it alone.
  setColourChoice({ palette: 'paper', accent: '', mode: 'light', theme: kept });
});
afterEach(() => client.clear());

function sync(preferences: Partial<Preferences>) {
  client.setQueryData(preferencesQuery.queryKey, { preferences });
  render(<ColourSync />, {
    wrapper: ({ children }) => <QueryClientProvider client={client}>{children}</QueryClientProvider>,
  });
}

test('palette, accent and transparency come from the hub, light or dark does not', () => {
  sync({ palette: 'sea', palette_accent: '#4F7CFF', transparency: 'solid' });
  expect(colourChoice()).toEqual({ palette: 'sea', accent: '#4f7cff', mode: 'light', theme: null });
  expect(reduceTransparencyNow()).toBe(true);
});

test('whoever never chose colours does not get those of the last person on the phone', () => {
  setColourChoice({ palette: 'moss', accent: '#4f7cff' });
  // Empty preferences are still known preferences: they bring the defaults and remove the kept
  // theme. Preferences that have not loaded would change nothing.
  sync({});
  expect(colourChoice()).toEqual({ palette: 'paper', accent: '', mode: 'light', theme: null });
});

test.each([
  ['moss', { id: 'moss', doc }],
  ['broken', null],
  ['gone', null],
])('the theme %p of the list is taken if it is there and whole', (theme, expected) => {
  // With the list in the cache there is nothing to wait for, so a broken or absent theme clears
  // the kept one at once.
  client.setQueryData(themesQuery.queryKey, { themes });
  sync({ palette: 'sea', theme });
  expect(colourChoice().theme).toEqual(expected);
});

test('the theme on the phone stays until the list has come or failed', async () => {
  sync({ palette: 'sea', theme: 'moss' });
  // The palette is taken over while the list is awaited. Only the theme is left out of the change.
  expect(colourChoice()).toMatchObject({ palette: 'sea', theme: kept });
  // There is no network: the list fails a moment later.
  await waitFor(() => expect(colourChoice()).toMatchObject({ palette: 'sea', theme: null }));
});
