// Reports that an automation makes of the platform's own figures.
import type { Automation, DigestKind } from './records';

/**
 * The values are the keys of FIGURES and DEFAULT_FIGURES. Both are records over DigestKind, so the
 * compiler asks for an entry there for each kind of that type.
 */
export const DIGEST_KINDS = [
  { value: 'usage', label: 'Company usage', hint: 'Tokens and cost at API prices, for the whole company.' },
  { value: 'people', label: "People's work", hint: 'Working time, issues closed, pull requests merged.' },
  { value: 'projects', label: 'Project progress', hint: 'Issues closed and opened, merges, sessions.' },
] as const;

export const RANGE_CHOICES = [
  { value: 'day', label: 'Last 24 hours' },
  { value: 'yesterday', label: 'Yesterday' },
  { value: 'week', label: 'Last 7 days' },
  { value: 'month', label: 'Last 30 days' },
] as const;

/**
 * The figures that each kind can show. Saving a draft filters against this table, so a value taken
 * out here also disappears from an existing digest the next time its form is saved.
 */
export const FIGURES: Record<DigestKind, readonly { value: string; label: string }[]> = {
  usage: [
    { value: 'tokens', label: 'Tokens' },
    { value: 'cost', label: 'Cost' },
    { value: 'turns', label: 'Agent turns' },
    { value: 'models', label: 'Top models' },
    { value: 'people', label: 'Top people by cost' },
  ],
  people: [
    { value: 'working', label: 'Working time' },
    { value: 'sessions', label: 'Sessions' },
    { value: 'issues_closed', label: 'Issues closed' },
    { value: 'pulls_merged', label: 'Pull requests merged' },
    { value: 'commits', label: 'Commits' },
    { value: 'tokens', label: 'Tokens' },
    { value: 'cost', label: 'Cost' },
    { value: 'projects', label: 'Top projects' },
  ],
  projects: [
    { value: 'issues_closed', label: 'Issues closed' },
    { value: 'issues_opened', label: 'Issues opened' },
    { value: 'open_issues', label: 'Open issues' },
    { value: 'pulls_merged', label: 'Pull requests merged' },
    { value: 'sessions', label: 'Sessions' },
    { value: 'tokens', label: 'Tokens' },
    { value: 'cost', label: 'Cost' },
  ],
};

/**
 * Each value must also stand under the same kind in FIGURES, or it is dropped on saving.
 */
export const DEFAULT_FIGURES: Record<DigestKind, string[]> = {
  usage: ['tokens', 'cost', 'turns', 'models'],
  people: ['working', 'issues_closed', 'pulls_merged'],
  projects: ['issues_closed', 'issues_opened', 'open_issues', 'pulls_merged'],
};

/** "Company usage, yesterday → inboxes, email" */
export function digestInWords({ digest, deliver }: Pick<Automation, 'digest' | 'deliver'>): string {
  // An automation without a digest has nothing to describe.
  if (!digest) return '';
  // A kind without a label is shown by its raw value.
  const kind = DIGEST_KINDS.find(({ value }) => value === digest.kind)?.label ?? digest.kind;
  const range = RANGE_CHOICES.find(({ value }) => value === digest.range)?.label.toLowerCase() ?? '';
  // Each place is its words or something falsy, such as false, an empty id or a length of 0, and
  // the filter keeps only the words.
  const places = [
    deliver?.inbox && 'inboxes',
    deliver?.channel_id && 'a channel',
    deliver?.dm?.length && 'direct messages',
    deliver?.email && 'email',
    deliver?.pin && 'a pinned card',
  ].filter(Boolean);
  // Weekly usage sent to inboxes and two people reads "Company usage, last 7 days → inboxes,
  // direct messages". Without any place, the arrow is left out too.
  return `${kind}, ${range}${places.length > 0 ? ` → ${places.join(', ')}` : ''}`;
}
