// The skills that a currency sign offers.
import { fuzzyScore } from '@/lib/fuzzy-score';

import type { SuggestionGroup, SuggestionItem } from './suggestion';
import { firstOfEach, holdsWords, PER_GROUP, ranked, rankOfScores, withRows } from './suggestion';

export interface SkillEntry {
  name: string;
  description: string;
}

export const GROUP_PROJECT = 'Project';
export const GROUP_DEVICE = 'This device';
export const GROUP_AGENT = 'Agent';

/** Of two skills with one name the agent gets the earlier one, so only that one is offered. */
export function skillGroups(
  query: string,
  { project, device, agent }: Record<'project' | 'device' | 'agent', SkillEntry[]>,
): SuggestionGroup[] {
  // The order of these keys does two jobs: it decides which of two skills with one name wins, and
  // in which order the groups are shown.
  const sources = { [GROUP_PROJECT]: project, [GROUP_DEVICE]: device, [GROUP_AGENT]: agent };
  const all = Object.entries(sources).flatMap(([group, skills]) => skills.map((skill) => ({ ...skill, group })));
  // Duplicates go before the ranking. The other way round, a query that matches only the hidden
  // skill would offer a name that stands for a different one.
  const found = ranked(
    firstOfEach(all, ({ name }) => name),
    (skill) => skillRank(query, skill),
  ).map(({ entry }) => entry);
  return withRows(
    Object.keys(sources).map((label) => ({
      label,
      items: found
        .filter(({ group }) => group === label)
        .slice(0, PER_GROUP)
        .map(skillRow),
    })),
  );
}

/**
 * The name must contain the query as it is typed, and the description must hold each of its words;
 * the fuzzy score then only sets the order. A name score of 10 gives rank -40 and so comes before
 * a description score of 30 with rank -30.
 */
function skillRank(query: string, { name, description }: SkillEntry) {
  const byName = name.toLowerCase().includes(query.toLowerCase()) ? fuzzyScore(query, name) : undefined;
  const byDescription = holdsWords(description, query) ? fuzzyScore(query, description) : undefined;
  return rankOfScores(byName, byDescription);
}

const skillRow = ({ name, description, group }: SkillEntry & { group: string }): SuggestionItem => ({
  key: `skill:${group}:${name}`,
  icon: 'layers',
  label: `$${name}`,
  detail: description || undefined,
  insert: `$${name} `,
});
