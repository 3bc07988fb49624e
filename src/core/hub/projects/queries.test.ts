import { testPhone } from 'local-hub/testing/phone';

import { projectQuery, projectsQuery } from './queries';
import { projectMemberRolesQuery } from './manage/queries';

const { client } = testPhone();

test('a project that the person may not open is listed, but closed', async () => {
  const projects = await client.fetchQuery(projectsQuery);
  const payroll = projects.find(({ key }) => key === 'PAY');
  expect(payroll).toMatchObject({ name: 'Payroll', member: false });
  expect(payroll).not.toHaveProperty('visibility');
  await expect(client.fetchQuery(projectQuery('payroll'))).rejects.toMatchObject({ status: 403 });
});

test('the roles in a project, by user', async () => {
  const roles = await client.fetchQuery(projectMemberRolesQuery('relay'));
  expect(roles.get('tidewater-yuki')).toBe('member');
  expect(roles.has('tidewater-tom')).toBe(false);
});
