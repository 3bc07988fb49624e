import { QueryClientProvider } from '@tanstack/react-query';
import { renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';

import { testPhone } from 'local-hub/testing/phone';
import { useMeters } from './use-meters';

const phone = testPhone();
const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={phone.client}>{children}</QueryClientProvider>
);

afterAll(() => phone.client.clear());

test('a session that names the default login finds its limits', async () => {
  const { threads, machines, limitCards } = phone.hub.companies[0]!;
  const thread = threads[0]!;
  const login = machines.find(({ id }) => id === thread.machine_id)!.accounts.find((account) => account.default)!;
  const card = limitCards.find(({ machine_id, account }) => machine_id === thread.machine_id && account === '')!;

  const { result } = renderHook(() => useMeters({ ...thread, account: login.id }), { wrapper });
  await waitFor(() => expect(result.current.card).toMatchObject({ account: '', label: card.label }));
});
