/*
 * Lists the companies a person belongs to, moves their session between them and lets whoever runs
 * one settle its name. Switching searches the person's memberships, while naming works on the
 * current company alone.
 */
import type { MemberCalls, Visitor } from '../calls';
import { byId, requireTexts } from '../hub-error';
import { requireAdmin, tellMember } from './people';

export const companyCalls: MemberCalls = {
  'GET /companies': ({ hub, person, company: current }) => ({
    companies: hub.companies.flatMap((company) => {
      const { id, name, members, projects } = company;
      const me = members.find(({ personId }) => personId === person.id);
      // Companies without a membership for this person vanish from the list, since flatMap drops
      // an empty array. Agents are members too, so people are counted by kind.
      if (!me) return [];
      const people = members.filter(({ kind }) => kind === 'person').length;
      return [{ id, name, projects: projects.length, members: people, role: me.role, current: company === current }];
    }),
  }),
  'POST /companies/{id}/switch': ({ hub, person, session, path }) => {
    const mine = hub.companies.filter(({ members }) => members.some(({ personId }) => personId === person.id));
    hub.switchCompany(session, byId(mine, path.id, 'company').id);
  },

  'PATCH /companies/{id}': (visit) => {
    const company = ownCompany(visit);
    requireTexts(visit.body, 'name');
    company.name = visit.body.name;
    // A name given by hand, or kept on purpose, ends the automatic naming.
    company.autoNamed = false;
    // Everyone's own record names the company.
    tellMember(visit, visit.userId);
  },
  'POST /companies/{id}/keep-name': (visit) => {
    ownCompany(visit).autoNamed = false;
    tellMember(visit, visit.userId);
  },
};

/** The company that a call is about: the one where the person is, and which they run. */
function ownCompany(visit: Visitor & { path: { id: string } }) {
  requireAdmin(visit);
  // Searching a list of one makes the id in the path agree with the current company; another
  // company's id is not found, even if the person runs that one too.
  return byId([visit.company], visit.path.id, 'company');
}
