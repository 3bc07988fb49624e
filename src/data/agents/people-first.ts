import { displayName, isAgentMember } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { byLocale } from '@/lib/by-locale';

type Named = Pick<Member, 'kind' | 'name' | 'email'>;

/** An agent need not have an e-mail. */
const nameOf = (member: Named) => (member.email ? displayName(member) : member.name);

/** Gives a copy of the list in which agents follow the people, both sorted by name. */
export const peopleFirst = <One extends Named>(members: readonly One[]): One[] =>
  [...members].sort((a, b) => Number(isAgentMember(a)) - Number(isAgentMember(b)) || byLocale(nameOf(a), nameOf(b)));
