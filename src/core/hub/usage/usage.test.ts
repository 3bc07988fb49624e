/*
 * Follows plan limits and limit waits from a change or a live event to what the query cache then
 * shows. `show` puts two queries on screen before the first test, and `change` runs a hook's
 * mutation against the hub. The tests share one client and one hub, so a card or a session altered
 * in one test stays altered for those after it.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import type { LiveEvent } from '@/core/session/log/log-event';

import { useCancelLimitWait, useRefreshLimits, useResetLimits } from './changes';
import { applyLimitWaitEvent } from './live-limit-wait';
import { limitWaitQuery, usageKeys, usageLimitsQuery, usageQuery } from './queries';

const phone = testPhone();
const { client, hub } = phone;
const { show, change } = testScreen(phone);

const company = hub.companies[0]!;
const held = company.threads.find(
  ({ provider, machine_id }) => provider === 'codex' && machine_id === 'm-mara-laptop',
)!;

/**
 * Reads the cache only, so looking at the limits never starts a fetch that could hide a missing
 * update.
 */
const shownLimits = () => client.getQueryData(usageLimitsQuery.queryKey);

// Both queries must be on show: making a key stale fetches only active queries again, and the live
// event test counts these two.
beforeAll(() => show(usageLimitsQuery, limitWaitQuery(held.id)));

test('a new reading takes the place of the limits on show, without a second call', async () => {
  const { asked } = await change(useRefreshLimits, undefined);
  // `useRefreshLimits` names no keys to refresh; `showLimits` writes the answer's accounts into
  // the cache, so the POST is the only call.
  expect(asked).toEqual(['POST /usage/limits/refresh']);
  expect(shownLimits()?.[0]?.checked_at).toBe(company.limitCards[0]!.checked_at);
});

test('a slow read does not bring back the limits from before a new reading', async () => {
  const card = company.limitCards[0]!;
  // This date goes into the answer that is held back below. If that late read won, 2020 would be
  // on show at the end.
  card.checked_at = '2020-01-01T00:00:00.000Z';
  const { fetch } = globalThis;
  let arrive = () => {};
  await new Promise<void>((answered) => {
    globalThis.fetch = async (...call) => {
      globalThis.fetch = fetch;
      const answer = await fetch(...call);
      answered();
      return new Promise((resolve) => (arrive = () => resolve(answer)));
    };
    void client.refetchQueries({ queryKey: usageKeys.limits });
  });
  // A mutation reaches 'success' after its `onSuccess` has run. The old answer is therefore let
  // through once `showLimits` has cancelled the read, and must be dropped.
  const stop = client.getMutationCache().subscribe(({ mutation }) => mutation?.state.status === 'success' && arrive());
  await change(useRefreshLimits, undefined);
  stop();
  expect(shownLimits()?.[0]?.checked_at).toBe(card.checked_at);
});

test('a reset is spent once, however often it is asked for', async () => {
  const body = { machine_id: 'm-mara-laptop', provider: 'claude', key: 'k1' };
  await expect(change(useResetLimits, body)).resolves.toMatchObject({ answer: { outcome: 'reset' } });
  // The same key again is no failure: the call resolves, and only `outcome` tells that nothing
  // more was spent.
  await expect(change(useResetLimits, body)).resolves.toMatchObject({ answer: { outcome: 'already_redeemed' } });
  expect(shownLimits()?.[0]).toMatchObject({
    limits: [{ percent: 0 }, {}, {}],
    extras: { reset_credits: { available: 1 } },
  });
});

test('an answer without limits leaves the old ones on show', async () => {
  const before = shownLimits();
  const { fetch } = globalThis;
  // Without `accounts`, `showLimits` returns before it cancels or writes anything, so the very
  // same array must still be in the cache.
  globalThis.fetch = async () => Response.json({});
  await change(useRefreshLimits, undefined);
  globalThis.fetch = fetch;
  expect(shownLimits()).toBe(before);
});

test('a session that waits for its limit can be told not to go on by itself', async () => {
  const wait = () => client.getQueryData(limitWaitQuery(held.id).queryKey);
  expect(wait()).toMatchObject({ limited: true, resume_at: expect.any(String) });
  await change(() => useCancelLimitWait(held.id), undefined);
  expect(wait()).toMatchObject({ limited: true });
  expect(wait()).not.toHaveProperty('resume_at');
});

test('a session no longer says that the limit stopped it once a reset is spent', async () => {
  const card = company.limitCards.find((one) => one.provider === 'codex' && one.machine_id === held.machine_id)!;
  Object.assign(card, { resettable: true, extras: { reset_credits: { available: 1 } } });
  const { machine_id, provider, account } = card;
  // The hook refreshes `limitWaits`, whose key is the start of this session's `limitWait` key, so
  // the session's record is fetched again too.
  await change(useResetLimits, { machine_id, provider, account, key: 'k2' });
  expect(client.getQueryData(limitWaitQuery(held.id).queryKey)).toEqual({ limited: false });
});

test.each([
  [{ seq: 0, kind: 'limit_wait' }, true],
  [{ seq: 5, kind: 'limit_wait' }, false],
  [{ seq: 0, kind: 'text_delta' }, false],
])('the live event %j is taken: %s', (event, taken) => {
  expect(applyLimitWaitEvent(client, { thread_id: held.id, at: '', data: {}, ...event } as LiveEvent)).toBe(taken);
  // Two fetches for a taken event: the session's wait and the limits. An event that is not taken
  // must start none.
  expect(client.isFetching({ queryKey: usageKeys.all })).toBe(taken ? 2 : 0);
});

test('a report covers what was asked for', async () => {
  const query = { from: '2025-03-03T00:00:00Z', to: '2025-03-10T00:00:00Z', bucket: 'day', scope: 'mine' } as const;
  const mine = await client.fetchQuery(usageQuery(query));
  const everyone = await client.fetchQuery(usageQuery({ ...query, scope: 'company' }));
  // The end is not included: 3 to 9 March gives seven days, and the 10th adds no bucket.
  expect(mine.series).toHaveLength(7);
  expect(everyone.totals.cost_usd).toBeGreaterThan(mine.totals.cost_usd);
});
