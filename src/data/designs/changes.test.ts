import { catchCalls } from 'local-hub/testing/caught-calls';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import {
  handoffDesign,
  useCreateComment,
  useCreateDesign,
  useMoveFrame,
  useResolveComment,
  useSetProjectDesigner,
  useUpdateDesign,
  useUpdateFrame,
} from './web-page/changes';
import {
  companyDesignSystemKeys,
  designSystemQuery,
  useChooseProjectDesignSystem,
  useCreateCompanyDesignSystem,
  useUpdateCompanyDesignSystem,
} from './manage/design-systems';
import { designKeys } from './queries';
import { commentsKey } from './web-page/queries';
import type { DesignRecord } from './records';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

const frame = { id: 'f', name: 'Phone', width: 390, height: 844, current_version: 1, x: 0, y: 0 };
const design: DesignRecord = { id: 'd', project_id: 'p', title: 'Tides', runner: 'designer', frames: [frame] };
const D = designKeys.design('d');

const keys = {
  design: D,
  comments: commentsKey('d'),
  project: designKeys.project('p'),
  versions: designKeys.versions('f'),
  designer: designKeys.designer('p'),
  system: designSystemQuery('p').queryKey,
  systems: companyDesignSystemKeys.list,
};
const stale = () =>
  Object.entries(keys).flatMap(([name, key]) => (client.getQueryState(key)?.isInvalidated ? name : []));

beforeEach(() => {
  client.clear();
  for (const key of Object.values(keys)) client.setQueryData(key, 'held');
  client.setQueryData(D, design);
});

type Key = keyof typeof keys;

test.each<[request: string, make: () => Promise<unknown>, body: unknown, left: Key[], written: Key | '']>([
  ['POST /projects/p/designs', () => change(() => useCreateDesign('p'), { a: 1 }), { a: 1 }, ['project'], 'design'],
  [
    'PATCH /designs/d',
    () => change(() => useUpdateDesign('d'), { a: 1 }),
    { a: 1 },
    ['design', 'comments', 'project'],
    '',
  ],
  [
    'POST /frames/f/comments',
    () => change(() => useCreateComment('d'), { frameId: 'f', text: 'Hm' }),
    { text: 'Hm' },
    ['comments'],
    '',
  ],
  ['POST /design-comments/c/resolve', () => change(() => useResolveComment('d'), 'c'), undefined, ['comments'], ''],
  ['PUT /projects/p/designer', () => change(() => useSetProjectDesigner('p'), 'a'), { agent_id: 'a' }, [], 'designer'],
  ['POST /design-systems', () => change(useCreateCompanyDesignSystem, { a: 1 }), { a: 1 }, ['systems'], ''],
  [
    'PATCH /design-systems/s',
    () => change(() => useUpdateCompanyDesignSystem('s'), { a: 1 }),
    { a: 1 },
    ['system', 'systems'],
    '',
  ],
  [
    'PUT /projects/p/design-system/choice',
    () => change(() => useChooseProjectDesignSystem('p'), 's'),
    { design_system_id: 's' },
    ['systems'],
    'system',
  ],
])('%s', async (request, make, body, left, written) => {
  const answer = { ...design, title: 'New' };
  const sent = catchCalls(answer);
  await make();
  expect(sent).toEqual([{ request, body }]);
  expect(stale()).toEqual(left);
  if (written) expect(client.getQueryData(keys[written])).toMatchObject(answer);
});

test('a changed frame stands in its design', async () => {
  catchCalls({ ...frame, name: 'Tablet', current_version: 2 });
  await change(() => useUpdateFrame('d'), { frameId: 'f', body: { name: 'Tablet' } });
  expect(client.getQueryData(D)).toEqual({ ...design, frames: [{ ...frame, name: 'Tablet', current_version: 2 }] });
  expect(stale()).toEqual(['versions']);
});

test.each([
  [200, { x: 5, y: 6 }],
  [422, { x: 0, y: 0 }],
])('a frame that is moved, with the answer %d', async (status, place) => {
  let during: unknown;
  globalThis.fetch = async () => {
    during = client.getQueryData<DesignRecord>(D)?.frames;
    return Response.json({ ...frame, ...place }, { status });
  };
  await change(() => useMoveFrame('d'), { frameId: 'f', x: 5, y: 6 });
  expect(during).toEqual([{ ...frame, x: 5, y: 6 }]);
  expect(client.getQueryData(D)).toEqual({ ...design, frames: [{ ...frame, ...place }] });
  expect(stale()).toEqual(['design', 'comments']);
});

test('a design is handed to those who build it', async () => {
  const sent = catchCalls({ done: true });
  await expect(handoffDesign('d', { to: 's' })).resolves.toEqual({ done: true });
  expect(sent).toEqual([{ request: 'POST /designs/d/handoff', body: { to: 's' } }]);
});
