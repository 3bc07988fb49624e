/*
 * Takes one machine from the test hub and checks the list of ready agents and the labels of its
 * logins.
 */
import { createHub } from 'local-hub/create-hub';

import type { Machine } from '@/core/hub/machine';

import { accountChoice, readyAgents } from './runner-accounts';

const machine = createHub().companies[0]!.machines.find(({ id }) => id === 'm-mara-laptop') as unknown as Machine;

test('only agents that are installed and signed in are ready', () => {
  const [first, ...others] = machine.agents;
  // Only a copy is signed out, so the untouched machine can still supply the expected list, less
  // the first agent's provider.
  const agents = [{ ...first!, signed_in: false }, ...others];
  expect(readyAgents({ ...machine, agents })).toEqual(readyAgents(machine).filter((id) => id !== first!.provider));
  expect(readyAgents(undefined)).toEqual([]);
});

test('the default login is marked among the others', () => {
  // The flag is set again by place, so exactly one login is the default whatever the hub's data
  // says.
  const logins = machine.accounts.map((login, place) => accountChoice({ ...login, default: place === 0 }));
  expect(logins.filter((words) => words.endsWith('· Default'))).toHaveLength(1);
});
