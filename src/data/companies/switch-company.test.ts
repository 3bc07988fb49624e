import { waitFor } from '@testing-library/react-native';
import type { Fault } from 'local-hub/faults';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { meQuery } from '@/core/hub/people/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { queueOf, threadQueue } from '@/core/hub/queue/thread-queue';
import { threadsQuery } from '@/core/hub/threads/queries';

import { companiesQuery } from './queries';
import { switchCompany } from './switch-company';

const phone = testPhone();
const { hub, client } = phone;
const { show } = testScreen(phone);

const projects = () => client.getQueryData(projectsQuery.queryKey)?.map(({ name }) => name);

beforeAll(async () => {
  await show(projectsQuery);
  await client.fetchQuery(threadsQuery());
});

test.each([
  ['the hub refuses', 'elsewhere', () => true],
  ['nobody waits for any more', 'lantern', () => false],
])('a switch that %s leaves everything as it is', async (_why, company, isAwaited) => {
  const before = projects();
  await expect(switchCompany(client, company, isAwaited)).rejects.toThrow();
  expect(projects()).toEqual(before);
  expect(client.getQueryData(threadsQuery().queryKey)).toBeDefined();
});

test('a switch whose answers are lost has taken place', async () => {
  const faults: Fault[] = [{ lose: 'answer' }, { lose: 'answer' }];
  hub.faults.follow(() => faults.shift());
  await switchCompany(client, 'tidewater');
});

test('what the old company answered is gone at once, and what is on show is asked for again', async () => {
  hub.faults.on('GET', { delay: 5 });
  await switchCompany(client, 'lantern');
  expect(projects()).toBeUndefined();
  expect(client.getQueryCache().getAll()).toHaveLength(1);
  await waitFor(() => expect(projects()).toEqual(['First lamp']));
  hub.faults.clear();

  const { companies } = await client.fetchQuery(companiesQuery);
  expect(companies.find(({ current }) => current)).toMatchObject({ name: 'Lantern Works', projects: 1, members: 2 });
  expect((await client.fetchQuery(meQuery)).workspace).toMatchObject({ id: 'lantern', auto_named: true });
});

test('messages that wait on the phone come through it', async () => {
  await show(meQuery);
  threadQueue(client, 't').add('Not sent yet');
  await switchCompany(client, 'tidewater');
  await waitFor(() => expect(queueOf(client, 't')).toMatchObject([{ text: 'Not sent yet' }]));
});
