/*
 * Runs `useSavePreferences` and `usePreferences` together against a local hub and compares what
 * the screen shows with what the hub holds. Faults delay or fail single requests, which opens the
 * gaps in which saves and reads can overtake each other. The query client is shared by all the
 * tests, so its cache is emptied and filled again before each one, and the faults are cleared
 * after each.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { userId } from 'local-hub/sample/people';
import { testPhone } from 'local-hub/testing/phone';

import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { PreferenceChange } from '@/core/hub/preferences/saves';
import { startAfresh } from '@/core/hub/query-client';
import { switched } from '@/lib/toggled';
import { subscribeToasts, toasts } from '@/ui/components/feedback/toasts';

import { useSavePreferences } from './changes';
import { usePreferences } from './queries';

const { hub, client, wrapper } = testPhone('p-mara');
const onHub = () => hub.companies[0]!.preferences[userId('mara')]!.preferences;

beforeEach(async () => {
  client.clear();
  await client.fetchQuery(preferencesQuery);
});
afterEach(() => hub.faults.clear());

function open(onError?: () => void) {
  const { result } = renderHook(() => ({ shown: usePreferences(), save: useSavePreferences(onError).mutateAsync }), {
    wrapper,
  });
  /** Starts saves one after another without waiting for their answers. */
  const save = (...changes: PreferenceChange[]) => Promise.allSettled(changes.map((each) => result.current.save(each)));
  return { save, shown: () => result.current.shown };
}

/**
 * The change is a function, so it is worked out from the list handed to it at the time of the save
 * and not from the one on the screen.
 */
const pin =
  (id: string): PreferenceChange =>
  ({ pinned_projects = [] }) => ({ pinned_projects: switched(pinned_projects, id, true) });

test.each([
  ['moss', 'once the preferences are there', () => {}],
  ['sea', 'before they are', () => client.removeQueries()],
])('the colour %s shows before the hub has answered, %s', async (palette, _when, prepare) => {
  prepare();
  hub.faults.on('PATCH', { delay: 500 });
  const { save, shown } = open();
  let saved = Promise.resolve<unknown>(undefined);
  // `void` keeps the promise from `act`, which would otherwise have to be awaited until the save
  // had ended. The test needs to look while the request is still open.
  act(() => void (saved = save({ palette })));
  await waitFor(() => expect(shown().palette).toBe(palette));
  expect(onHub().palette).not.toBe(palette);
  await act(() => saved);
  expect([shown().palette, onHub().palette]).toEqual([palette, palette]);
});

test('a change inside a list keeps what another client has made of it, and what was changed a moment before', async () => {
  const { save, shown } = open();
  // This writes to the hub behind the cache's back, as another client would. Each function change
  // reads the hub first, and the saves run in line, so the second read already contains "relay".
  onHub().pinned_projects = ['buoys'];
  await act(() => save(pin('relay'), pin('gauge')));
  expect(onHub().pinned_projects).toEqual(['buoys', 'relay', 'gauge']);
  expect(shown().pinned_projects).toEqual(onHub().pinned_projects);
});

test('after a failure the old values are back, and the caller and the person hear of it', async () => {
  const steps: unknown[] = [];
  const leave = subscribeToasts(() => steps.push(toasts().at(-1)));
  const { save, shown } = open(() => steps.push('caller'));
  const before = shown();
  hub.faults.on('PATCH', { status: 503 });
  await act(() => save({ pinned_projects: [], theme: 'fog' }));
  leave();
  // The order matters: the caller puts back its own state before the toast appears.
  expect(steps).toEqual(['caller', expect.objectContaining({ tone: 'danger', text: 'The hub has a bad day.' })]);
  await waitFor(() => expect(shown()).toEqual(before));
});

test('a failure takes nothing back that another save has changed', async () => {
  // The first call gets the failure and the second none; once the array is empty, `shift` goes on
  // giving undefined.
  const faults = [{ delay: 30, status: 409 }, undefined];
  hub.faults.follow(() => faults.shift());
  const { save, shown } = open();
  // Both saves set `tool_calls`. When the first fails, only `timestamps` may fall back, as
  // "answers" belongs to the second.
  await act(() => save({ timestamps: 'clock_24', tool_calls: 'hide_ok' }, { word_wrap: true, tool_calls: 'answers' }));
  await waitFor(() =>
    expect(shown()).toMatchObject({ timestamps: 'relative', word_wrap: true, tool_calls: 'answers' }),
  );
  expect(shown()).toMatchObject(onHub());
});

test('a read that began before a save cannot write the old value over it', async () => {
  hub.faults.on('GET', { late: 40 });
  // The cache was filled a moment ago, so `staleTime: 0` is needed to make this read go to the hub
  // at all.
  const read = client.prefetchQuery({ ...preferencesQuery, staleTime: 0 });
  const { save, shown } = open();
  await act(() => save({ palette: 'fjord' }));
  await act(() => read);
  expect(shown().palette).toBe('fjord');
});

test('after a change of the company nothing shows a save that is on its way', async () => {
  hub.faults.on('PATCH', { delay: 300 });
  const { save, shown } = open();
  const { palette } = shown();
  let saved = Promise.resolve<unknown>(undefined);
  act(() => void (saved = save({ palette: 'copper' })));
  await waitFor(() => expect(shown().palette).toBe('copper'));
  act(() => startAfresh(client));
  await waitFor(() => expect(shown().palette).toBe(palette));
  await act(() => saved);
  // Checked again because the answer to the old save has arrived by now, and it must not be
  // written into the new cache.
  expect(shown().palette).toBe(palette);
});
