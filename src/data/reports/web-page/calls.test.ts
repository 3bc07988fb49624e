/*
 * Builds an export address from a report's ask and reads its parameters back, then gives the
 * page's address parser one project id that is a UUID and one that is not.
 */
import { parseReportSearch, reportExportUrl } from './calls';

const PROJECT = '0b0c7c3e-5a51-4c4e-9c0e-1f2d3c4b5a69';

test('a report is exported for the same range, project and person as it is shown', () => {
  const ask = { from: '2025-03-03', to: '2025-03-10', bucket: 'day', tz: 'Europe/Dublin', project: PROJECT } as const;
  // The export address comes without a host, and URL cannot parse it alone, so any host will do
  // here.
  const address = new URL(reportExportUrl(ask, 'model', 'mara'), 'https://hub.example');
  expect(Object.fromEntries(address.searchParams)).toEqual({ ...ask, by: 'model', user: 'mara' });
});

test.each([
  [{ range: 'quarter', project: PROJECT }, { project: PROJECT }],
  [{ range: 'nonsense', project: '1; drop' }, {}],
])('of the address %j the page takes %j', (search, taken) => {
  expect(parseReportSearch(search)).toMatchObject(taken);
  // An expected {} matches every object, so only this line shows that the malformed project was
  // dropped.
  expect(parseReportSearch(search)).not.toHaveProperty('project', '1; drop');
});
