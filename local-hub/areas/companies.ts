import type {} from '@/data/companies/records';

import type { MemberCalls } from '../calls';
import { find } from '../hub-error';

export const companyCalls: MemberCalls = {
  'GET /companies': ({ hub, person, company: current }) => ({
    companies: hub.companies.flatMap((company) => {
      const { id, name, members, projects } = company;
      const me = members.find(({ personId }) => personId === person.id);
      if (!me) return [];
      const people = members.filter(({ kind }) => kind === 'person').length;
      return [{ id, name, projects: projects.length, members: people, role: me.role, current: company === current }];
    }),
  }),
  'POST /companies/{id}/switch': ({ hub, person, session, path }) => {
    const mine = hub.companies.filter(({ members }) => members.some(({ personId }) => personId === person.id));
    hub.switchCompany(session, find(mine, ({ id }) => id === path.id, 'company').id);
  },
};
