import { displayName, isAgentMember } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { byLocale } from '@/lib/by-locale';

/** Gives a copy of the list in which agents follow the people, both sorted by name. */
export const peopleFirst = <One extends Pick<Member, 'kind' | 'name' | 'email'>>(members: readonly One[]): One[] =>
  [...members].sort(
    (a, b) => Number(isAgentMember(a)) - Number(isAgentMember(b)) || byLocale(displayName(a), displayName(b)),
  );
