/*
 * Reveals items through useReveal against a test hub and checks where the value ends up: in the
 * hook's own state while it is shown, and not in the mutation cache, even if the component is gone
 * before the answer comes.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';

import { testPhone } from 'local-hub/testing/phone';
import type { VaultSelection } from './use-reveal';
import { useReveal } from './use-reveal';

const { hub, client, wrapper } = testPhone();
const { vault } = hub.companies[0]!;
const mutations = () => client.getMutationCache().getAll();

/**
 * Must not be a production item: the tests give an empty reason, which handleReveal refuses for
 * those without asking the hub.
 */
const secret: VaultSelection = { kind: 'secret', item: vault.secrets[0]! };

test.each<[VaultSelection, string]>([
  [secret, vault.secrets[0]!.value],
  [{ kind: 'password', item: vault.passwords[0]! }, vault.passwords[0]!.password],
])('while a value is shown, the cache has no copy of it (%#)', async (chosen, value) => {
  const { result } = renderHook(() => useReveal(chosen), { wrapper });
  await act(() => result.current.handleReveal(''));
  expect(result.current.revealed?.value).toBe(value);
  await waitFor(() => expect(mutations()).toEqual([]));
});

test('an answer that comes when nobody waits for it is not kept', async () => {
  const { result, unmount } = renderHook(() => useReveal(secret), { wrapper });
  let revealing!: Promise<void>;
  act(() => void (revealing = result.current.handleReveal('')));
  // Proves that a mutation was really under way, so the empty list at the end means a removal.
  expect(mutations()).toHaveLength(1);
  unmount();
  await revealing;
  await waitFor(() => expect(mutations()).toEqual([]));
});
