import type { CompanyRole, Member } from '../records';

export interface MemberChange {
  role?: CompanyRole;
  leads?: boolean;
  can_view_reports?: boolean;
}

export interface Invite {
  id: string;
  email: string;
  role: CompanyRole;
}

/** A key with which the person's own programs call the hub. */
export interface AccessToken {
  id: string;
  name: string;
  created_at: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'PATCH /members/{user_id}': { body: MemberChange; answer: Member };
    'DELETE /members/{user_id}': { answer: void };
    'GET /invites': { answer: { invites: Invite[] } };
    'POST /invites': { body: Omit<Invite, 'id'>; answer: Invite };
    'DELETE /invites/{id}': { answer: void };
    'GET /tokens': { answer: { tokens: AccessToken[] } };
    'POST /tokens': { body: { name: string }; answer: AccessToken & { secret: string } };
    'DELETE /tokens/{id}': { answer: void };
    'GET /settings/mail': { answer: { sender: string } };
    'POST /settings/mail/test': { answer: void };
  }
}
