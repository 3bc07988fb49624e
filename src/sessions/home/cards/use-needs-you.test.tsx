/*
 * Runs `useNeedsYou` against a sample hub and checks how often it reads, which objects stay the
 * same, and which reason wins. All tests share one hub and one client. Only the client's cache is
 * cleared between them, so sessions and limits that a test adds to the hub are still there for the
 * next one.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { plainThread } from 'local-hub/sample/sessions';
import { testPhone } from 'local-hub/testing/phone';

import { threadKeys } from '@/core/hub/threads/queries';
import type { Thread } from '@/core/session/thread';

import { useNeedsYou } from './use-needs-you';

const { hub, client, wrapper } = testPhone();
const company = hub.companies[0]!;
/**
 * The cast holds only while the sample has at least two waiting sessions, the first with a
 * question and the second with a request for permission.
 */
const [asks, wantsPermission] = company.threads.filter(({ state }) => state === 'waiting') as [Thread, Thread];

const show = (threads: Thread[]) => renderHook(useNeedsYou, { wrapper, initialProps: threads });

// A reason once read never becomes stale, so one left in the cache would spoil the count of reads.
beforeEach(() => client.clear());

test('a reason is read once for each state of the log, and stays the same object while it says the same', async () => {
  const asked: string[] = [];
  hub.faults.follow((call) => void (call.endsWith('/events') && asked.push(call)));
  const { result, rerender } = show([asks]);
  const reason = () => result.current.reasons.get(asks.id);
  // Until the log has been read, a plain "waiting" stands in for the reason.
  expect(reason()?.kind).toBe('waiting');
  await waitFor(() => expect(reason()?.kind).toBe('question'));
  const [{ reasons, limited }, first] = [result.current, reason()];

  await act(() => client.invalidateQueries({ queryKey: threadKeys.threads }));
  // A new object with the same id and `last_seq` has the same query key, so nothing is read again.
  rerender([{ ...asks }]);
  expect(asked).toHaveLength(1);
  expect(result.current.reasons).toBe(reasons);

  // `asks` moves from first to second place. Its reason must stay the same object, which works
  // only because reasons are kept by id.
  rerender([wantsPermission, asks]);
  await waitFor(() => expect(result.current.reasons.get(wantsPermission.id)?.kind).toBe('permission'));
  expect(reason()).toBe(first);
  expect(result.current.limited).toBe(limited);

  // Its helpers go on meanwhile.
  rerender([{ ...asks, last_seq: asks.last_seq + 1 }]);
  // The higher `last_seq` makes a new key with no data yet, so the last reason is kept meanwhile.
  // This is the third read, after one for each session.
  expect(reason()).toBe(first);
  await waitFor(() => expect(asked).toHaveLength(3));
});

test('of the sessions whose login is at its limit, the first twelve are asked about', async () => {
  const onLimitedLogin = { machine_id: 'm-mara-laptop', provider: 'codex', state: 'failed' } as const;
  // Thirteen is one more than the hook asks about.
  const held = Array.from({ length: 13 }, (_, at) => plainThread(`held-${at}`, onLimitedLogin));
  const other = plainThread('other', { ...onLimitedLogin, provider: 'claude' });
  // `other` stands first but its login is not at a limit, so it must not use up one of the twelve
  // places.
  company.threads.push(other, ...held);
  for (const { id } of held) company.limitWaits.set(id, true);

  const { result } = show([other, ...held]);
  await waitFor(() => expect([...result.current.limited]).toEqual(held.slice(0, 12).map(({ id }) => id)));
  // `held-0` has failed and is limited, and the limit wins. `held-12` was not asked about, so it
  // only counts as failed.
  const kinds = ['other', 'held-0', 'held-12'].map((id) => result.current.reasons.get(id)?.kind);
  expect(kinds).toEqual(['failed', 'limit', 'failed']);
});

test('a session that calls the default login by its name is held by the limit of that login', async () => {
  const named = plainThread('named', { machine_id: 'm-mara-laptop', account: '.claude', state: 'idle' });
  company.threads.push(named);
  company.limitWaits.set(named.id, true);
  // The limit has to end in the future, or the hub would not be asked. An idle session gets a
  // reason in no other way.
  company.limitCards[0]!.limited_until = new Date(Date.now() + 60_000).toISOString();

  const { result } = show([named]);
  await waitFor(() => expect(result.current.reasons.get(named.id)?.kind).toBe('limit'));
});
