// Who works where. The same people can belong to both companies, with a member id in each.
import type { AccessToken, Invite } from '@/core/hub/people/manage/records';
import type { AgentAuthor, ByAgent, CompanyRole, Member, MySettings } from '@/core/hub/people/records';

import type { CompanySeed, Person } from '../seed';

/**
 * Defines the two companies' people and agents and the ids by which other sample data refers to
 * them. A person has one account and a separate member id in each company, which samplePeople
 * derives from the account and the table of roles. userId and authorOf yield ids for Tidewater
 * only, so records that use them belong to that company.
 */
export const TIDEWATER = 'tidewater';
export const LANTERN = 'lantern';

/**
 * Ids need the prefix "p-", because samplePeople cuts off two characters to form a member id. A
 * password or second factor may be missing, and a name may be empty, so readers of this list must
 * allow for both.
 */
export const people: Person[] = [
  { id: 'p-mara', name: 'Mara Lindqvist', email: 'mara@tidewater.example', password: 'harbour' },
  {
    id: 'p-jonas',
    name: 'Jonas Okafor',
    email: 'jonas@tidewater.example',
    password: 'harbour',
    secondFactor: '246810',
  },
  { id: 'p-ines', name: 'Inês Carvalho', email: 'ines@tidewater.example', password: 'harbour' },
  { id: 'p-tom', name: 'Tom Achterberg', email: 'tom@tidewater.example' },
  { id: 'p-yuki', name: 'Yuki Tanabe', email: 'yuki@tidewater.example' },
  { id: 'p-priya', name: 'Priya Raman', email: 'priya@tidewater.example' },
  { id: 'p-leon', name: 'Leon Brandt-Hohenfels', email: 'leon@tidewater.example' },
  { id: 'p-sade', name: '', email: 'sade@tidewater.example' },
];

/**
 * Also decides who belongs to a company: whoever has no entry under it does not become a member
 * there.
 */
const roles: Record<string, Record<string, CompanyRole>> = {
  [TIDEWATER]: {
    'p-mara': 'owner',
    'p-jonas': 'admin',
    'p-ines': 'member',
    'p-tom': 'member',
    'p-yuki': 'member',
    'p-priya': 'member',
    'p-leon': 'viewer',
    'p-sade': 'guest',
  },
  [LANTERN]: { 'p-jonas': 'owner', 'p-mara': 'member' },
};

/** The agents that Tidewater made itself. They are members like everybody else. */
export const agents = {
  scout: { id: 'agent-scout', name: 'Scout', kind: 'custom', avatar: '🧭', color: 'sea' },
  keeper: { id: 'agent-keeper', name: 'Lighthouse Keeper', kind: 'custom', avatar: '🗼', color: 'amber' },
  quill: { id: 'agent-quill', name: 'Quill', kind: 'custom', avatar: '', color: 'violet' },
  pilot: { id: 'agent-pilot', name: 'Pilot', kind: 'custom', avatar: '⚓', color: 'sky' },
} satisfies Record<string, AgentAuthor>;

/** Who wrote something: a person, an agent of the company, or "claude", which ran in a session of Mara’s. */
export type Author =
  keyof typeof agents | 'claude' | 'mara' | 'jonas' | 'ines' | 'tom' | 'yuki' | 'priya' | 'leon' | 'sade';

const isAgent = (author: Author): author is keyof typeof agents => author in agents;

/** The person's id as a member of Tidewater. */
export const userId = (author: Author): string => {
  // Claude is not in agents; without this line its id would be "tidewater-claude", which no member
  // has.
  if (author === 'claude') return userId('mara');
  return isAgent(author) ? agents[author].id : `${TIDEWATER}-${author}`;
};

/** The fields with which a record names its author. */
export function authorOf(author: Author): { author_id: string } & ByAgent {
  const author_id = userId(author);
  // The author stays Mara, as the work ran in her session, and the agent is named beside her.
  if (author === 'claude') return { author_id, author_agent: { name: 'Claude Code', kind: 'claude' } };
  // An agent of the company is a member and so the author itself; Mara is then named as the one it
  // acted for.
  return isAgent(author) ? { author_id, author_agent: agents[author], on_behalf_of: userId('mara') } : { author_id };
}

export interface CompanyMember extends Member {
  /** Missing for an agent. */
  personId?: string;
  settings: MySettings;
}

/**
 * Copied for each member below, so that a change to one person's settings does not reach the
 * others.
 */
const settings: MySettings = { auto_settle: 'idle_day', auto_compact: 'agent', auto_compact_tokens: 0 };

export function samplePeople({ id: company }: CompanySeed) {
  // Returning an empty list drops a person without a role. Jonas, "p-jonas", becomes
  // "tidewater-jonas" in one company and "lantern-jonas" in the other, and personId leads both
  // back to the same account.
  const members: CompanyMember[] = people.flatMap((person) => {
    const role = roles[company]?.[person.id];
    if (!role) return [];
    const { name, email } = person;
    const id = `${company}-${person.id.slice(2)}`;
    return { id, name, email, kind: 'person', role, personId: person.id, settings: { ...settings } };
  });
  if (company === TIDEWATER) {
    for (const { id, name } of Object.values(agents)) {
      // An agent keeps its id without a company prefix, as userId returns it, and has no email or
      // personId.
      members.push({ id, name, email: '', kind: 'agent', role: 'member', settings: { ...settings } });
    }
  }
  const invites: Invite[] = [{ id: 'invite-1', email: 'greta@tidewater.example', role: 'member' }];
  const tokens: (AccessToken & { ownerId: string })[] = [];
  return { members, invites: company === TIDEWATER ? invites : [], tokens };
}
