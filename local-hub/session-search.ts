/*
 * Finds typed text in a company's sessions, whatever its case, and gives each hit a marked
 * snippet. Titles, branches, repository names and logged messages are searched session by session,
 * and the joined list is cut to a fixed length at the end.
 */
import type { SessionHit } from '@/core/hub/threads/records';
import { KIND } from '@/core/session/log/log-event';
import { textOf } from '@/lib/wire-data';

import type { Company } from './company';

const MOST_HITS = 60;
const MOST_MESSAGES = 3;
const AROUND = 60;

/** The stretch around the first match, with the match marked. */
function snippet(text: string, words: string) {
  const at = text.toLowerCase().indexOf(words);
  if (at < 0) return undefined;
  const end = at + words.length;
  const before = text.slice(Math.max(at - AROUND, 0), at);
  // A match at 100 keeps characters 40 to 99 before it, behind an ellipsis. One at 60 or less
  // keeps all of them and needs none.
  return `${at > AROUND ? '…' : ''}${before}⟦${text.slice(at, end)}⟧${text.slice(end, end + AROUND)}`;
}

export function searchSessions(company: Company, typed: string): SessionHit[] {
  const words = typed.trim().toLowerCase();
  if (words === '') return [];
  const hits = company.threads.flatMap((thread) => {
    const field = (name: SessionHit['field'], text: string): SessionHit[] => {
      const found = snippet(text, words);
      return found === undefined ? [] : [{ thread, field: name, snippet: found }];
    };
    const messages = company.logs
      .get(thread.id)
      .filter(({ kind }) => kind === KIND.message || kind === KIND.text)
      .flatMap(({ kind, data, seq, at }) =>
        field('message', textOf(data.text)).map((hit): SessionHit => ({
          ...hit,
          seq,
          at,
          from: kind === KIND.message ? 'you' : 'agent',
        })),
      );
    // Of the message hits only the last three stay, newest first.
    return [
      ...field('title', thread.title),
      ...field('branch', thread.branch),
      ...thread.repos.flatMap(({ name }) => field('repository', name)),
      ...messages.slice(-MOST_MESSAGES).reverse(),
    ];
  });
  // Sessions late in the company's list lose their hits first.
  return hits.slice(0, MOST_HITS);
}
