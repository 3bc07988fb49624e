// Which files the agent of a session touched, as its log tells, and what ties them together.
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import type { Thread, ThreadRepo } from '@/core/session/thread';
import type { ImportEdge, TouchedFile } from '@/data/sessions/records';
import { textOf } from '@/lib/wire-data';

import type { MemberCalls } from '../calls';
import { threadIn } from './sessions';
import { callsOn, filesIn } from './working-copies';

/**
 * One contact with a file. A path that is touched several times has several of these, and they are
 * counted later.
 */
interface Touch {
  how: 'reads' | 'edits' | 'seen';
  path: string;
  seq: number;
}

/**
 * Keyed by the ending without its dot. An ending that isn't listed gives an empty language, which
 * also keeps the file from being the start of an edge.
 */
const LANGUAGES: Record<string, string> = {
  c: 'C',
  h: 'C',
  go: 'Go',
  md: 'Markdown',
  rs: 'Rust',
  ts: 'TypeScript',
  tsx: 'TypeScript',
};
/**
 * In “export function parseLine(” this finds the kind “function” and the name “parseLine”. The g
 * flag is required by matchAll.
 */
const NAMES = /\b(func|fn|function|class|interface|type|enum) (\w+)/g;
const COMMENT = /\/[/*]+ (.+?)(?: \*\/|$)/m;

const endingOf = (path: string) => path.split('.').at(-1) ?? '';

/** The files that searches found. */
function foundIn(log: LogEvent[]): Touch[] {
  // A result is tied to its search by the tool id alone, so the ids of the searches are gathered
  // first.
  const searches = new Set(log.filter(({ data }) => data.tool === 'Grep').map(({ data }) => data.tool_id));
  return log
    .filter(({ kind, data }) => kind === KIND.toolResult && searches.has(data.tool_id))
    .flatMap(({ seq, data }) =>
      textOf(data.output)
        .split('\n')
        .map((path) => ({ how: 'seen' as const, path, seq })),
    )
    .filter(({ path }) => path !== '');
}

function filesOf({ branch }: Thread, repo: ThreadRepo, log: LogEvent[], found: Touch[]): TouchedFile[] {
  const texts = filesIn(repo, log);
  const touches: Touch[] = [
    ...callsOn(repo, log, 'Read').map(({ path, seq }) => ({ how: 'reads' as const, path, seq })),
    ...callsOn(repo, log, 'Edit').map(({ path, seq }) => ({ how: 'edits' as const, path, seq })),
    ...found,
  ];
  // The set lists each path once, in the order of reads, edits and then search hits, not in the
  // order of time.
  return [...new Set(touches.map(({ path }) => path))].map((path) => {
    const own = touches.filter((touch) => touch.path === path);
    const count = (how: Touch['how']) => own.filter((touch) => touch.how === how).length;
    // Each path came from a touch, so there is at least one number here and the maximum can't be
    // -Infinity.
    const last_seq = Math.max(...own.map(({ seq }) => seq));
    // A file whose text isn't known still gets its counts, with no summary and no symbols.
    const text = texts.get(path) ?? '';
    // A file that the agent changed without reading it before was written by the agent.
    const created = count('edits') > 0 && count('reads') === 0;
    // The time comes from the log by position: the event with number n stands at index n - 1.
    return {
      repo: repo.name,
      path,
      reads: count('reads'),
      edits: count('edits'),
      seen: count('seen'),
      searches: 0,
      created,
      last_seq,
      last_at: log[last_seq - 1]?.at ?? '',
      lang: LANGUAGES[endingOf(path)] ?? '',
      branches: created ? [branch] : ['main', branch],
      summary: COMMENT.exec(text)?.[1] ?? '',
      symbols: [...text.matchAll(NAMES)].map(([, k = '', n = ''], l) => ({ k, n, l })),
    };
  });
}

/** The files that were changed import those that were only read. */
const importsOf = (files: TouchedFile[]): ImportEdge[] =>
  files
    .filter(({ edits, lang }) => edits > 0 && lang !== '' && lang !== 'Markdown')
    .flatMap(({ repo, path, lang }) =>
      files
        .filter((file) => file.edits === 0 && file.lang === lang)
        .map((file) => ({ repo, from: path, to: file.path })),
    );

export const sessionGraphCalls: MemberCalls = {
  'GET /threads/{id}/graph': ({ company, path }) => {
    const thread = threadIn(company, path.id);
    const log = company.logs.get(thread.id);
    // Search hits name no repository, so they are credited to the first one; giving them to each
    // would list the same path several times over.
    const repositories = thread.repos.map((repo, at) => filesOf(thread, repo, log, at === 0 ? foundIn(log) : []));
    // Edges are drawn within one repository and don't come from import statements: each edited
    // file is tied to every unedited file in the same language. Two edited and three read
    // TypeScript files make six edges.
    return { files: repositories.flat(), edges: repositories.flatMap(importsOf) };
  },
};
