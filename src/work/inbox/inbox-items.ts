// What the inbox shows, from all that waits for the person.
import type { InboxRecord, Mention } from '@/data/chat/records';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { inCard } from '@/ui/components/lists/card-cell';
import type { IssueItem } from '@/work/issues/issue-items';
import { issueItems } from '@/work/issues/issue-items';

/** How many of each wait, in the order in which they are named. */
export type Waiting = Record<'session' | 'mention' | 'issue' | 'question' | 'digest', number>;

export const nothingWaits = (waiting: Waiting) => Object.values(waiting).every((count) => count === 0);

/** The subtitle may take two lines, and never breaks between a number and its word. */
export const inboxSubtitle = (waiting: Waiting) =>
  dotted(...Object.entries(waiting).map(([noun, count]) => count > 0 && counted(count, noun).replace(' ', '\u00a0'))) ||
  'Nothing waits for you';

export type InboxItem =
  | IssueItem
  | ({ kind: 'mention'; key: string; mention: Mention; read: boolean } & CardPlace)
  | { kind: 'mentions'; key: string; count: number }
  | { kind: 'no-mentions'; key: string }
  | { kind: 'heading'; key: string; label: string; count: number };

const mentionItems = (mentions: Mention[], read: boolean) =>
  inCard(mentions.map((mention) => ({ kind: 'mention' as const, key: mention.message.id, mention, read })));

const section = (label: string, rows: InboxItem[]): InboxItem[] =>
  rows.length === 0 ? [] : [{ kind: 'heading', key: label, label, count: rows.length }, ...rows];

/** The mentions and the assigned issues. */
export function inboxItems({ mentions, read_mentions = [], assigned }: InboxRecord, withRead: boolean): InboxItem[] {
  const items: InboxItem[] = [];
  if (mentions.length > 0 || withRead || read_mentions.length > 0) {
    items.push({ kind: 'mentions', key: 'mentions', count: mentions.length }, ...mentionItems(mentions, false));
    if (mentions.length === 0) items.push({ kind: 'no-mentions', key: 'no-mentions' });
  }
  if (withRead) items.push(...section('Read', mentionItems(read_mentions, true)));
  return [...items, ...section('Assigned to you', issueItems(assigned))];
}
