import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useCreateProject, useRemoveProjectMember } from './changes';
import { useAddProjectMember, useUpdateProject } from './manage/changes';
import { projectMembersQuery, projectQuery, projectsQuery } from './queries';

const phone = testPhone();
const { show, change } = testScreen(phone);

beforeAll(() => show(projectsQuery, projectQuery('relay'), projectMembersQuery('relay')));

const relay = { projectId: 'relay', userId: 'tidewater-tom' };

test.each([
  [
    'POST /projects',
    () => change(useCreateProject, { name: 'Tide clock', key: 'CLOCK', visibility: 'open' }),
    ['GET /projects'],
    true,
  ],
  [
    'PATCH /projects/relay',
    () => change(useUpdateProject, { id: 'relay', changes: { name: 'Relay' } }),
    ['GET /projects', 'GET /projects/relay'],
    true,
  ],
  [
    'PUT /projects/relay/members/tidewater-tom',
    () => change(useAddProjectMember, relay),
    ['GET /projects', 'GET /projects/relay/members'],
    true,
  ],
  [
    'DELETE /projects/relay/members/tidewater-tom',
    () => change(useRemoveProjectMember, relay),
    ['GET /projects', 'GET /projects/relay/members'],
    false,
  ],
])('%s', async (request, make, read, waited) => {
  const { asked, ...done } = await make();
  expect(asked).toEqual([request, ...read]);
  expect(done).toMatchObject({ waited });
  expect(done).not.toHaveProperty('error');
});

test('a taken key is refused', async () => {
  const { error } = await change(useCreateProject, { name: 'Harbours', key: 'HARB', visibility: 'open' });
  expect(error).toMatchObject({ status: 409, message: 'Another project has the key HARB.' });
});
