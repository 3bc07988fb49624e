/** @jest-environment jsdom */
import { docFromPalette } from '@/ui/theme/theme-from-palette';

import { activeDoc, activeHalf, paletteChoiceNow, previewTheme, setPalette, startPalette } from './page-palette';

const theme = { id: 'theme-1', doc: docFromPalette('moss') };
const page = document.documentElement;
const style = () => document.getElementById('orvane-palette')?.textContent;

// The store outlives a test, so clearing the storage is not enough: `startPalette` reads the empty
// storage and puts the choice back to the default. It leaves a preview alone, so a test that
// starts one must end it.
beforeEach(() => {
  localStorage.clear();
  startPalette();
});

test('the page shows what is chosen and starts with it the next time', () => {
  setPalette('fjord', '#4F7CFF');
  expect(page.dataset).toMatchObject({ palette: 'fjord', paletteAccent: '#4f7cff' });
  expect(activeHalf('light')).toMatchObject({ field: '#e7edf5', accentText: '#ffffff' });

  setPalette('fjord', '', theme);
  expect(page.dataset.palette).toBe('custom');
  expect(page.dataset).not.toHaveProperty('paletteAccent');
  expect(style()).toContain(':root[data-palette="custom"]');
  // Copied now, because the next choice removes the theme's key.
  const kept = { ...localStorage };

  // An id that no palette has falls back to the default.
  setPalette('ocean');
  expect(paletteChoiceNow()).toEqual({ id: 'paper', accent: '', custom: null });
  expect(localStorage.getItem('orvane.palette.theme')).toBeNull();

  Object.assign(localStorage, kept);
  startPalette();
  expect(activeDoc()).toEqual(theme.doc);
  expect(style()).toBe(kept['orvane.palette.css']);
});

test('a preview is shown and not kept', () => {
  previewTheme(theme.doc);
  expect(page.dataset.palette).toBe('custom');
  // `toBe` holds because a document's half is handed out as it is, not copied.
  expect(activeHalf('dark')).toBe(theme.doc.dark);
  expect(localStorage.getItem('orvane.palette')).toBe('paper');
  previewTheme(null);
  expect(page.dataset.palette).toBe('paper');
  expect(activeDoc()).toBeNull();
});

test('a kept theme that cannot be read costs only the theme', () => {
  // The accent is read before the broken JSON throws, so it survives, while the palette id is not
  // yet set and falls back.
  Object.assign(localStorage, {
    'orvane.palette': 'custom',
    'orvane.palette.accent': '#4f7cff',
    'orvane.palette.theme': '{',
  });
  startPalette();
  expect(paletteChoiceNow()).toEqual({ id: 'paper', accent: '#4f7cff', custom: null });
});
