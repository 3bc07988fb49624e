import { createQueryClient } from '@/core/hub/query-client';

import { applyDesignEvent, parseDesignEvent } from './live-events';
import { designKeys } from './queries';

const parse = (message: object) => parseDesignEvent(JSON.stringify(message));

test.each([
  [
    'the project beside the data comes first',
    { type: 'design.updated', project_id: 'p', data: { design_id: 'd', id: 'x', project_id: 'q' } },
    { type: 'design.updated', designId: 'd', projectId: 'p' },
  ],
  [
    'a frame, and an empty design id',
    { type: 'design.frame', data: { design_id: '', id: 'd', frame_id: 'f', version: 3 } },
    { type: 'design.frame', designId: 'd', frameId: 'f', version: 3 },
  ],
  [
    'a version that is no number',
    { type: 'design.frame', data: { id: 'd', version: '3' } },
    { type: 'design.frame', designId: 'd' },
  ],
  ['no design', { type: 'design.frame', data: { design_id: '', id: '' } }, null],
  ['no data', { type: 'design.updated', data: 'd' }, null],
  ['another type', { type: 'issue.updated', data: { id: 'design.' } }, null],
])('%s', (_name, message, event) => expect(parse(message)).toEqual(event));

test('an event makes stale what it names and leaves the pages of versions alone', () => {
  const client = createQueryClient();
  const keys = [
    designKeys.design('d'),
    [...designKeys.design('d'), 'comments'],
    designKeys.versions('f'),
    designKeys.project('p'),
    designKeys.html('f', 1),
    designKeys.design('e'),
  ];
  for (const key of keys) client.setQueryData(key, {});
  const stale = () => keys.map((key) => client.getQueryState(key)?.isInvalidated);
  applyDesignEvent(client, { type: 'design.frame', designId: 'd', frameId: 'f' });
  expect(stale()).toEqual([true, true, true, false, false, false]);
  applyDesignEvent(client, { type: 'design.updated', designId: 'd', projectId: 'p' });
  expect(stale()).toEqual([true, true, true, true, false, false]);
  client.clear();
});
