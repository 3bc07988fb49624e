import type { MemberCalls, OpenCalls } from '../calls';
import { find } from '../hub-error';

export const peopleOpenCalls: OpenCalls = {
  'GET /meta': ({ request }) => ({
    google_sign_in: true,
    email_links: false,
    open_signup: false,
    version: '4.2.0',
    public_url: new URL(request.url).origin,
  }),
};

export const peopleCalls: MemberCalls = {
  'GET /me': ({ company, person, userId }) => {
    const member = find(company.members, ({ id }) => id === userId, 'member');
    return {
      user: { id: member.id, name: member.name, email: member.email },
      person_id: person.id,
      role: member.role,
      workspace: { id: company.id, name: company.name, auto_named: company.autoNamed },
      has_password: person.password !== undefined,
      settings: member.settings,
    };
  },
  'GET /members': ({ company }) => ({
    members: company.members.map(({ id, name, email, kind, role }) => ({ id, name, email, kind, role })),
  }),
};
