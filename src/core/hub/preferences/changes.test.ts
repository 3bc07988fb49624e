import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { refreshKeys } from '@/core/hub/changes/use-change';
import { meQuery } from '@/core/hub/people/queries';
import { queryKeys } from '@/core/hub/query-keys';
import { usageKeys } from '@/core/hub/usage/queries';

import { useCreateTheme, useDeleteTheme, useShareTheme, useUpdatePreferences, useUpdateTheme } from './manage/changes';
import { preferencesQuery, themesQuery } from './queries';

const phone = testPhone();
const { client, hub } = phone;
const { show, change } = testScreen(phone);

const THEME = 'theme-night-watch';

beforeAll(() => show(preferencesQuery, themesQuery, meQuery));

test('a changed preference is on show with the others, without a second call', async () => {
  const { asked } = await change(useUpdatePreferences, { preferences: { confirm_archive: true } });
  expect(asked).toEqual(['PATCH /me/preferences']);
  expect(client.getQueryData(preferencesQuery.queryKey)?.preferences).toMatchObject({
    confirm_archive: true,
    pinned_projects: ['harbour', 'gauge'],
  });
});

test('preferences are read again with the person, not with the usage', async () => {
  const read: string[] = [];
  hub.faults.follow((call) => void read.push(call));
  await refreshKeys(client, [usageKeys.all]);
  expect(read).toEqual([]);
  await refreshKeys(client, [queryKeys.me]);
  expect(read.sort()).toEqual(['GET /me', 'GET /me/preferences']);
});

test.each([
  ['POST /themes', () => change(useCreateTheme, { orvane_theme: 1, name: 'Fog' })],
  [`PUT /themes/${THEME}`, () => change(useUpdateTheme, { id: THEME, doc: { orvane_theme: 1, name: 'Day watch' } })],
  [`PUT /themes/${THEME}/share`, () => change(useShareTheme, { id: THEME, shared: true })],
  [`DELETE /themes/${THEME}`, () => change(useDeleteTheme, THEME)],
])('%s', async (request, make) => {
  const { asked, error } = await make();
  expect(error).toBeUndefined();
  expect(asked).toEqual([request, 'GET /themes']);
});
