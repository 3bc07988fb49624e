/*
 * Answers for the visitor's own account and for the members, invitations and access tokens of the
 * company. Two records stand behind a visitor: the member, found by userId, has the name, role and
 * settings in this company, while the person has the password and the sessions. Changes to members
 * and invitations need an owner or admin, and that check comes before anything is looked up or
 * written. Afterwards the company is told, so that open lists can refresh.
 */
import type { Member } from '@/core/hub/people/records';

import type { MemberCalls, MemberVisit, OpenCalls, Visitor } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import type { CompanyMember } from '../sample/people';

/**
 * Names each field that goes out, so the settings and whatever else a member's record gains stay
 * behind until they are added here.
 */
const shown = ({ id, name, email, kind, role }: CompanyMember): Member => ({ id, name, email, kind, role });

/**
 * Asks for no more than the company, so it serves a Visitor and a full visit alike.
 */
const memberOf = ({ company }: Pick<MemberVisit, 'company'>, userId: string) => byId(company.members, userId, 'member');

/** Whether the visitor runs the company. */
export const isAdmin = (visit: Visitor) => ['owner', 'admin'].includes(memberOf(visit, visit.userId).role);

/**
 * Returns nothing and throws on refusal, so it has to be called before the first change. It also
 * serves as a whole call by itself, for the test mail.
 */
export function requireAdmin(visit: Visitor) {
  if (!isAdmin(visit)) {
    throw new HubError(403, 'not_allowed', 'Only owners and admins of the company can do this.');
  }
}

/**
 * Goes to everyone in the company, without a filter. Invitations are announced this way too, with
 * the invitation's id in place of a member's.
 */
export function tellMember({ hub, company }: Pick<MemberVisit, 'hub' | 'company'>, id: string) {
  hub.announce(company, { type: 'member.changed', data: { id } });
}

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
  'GET /me': (visit) => {
    const { company, person } = visit;
    const { id, name, email, role, settings } = memberOf(visit, visit.userId);
    return {
      user: { id, name, email },
      person_id: person.id,
      role,
      workspace: { id: company.id, name: company.name, auto_named: company.autoNamed },
      has_password: person.password !== undefined,
      settings,
    };
  },

  'PUT /me/name': (visit) => {
    // An empty name is allowed: the e-mail stands in for it.
    if (visit.body?.name !== '') requireTexts(visit.body, 'name');
    // Changes the name in this company's member record; the person's record is left as it is.
    memberOf(visit, visit.userId).name = visit.body.name;
    tellMember(visit, visit.userId);
  },

  'PATCH /me/settings': (visit) => void Object.assign(memberOf(visit, visit.userId).settings, visit.body),

  'PUT /me/password': ({ hub, session, person, body }) => {
    requireTexts(body, 'new_password');
    // Somebody who has no password yet sets the first one without giving a current one.
    if (person.password !== undefined && person.password !== body.current_password) {
      throw new HubError(403, 'wrong_password', 'The current password is not right.');
    }
    // Replacing a password ends the person's other sessions but keeps the one that asks; a first
    // password ends none. This must run before the new password is stored, or a first one would
    // look like a replacement.
    if (person.password !== undefined) {
      // The filter makes a list of its own, so ending sessions in the loop cannot disturb the
      // loop.
      const others = hub.sessions().filter((other) => other.personId === person.id && other !== session);
      for (const { token } of others) hub.endSession(token);
    }
    person.password = body.new_password;
  },

  'GET /members': ({ company }) => ({ members: company.members.map(shown) }),

  'PATCH /members/{user_id}': (visit) => {
    requireAdmin(visit);
    const member = memberOf(visit, visit.path.user_id);
    // A missing or empty role leaves the old one; the member is announced all the same.
    if (visit.body.role) member.role = visit.body.role;
    tellMember(visit, member.id);
    return shown(member);
  },

  'DELETE /members/{user_id}': (visit) => {
    requireAdmin(visit);
    const member = memberOf(visit, visit.path.user_id);
    // The list is replaced and not changed in place, so whoever still holds the old array does not
    // see the removal.
    visit.company.members = visit.company.members.filter((one) => one !== member);
    tellMember(visit, member.id);
  },

  'GET /invites': ({ company }) => ({ invites: company.invites }),

  'POST /invites': (visit) => {
    requireAdmin(visit);
    requireTexts(visit.body, 'email', 'role');
    const invite = { id: crypto.randomUUID(), email: visit.body.email, role: visit.body.role };
    visit.company.invites.push(invite);
    // Sent after the invitation is in the list, so a screen that reloads at once finds it there.
    tellMember(visit, invite.id);
    return invite;
  },

  'DELETE /invites/{id}': (visit) => {
    requireAdmin(visit);
    const invite = byId(visit.company.invites, visit.path.id, 'invitation');
    visit.company.invites = visit.company.invites.filter((one) => one !== invite);
    tellMember(visit, invite.id);
  },

  'GET /tokens': ({ company, userId }) => ({
    tokens: company.tokens.filter(({ ownerId }) => ownerId === userId).map(({ ownerId: _, ...token }) => token),
  }),

  'POST /tokens': ({ company, userId, hub, body }) => {
    requireTexts(body, 'name');
    const token = { id: crypto.randomUUID(), name: body.name, created_at: hub.now().toISOString() };
    // The stored record gets the owner but no secret. The secret is made for the answer below, and
    // the list of tokens cannot show it again.
    company.tokens.push({ ...token, ownerId: userId });
    return { ...token, secret: crypto.randomUUID() };
  },

  'DELETE /tokens/{id}': ({ company, userId, path }) => {
    // The owner is part of the search, so another user's token is reported in the same way as one
    // that does not exist.
    const token = find(company.tokens, ({ id, ownerId }) => id === path.id && ownerId === userId, 'token');
    company.tokens = company.tokens.filter((one) => one !== token);
  },

  'POST /settings/mail/test': requireAdmin,
};
