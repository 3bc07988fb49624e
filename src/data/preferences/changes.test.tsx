import { act, renderHook } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { connection, setConnection } from '@/core/hub/client/connection';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { Preferences } from '@/core/hub/preferences/records';
import { startAfresh } from '@/core/hub/query-client';
import { subscribeToasts, toasts } from '@/ui/components/toasts';

import { useSavePreferences } from './changes';
import { beginSave } from './open-saves';

const { hub, client, wrapper } = testPhone('p-mara');
const { queryKey } = preferencesQuery;

const shown = () => client.getQueryData(queryKey)?.preferences;

beforeEach(async () => {
  client.clear();
  await client.fetchQuery(preferencesQuery);
});
afterEach(() => hub.faults.clear());

/** Starts saves one after another without waiting for their answers, and waits for all of them. */
async function save(onError: (() => void) | undefined, ...saves: Partial<Preferences>[]) {
  const { result, unmount } = renderHook(() => useSavePreferences(onError), {
    wrapper,
  });
  await act(() => Promise.allSettled(saves.map((changes) => result.current.mutateAsync(changes))));
  unmount();
}

test('a change shows before the hub has answered, and the hub has the last word', async () => {
  const seen: unknown[] = [];
  hub.faults.follow(() => void seen.push(shown()));
  await save(undefined, { pinned_projects: ['relay'] });
  expect(seen).toEqual([expect.objectContaining({ pinned_projects: ['relay'], snooze_presets: [60, 240, 1440] })]);
  expect(client.getQueryData(queryKey)).toEqual(await client.fetchQuery({ ...preferencesQuery, staleTime: 0 }));
});

test('before the preferences are loaded, a change shows with the answer', async () => {
  client.clear();
  const seen: unknown[] = [];
  hub.faults.follow(() => void seen.push(shown()));
  await save(undefined, { confirm_archive: true });
  expect(seen).toEqual([undefined]);
  expect(shown()).toMatchObject({ confirm_archive: true, pinned_projects: ['relay'] });
});

test('after a failure the old values are back first, then the caller and the person hear of it', async () => {
  const before = client.getQueryData(queryKey);
  const steps: unknown[] = [];
  const leave = subscribeToasts(() => steps.push(toasts().at(-1)));
  hub.faults.on('PATCH', { status: 503 });
  await save(() => void steps.push(client.getQueryData(queryKey)), { pinned_projects: [], theme: 'fog' });
  leave();
  expect(steps).toEqual([before, expect.objectContaining({ tone: 'danger', text: 'The hub has a bad day.' })]);
});

test('a failure takes nothing back that another save has changed', async () => {
  // The first save fails after the second one has been answered.
  const faults = [{ delay: 30, status: 409 }, undefined];
  hub.faults.follow(() => faults.shift());
  await save(
    undefined,
    { timestamps: 'clock_24', tool_calls: 'hide_ok' },
    { pinned_projects: ['a'], tool_calls: 'answers' },
  );
  expect(client.getQueryData(queryKey)).toEqual(await client.fetchQuery({ ...preferencesQuery, staleTime: 0 }));
  expect(shown()).toMatchObject({ pinned_projects: ['a'], tool_calls: 'answers' });
  expect(shown()).not.toHaveProperty('timestamps');
});

test.each([
  ['in their order', [0, 30]],
  ['the later one first', [30, 0]],
])('two saves of one preference that both fail, %s, leave what the hub has', async (_order, delays) => {
  const before = client.getQueryData(queryKey);
  hub.faults.follow(() => ({ delay: delays.shift(), status: 503 }));
  await save(undefined, { pinned_projects: ['b'], word_wrap: true }, { pinned_projects: ['b', 'c'], word_wrap: false });
  expect(client.getQueryData(queryKey)).toEqual(before);
});

describe('while saves are under way', () => {
  const answer = (preferences: Partial<Preferences>) => ({ preferences });
  beforeEach(() => client.setQueryData(queryKey, answer({})));

  test('the answer to an earlier one takes nothing from a later one', () => {
    const endFirst = beginSave(client, { continue_devices: ['a'] });
    const endSecond = beginSave(client, { continue_devices: ['a', 'b'] });
    endFirst(answer({ continue_devices: ['a'] }));
    expect(shown()).toEqual({ continue_devices: ['a', 'b'] });
    endSecond();
    expect(shown()).toEqual({ continue_devices: ['a'] });
  });

  test('an answer that is overtaken undoes nothing, and the hub is asked again', () => {
    const endFirst = beginSave(client, { palette: 'moss' });
    beginSave(client, { palette: 'fjord' })(answer({ palette: 'fjord' }));
    expect(shown()).toEqual({ palette: 'fjord' });
    endFirst(answer({ palette: 'moss' }));
    expect(shown()).toEqual({ palette: 'fjord' });
    expect(client.getQueryState(queryKey)?.isInvalidated).toBe(true);
  });

  test('what is fetched meanwhile lies under them, and stays when they fail', () => {
    const end = beginSave(client, { palette: 'moss' });
    client.setQueryData(queryKey, answer({ palette: 'sea', word_wrap: true }));
    expect(shown()).toEqual({ palette: 'moss', word_wrap: true });
    end();
    expect(shown()).toEqual({ palette: 'sea', word_wrap: true });
  });

  test('a fetch that began before one cannot write the old value over it', async () => {
    hub.faults.on('GET', { late: 20 });
    const fetched = client.prefetchQuery({ ...preferencesQuery, staleTime: 0 });
    beginSave(client, { palette: 'moss' })(answer({ palette: 'moss' }));
    await fetched;
    expect(shown()).toEqual({ palette: 'moss' });
  });

  test.each([
    ['account', () => setConnection({ ...connection(), token: hub.startSession('p-mara').token })],
    ['company', () => startAfresh(client)],
  ])('a change of the %s leaves them nothing to write', (_what, change) => {
    const end = beginSave(client, { palette: 'moss' });
    change();
    client.setQueryData(queryKey, answer({ palette: 'sea' }));
    expect(end(answer({ palette: 'moss' }))).toBe(false);
    expect(shown()).toEqual({ palette: 'sea' });
  });
});
