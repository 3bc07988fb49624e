// The search of the sessions tab. The hub finds; here its hits become one row for each session.
import { keepPreviousData, queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { LIST_PACE, threadKeys } from '@/core/hub/threads/queries';
import type { SessionHit } from '@/core/hub/threads/records';
import { shortAgo } from '@/core/hub/time-words';
import type { Thread } from '@/core/session/thread';
import { dotted } from '@/lib/dotted';

export const sessionSearchQuery = (q: string) =>
  queryOptions({
    queryKey: [...threadKeys.searches, q, ''],
    queryFn: async ({ signal }) =>
      (await unwrap(api.GET('/threads/search', { params: { query: { q } }, signal }))).hits,
    enabled: q.trim() !== '',
    placeholderData: keepPreviousData,
    meta: LIST_PACE,
  });

export interface HitGroup {
  thread: Thread;
  hits: [SessionHit, ...SessionHit[]];
}

/** The hits of each session together, in the order of their first hits. */
export function groupHits(hits: SessionHit[]): HitGroup[] {
  const groups = new Map<string, HitGroup>();
  for (const hit of hits) {
    const group = groups.get(hit.thread.id);
    if (group) group.hits.push(hit);
    else groups.set(hit.thread.id, { thread: hit.thread, hits: [hit] });
  }
  return [...groups.values()];
}

/** A hit in a message says more than one in a name. */
export const bestHit = ({ hits }: HitGroup) => hits.find(({ field }) => field === 'message') ?? hits[0];

export const FIELD_LABELS: Record<SessionHit['field'], string> = {
  title: 'Title',
  branch: 'Branch',
  repository: 'Repository',
  issue: 'Issue',
  pull_request: 'Pull request',
  message: 'Message',
};

export const FROM_LABELS = { you: 'You', agent: 'Agent' };

/** "You · 3h" for a message, else the name of the field. */
export const hitPlace = ({ field, from, at }: SessionHit) =>
  field === 'message'
    ? dotted((from && FROM_LABELS[from]) ?? FIELD_LABELS.message, at && shortAgo(at))
    : FIELD_LABELS[field];

interface SnippetPart {
  text: string;
  match: boolean;
}

const MATCH = /⟦(.*?)⟧/s;
const MARKS = /[⟦⟧]/g;

/** The matched stretches stand between "⟦" and "⟧". A mark whose other half was cut off is dropped. */
export function snippetParts(snippet: string): SnippetPart[] {
  const texts = snippet.split(MATCH);
  const last = texts.pop() ?? '';
  return [...texts, last.replace(MARKS, '')]
    .map((text, at) => ({ text, match: at % 2 === 1 }))
    .filter(({ text }) => text !== '');
}
