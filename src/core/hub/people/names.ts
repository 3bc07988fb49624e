import type { Member } from './records';

export const FORMER_MEMBER = 'Former member';
const AGENT_SUFFIX = ' · agent';

/** An agent may have neither a name nor an e-mail. */
type Named = Partial<Pick<Member, 'name' | 'email'>>;

/** The name, or without one the e-mail up to its at sign. */
export const displayName = ({ name, email = '' }: Named) => name || email.split('@')[0] || email;

/** Undefined while the people are not loaded yet. */
export function personName(people: (Named & { id: string })[] | undefined, id: string): string | undefined {
  if (!people) return undefined;
  const person = people.find((one) => one.id === id);
  return person ? displayName(person) : FORMER_MEMBER;
}

export const isAgentMember = ({ kind }: Pick<Member, 'kind'>) => kind === 'agent';

/** The members to choose from. `current` stays a choice when that member has left. */
export function memberOptions(members: Member[] | undefined, current?: string) {
  if (!members) return [];
  const options = members.map((member) => ({
    /** The member's id. */
    value: member.id,
    label: displayName(member) + (isAgentMember(member) ? AGENT_SUFFIX : ''),
  }));
  if (current && !members.some(({ id }) => id === current)) options.push({ value: current, label: FORMER_MEMBER });
  return options;
}
