import { DEFAULT_PREFERENCES } from '@/core/hub/preferences/defaults';

import { applyPreferences } from './apply-preferences';

test('a page takes its sizes from the preferences, and none where they are the usual ones', () => {
  // `fontSize` starts as "x", so the empty string expected below proves that it was cleared and
  // not merely left alone.
  const root = { style: { fontSize: 'x', setProperty: jest.fn() }, dataset: {} as Record<string, string> };
  const apply = (changes: object) =>
    // The palette of a custom theme is set elsewhere.
    applyPreferences({ ...DEFAULT_PREFERENCES, theme: 'theme-1', ...changes }, root as unknown as HTMLElement);
  apply({ font_ui: 14, chat_width: 'full', word_wrap: false });
  expect(root.style.fontSize).toBe('');
  expect(root.style.setProperty).toHaveBeenCalledWith('--thread-content-width', 'none');
  expect(root.dataset.wrap).toBe('off');
  apply({ font_ui: 21 });
  expect(root.style.fontSize).toBe('150%');
});
