// The commands and skills that "/" offers.
import type { AgentCapabilities } from '@/core/hub/threads/records';
import { fuzzyScore } from '@/lib/fuzzy-score';

import type { SkillEntry } from './skill-groups';
import type { SuggestionGroup } from './suggestion';
import { firstOfEach, holdsWords, ranked, rankOfScores, withRows } from './suggestion';

export interface SlashItem {
  /** The name without the "/". */
  name: string;
  description: string;
  argumentHint: string;
  skill: boolean;
  /** It works only as the first word of a message. */
  startOnly?: boolean;
}

export const SLASH_LIMIT = 50;

/** The hub carries these out itself. */
export const ORVANE_COMMANDS: readonly SlashItem[] = [
  {
    name: 'btw',
    description:
      'Start a side chat with a question, without interrupting the agent. It answers beside the session, read-only, never in the conversation.',
    argumentHint: '<question>',
    skill: false,
    startOnly: true,
  },
];

const nameOf = ({ name }: SlashItem) => name;
const rowKey = ({ name }: SlashItem) => `command:${name}`;
const skillItem = ({ name, description }: SkillEntry): SlashItem => ({
  name,
  description,
  argumentHint: '',
  skill: true,
});

export function slashItems(capabilities: AgentCapabilities | null | undefined, own = ORVANE_COMMANDS): SlashItem[] {
  const { commands = [], skills = [] } = capabilities ?? {};
  const offered = commands.map(({ name, description = '', argument_hint = '' }) => ({
    name,
    description,
    argumentHint: argument_hint,
    skill: skills.includes(name),
  }));
  return firstOfEach([...own, ...offered, ...skills.map((name) => skillItem({ name, description: '' }))], nameOf);
}

export const slashItemsAt = (items: SlashItem[], atStart: boolean) =>
  atStart ? items : items.filter(({ startOnly }) => !startOnly);

/** Before there is a session, nothing is known of its agent's commands. */
export const newSessionSlash = (project: SkillEntry[], device: SkillEntry[]) =>
  firstOfEach([...project, ...device].map(skillItem), nameOf);

/** The best first. Items that match only by their letters in order are offered when nothing matches better. */
export function filterSlash(items: SlashItem[], query: string): SlashItem[] {
  const holds = (text: string) => holdsWords(text, query, /\s+/);
  const found = ranked(items, ({ name, description }) =>
    rankOfScores(fuzzyScore(query, name), holds(description) ? fuzzyScore(query, description) : undefined),
  ).map(({ entry }) => entry);
  const strict = found.filter(({ name, description }) => holds(name) || holds(description));
  return (strict.length > 0 ? strict : found).slice(0, SLASH_LIMIT);
}

export function commandGroups(items: SlashItem[]): SuggestionGroup[] {
  const rows = items.map((item) => ({
    key: rowKey(item),
    label: `/${item.name}`,
    insert: `/${item.name} `,
    argument: item.argumentHint || undefined,
    detail: item.description || undefined,
    pill: item.skill ? 'skill' : undefined,
  }));
  return withRows([{ label: '', items: rows }]);
}

/** These commands have keys of their own on the phone. Typed by hand they still work. */
export function withoutOrvaneCommands(groups: SuggestionGroup[]): SuggestionGroup[] {
  const own = ORVANE_COMMANDS.map(rowKey);
  return withRows(groups.map(({ label, items }) => ({ label, items: items.filter(({ key }) => !own.includes(key)) })));
}
