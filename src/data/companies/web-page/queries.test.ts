import { testPhone } from 'local-hub/testing/phone';
import { catchCalls } from 'local-hub/testing/caught-calls';

import { companyContentsQuery, locateProjectQuery, locateThreadQuery } from './queries';

const { client } = testPhone();

test.each([
  ['GET /companies/c/contents', () => client.fetchQuery(companyContentsQuery('c'))],
  ['GET /companies/locate?project_key=PAY', () => client.fetchQuery(locateProjectQuery('PAY'))],
  ['GET /companies/locate?thread_id=t', () => client.fetchQuery(locateThreadQuery('t'))],
])('%s', async (request, ask) => {
  const sent = catchCalls({ id: 'c' });
  await expect(ask()).resolves.toEqual({ id: 'c' });
  expect(sent).toEqual([{ request }]);
});

test('what is in none of the person’s companies is nowhere, and other refusals are told', async () => {
  client.clear();
  globalThis.fetch = async () => new Response('{}', { status: 404 });
  await expect(client.fetchQuery(locateProjectQuery('PAY'))).resolves.toBeNull();
  globalThis.fetch = async () => new Response('{}', { status: 403 });
  await expect(client.fetchQuery(locateThreadQuery('t'))).rejects.toMatchObject({ status: 403 });
});
