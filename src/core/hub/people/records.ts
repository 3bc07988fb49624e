// The signed-in person, the company's members and the hub's own facts, as the hub sends them.

/** "custom" stands for a role that the company made itself. */
export type CompanyRole = 'owner' | 'admin' | 'member' | 'viewer' | 'guest' | 'billing' | 'custom';

/** The person's defaults for sessions. */
export interface MySettings {
  auto_settle: 'idle_day' | 'never';
  auto_compact: 'agent' | 'at' | 'off';
  /** With "at"; 0 means near the end of the context window. */
  auto_compact_tokens: number;
}

export interface MeRecord {
  /** The person in the current company. Their name may be empty; the e-mail stands in then. */
  user: { id: string; name: string; email: string };
  /** The same in every company. */
  person_id: string;
  role: CompanyRole;
  /** `auto_named`: the hub chose the company's name and nobody has confirmed it. */
  workspace: { id: string; name: string; auto_named: boolean };
  /** Missing: only an owner may. */
  may_view_reports?: boolean;
  has_password?: boolean;
  settings: MySettings;
}

export interface Member {
  id: string;
  /** May be empty. */
  name: string;
  email: string;
  /** "agent" for an agent; any other word is a person. */
  kind: string;
  role: CompanyRole;
}

/** What messages, issues and comments carry when an agent wrote them. */
export interface ByAgent {
  author_agent?: AgentAuthor;
  /** The user whom the agent worked for; without one it is the author. */
  on_behalf_of?: string;
}

export interface AgentAuthor {
  /** The agent's member id. */
  id?: string;
  name: string;
  /** "custom" for an agent of the company; any other word is one that ran in a person's session. */
  kind: string;
  /** The face and the colour name of a custom agent. */
  avatar?: string;
  color?: string;
}

export interface HubMeta {
  google_sign_in: boolean;
  email_links: boolean;
  open_signup: boolean;
  version: string;
  public_url: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /meta': { answer: HubMeta };
    'GET /me': { answer: MeRecord };
    'PUT /me/name': { body: { name: string }; answer: void };
    'PATCH /me/settings': { body: Partial<MySettings>; answer: void };
    'PUT /me/password': { body: { current_password?: string; new_password: string }; answer: void };
    'GET /members': { answer: { members: Member[] } };
  }
}
