/*
 * Checks that `usePreferences` fills the gaps in the hub's answer with the defaults and keeps its
 * object while nothing changes, and that two helpers for the web page lay a theme's text sizes
 * over the preferences and leave out items with hidden tags.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { DEFAULT_PREFERENCES } from '@/core/hub/preferences/defaults';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import { docFromPalette } from '@/ui/theme/theme-from-palette';

import { withoutHiddenTags } from './web-page/hidden-tags';
import { usePreferences } from './queries';
import { withThemeSizes } from './web-page/theme-sizes';

const { client, wrapper } = testPhone('p-mara');

test('what the hub does not say is as usual, and stays the same object', async () => {
  const { result } = renderHook(usePreferences, { wrapper });
  expect(result.current).toBe(DEFAULT_PREFERENCES);
  await waitFor(() => expect(result.current.pinned_projects).toEqual(['harbour', 'gauge']));
  expect(result.current).toMatchObject({ snooze_presets: [60, 240, 1440], palette: 'sea', confirm_delete: true });

  const shown = result.current;
  await act(() => client.refetchQueries({ queryKey: preferencesQuery.queryKey }));
  // A refetch with equal content must not give a new object, or effects that depend on the
  // preferences would run again.
  expect(result.current).toBe(shown);
  // Values missing from a new answer go back to the defaults and do not linger from the previous
  // one.
  client.setQueryData(preferencesQuery.queryKey, { preferences: { pinned_projects: [] } });
  await waitFor(() => expect(result.current).toEqual(DEFAULT_PREFERENCES));
});

test('a theme brings only the text sizes that it sets', () => {
  const doc = { ...docFromPalette('moss'), font_code: 16 };
  expect(withThemeSizes(DEFAULT_PREFERENCES, doc)).toEqual({ ...DEFAULT_PREFERENCES, font_code: 16 });
});

test('what has a hidden tag is left out', () => {
  const items = [{ tags: ['a'] }, { tags: ['b'] }, {}];
  expect(withoutHiddenTags(items, ['a'])).toEqual([{ tags: ['b'] }, {}]);
  // With nothing hidden the very same array comes back, not a copy.
  expect(withoutHiddenTags(items, [])).toBe(items);
});
