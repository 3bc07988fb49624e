/*
 * Turns an entry of an issue's history into the words that a screen shows. `activityWords` settles
 * who acted and for whom, and has `phrase` word each change. Names come from the members, with a
 * general word where none is found.
 */
import { personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { stateName } from '@/data/state-names';
import { textOf } from '@/lib/wire-data';

import type { IssueActivityEntry, IssueFieldChange } from './records';
import { PLATFORM } from './records';
import { PRIORITY_LABELS } from './words';

const PLATFORM_NAME = 'Orvane';

const PRIORITIES = new Map(Object.entries(PRIORITY_LABELS));

export interface ActivityWords {
  who: string;
  /** The person behind an agent. */
  onBehalfOf?: string;
  /** One phrase for each change: "moved this to Done". */
  what: string[];
}

export function activityWords(entry: IssueActivityEntry, members: Member[] | undefined): ActivityWords {
  // Whoever acted for nobody else stands for himself, so `person` below can be worked out the same
  // way in both cases.
  const { kind, author_agent, changes, actor_id, on_behalf_of = actor_id } = entry;
  const person = (on_behalf_of !== PLATFORM && personName(members, on_behalf_of)) || PLATFORM_NAME;
  const what = kind === 'created' ? ['opened this'] : changes.map((change) => phrase(change, members));
  return author_agent ? { who: author_agent.name, onBehalfOf: person, what } : { who: person, what };
}

function phrase({ field, old, new: value }: IssueFieldChange, members: Member[] | undefined): string {
  const text = textOf(value);
  const some = Array.isArray(value) && value.length > 0;
  // When somebody is unassigned the new value is empty, so the old id gives the name: from "ada"
  // to null reads "unassigned Ada".
  const person = personName(members, text || textOf(old)) ?? 'someone';
  const phrases = {
    title: `renamed this to “${text}”`,
    description: 'changed the description',
    state: `moved this to ${stateName(text)}`,
    priority: text === 'none' ? 'cleared the priority' : `set the priority to ${PRIORITIES.get(text) ?? text}`,
    assignee_id: `${text ? 'assigned' : 'unassigned'} ${person}`,
    milestone_id: text ? 'set the milestone' : 'cleared the milestone',
    label_ids: some ? 'changed the labels' : 'removed the labels',
    repository_ids: some ? 'changed the repositories' : 'removed the repositories',
  };
  // A field's name comes from the hub. A Map holds only the keys put into it, so "toString" gets
  // the general phrase.
  return new Map(Object.entries(phrases)).get(field) ?? 'changed it';
}
