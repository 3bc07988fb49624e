/*
 * Checks how a page's query is turned into a usage search, including which values are dropped.
 */
import { parseUsageSearch } from './usage-search';

const machine = '0A1b2c3d-0000-4000-8000-0123456789ab';

// The tab `limits` wins over the metric. In the last row nothing is kept, and `toString` must not
// pass as a range just because objects inherit that name.
test.each([
  [{ tab: 'limits', metric: 'tokens', range: '30d', by: 'model' }, { view: 'limits' }],
  [
    { metric: 'tokens', range: '7d', scope: 'company', by: 'hour' },
    { view: 'tokens', range: '7d', scope: 'company', by: 'hour' },
  ],
  [
    { machine, provider: 'claude' },
    { machine, provider: 'claude' },
  ],
  [{ view: 'cost', range: 'toString', by: 3, machine: 'laptop', provider: 'Claude', scope: 'mine' }, {}],
])('%j asks for %j', (query, search) => expect(parseUsageSearch(query)).toEqual(search));
