/*
 * Keeps the hook mounted while the company changes underneath it, and checks that a choice made
 * before the change no longer narrows anything.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { switchCompany } from '@/data/companies/switch-company';

import { ALL_PROJECTS, useProjectFilter } from './use-project-filter';

const { client, wrapper } = testPhone('p-mara');

test('a project of the last company does not hide the sessions of the next one', async () => {
  const { result } = renderHook(useProjectFilter, { wrapper });
  // `offered` is undefined at first, and an earlier choice would still read as ALL_PROJECTS.
  await waitFor(() => expect(result.current.offered).not.toHaveLength(0));
  act(() => result.current.choose('gauge'));
  expect(result.current.project).toBe('gauge');
  await act(() => switchCompany(client, 'lantern'));
  await waitFor(() => expect(result.current.project).toBe(ALL_PROJECTS));
});
