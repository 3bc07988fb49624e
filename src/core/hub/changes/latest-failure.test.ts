import { latestFailure } from './latest-failure';

test('the newest failure is told, until something else has succeeded', () => {
  const [old, fresh] = [new Error('old'), new Error('fresh')];
  const call = (submittedAt: number, error: Error | null = null, isPending = false) => ({
    submittedAt,
    error,
    isPending,
  });
  expect(latestFailure(call(1, old), call(0), call(2, fresh))).toBe(fresh);
  expect(latestFailure(call(1, old), call(2, null, true))).toBe(old);
  expect(latestFailure(call(3), call(1, old))).toBeNull();
});
