// The working copies of the sessions. What is in them follows from what the log says that the agent read and edited.
import type { ThreadDiff, ThreadFile, ThreadFolder } from '@/core/hub/threads/records';
import type { LogEvent } from '@/core/session/log-event';
import { KIND } from '@/core/session/log-event';
import type { Thread, ThreadRepo } from '@/core/session/thread';
import { relativeTo } from '@/core/session/tool-summary';
import { recordOf, textOf } from '@/lib/wire-data';

import type { MemberCalls } from '../calls';
import type { Company } from '../company';
import { find, HubError, requireTexts } from '../hub-error';
import type { Place } from '../session-log';
import { change } from '../session-log';
import { threadIn } from './sessions';

/** The last log event of which a repository's newest commit, or the newest one on origin, holds the edits. */
interface Saved {
  committed: number;
  pushed: number;
  /** How many commits of others origin has. */
  behind: number;
}
const aheadOf = ({ committed, pushed }: Saved) => (committed > pushed ? 1 : 0);
const saved = new WeakMap<ThreadRepo, Saved>();

const MOST_FILES = 40;

interface Edit {
  seq: number;
  path: string;
  from: string[];
  to: string[];
}

export const workingCopyCalls: MemberCalls = {
  'GET /threads/{id}/diff': ({ company, path, query }) => diffOf(company, path.id, query),

  'GET /threads/{id}/files': ({ company, path, query }) => {
    const { repo, log } = copyOf(company, path.id, query.get('repo'));
    const files = filesIn(repo, log);
    const name = query.get('path') ?? '';
    const text = files.get(name);
    if (text !== undefined) {
      return { text, size: text.length, binary: false, too_large: false } satisfies ThreadFile;
    }
    const start = name === '' ? '' : `${name}/`;
    const entries = new Map<string, ThreadFolder['entries'][number]>();
    for (const [file, content] of files) {
      if (!file.startsWith(start)) continue;
      const [entry = '', ...below] = file.slice(start.length).split('/');
      entries.set(entry, { name: entry, dir: below.length > 0, size: below.length > 0 ? 0 : content.length });
    }
    if (entries.size === 0 && name !== '') throw new HubError(404, 'not_found', `There is no ${name} here.`);
    return { entries: [...entries.values()] } satisfies ThreadFolder;
  },

  'POST /threads/{id}/commit': (visit) => {
    requireTexts(visit.body, 'message');
    const { thread, repo, log } = copyOf(visit.company, visit.path.id, visit.body.repo);
    const state = savedOf(repo, log);
    if (!editsIn(repo, log).some(({ seq }) => seq > state.committed)) {
      throw new HubError(409, 'nothing_to_commit', 'nothing to commit, working tree clean');
    }
    state.committed = thread.last_seq;
    tellCopy(visit, thread);
    return { sha: crypto.randomUUID().replaceAll('-', ''), branch: repo.branch };
  },
  'POST /threads/{id}/push': (visit) => {
    const { thread, repo, log } = copyOf(visit.company, visit.path.id, visit.query.get('repo'));
    const state = savedOf(repo, log);
    state.pushed = state.committed;
    tellCopy(visit, thread);
    return { branch: repo.branch };
  },
  'POST /threads/{id}/pull': (visit) => {
    const { thread, repo, log } = copyOf(visit.company, visit.path.id, visit.query.get('repo'));
    const state = savedOf(repo, log);
    const commits = state.behind;
    state.behind = 0;
    tellCopy(visit, thread);
    return { commits, remote: { ahead: aheadOf(state) } };
  },
  'POST /threads/{id}/commit-message': ({ company, path, query }) => {
    const { repo, log } = copyOf(company, path.id, query.get('repo'));
    const { committed } = savedOf(repo, log);
    const paths = editsIn(repo, log).flatMap((edit) => (edit.seq > committed ? edit.path : []));
    if (paths.length === 0) throw new HubError(409, 'nothing_to_commit', 'nothing to commit, working tree clean');
    return { message: `Change ${[...new Set(paths)].map((file) => file.split('/').at(-1)).join(', ')}` };
  },
  'POST /threads/{id}/pull-request': (visit) => {
    const { thread, repo, log } = copyOf(visit.company, visit.path.id, visit.query.get('repo'));
    const state = savedOf(repo, log);
    state.pushed = state.committed;
    tellCopy(visit, thread);
    return { url: `https://github.example/tidewater/${repo.name}/pull/${400 + (log.length % 100)}` };
  },
};

/** A session that changed is read again with its copy. */
const tellCopy = (place: Place, thread: Thread) => change(place, thread, {});

function diffOf(company: Company, id: string, query: URLSearchParams): ThreadDiff {
  const { repo, log } = copyOf(company, id, query.get('repo'));
  const state = savedOf(repo, log);
  const [first, last] = rangeOf(query, log, state);
  const edits = editsIn(repo, log).filter(({ seq }) => seq > first && seq <= last);
  const paths = [...new Set(edits.map((edit) => edit.path))];
  const shown = paths.slice(0, MOST_FILES);
  return {
    diff: shown.map((name) => fileDiff(name, edits)).join(''),
    files: paths.map((name) => ({ path: name, status: 'modified' })),
    branch: repo.branch,
    truncated: shown.length < paths.length,
    against: query.get('scope') === 'branch' ? repo.base : undefined,
    remote: {
      has_origin: true,
      upstream: state.pushed > 0,
      ahead: aheadOf(state),
      base: repo.base,
      pull_request: true,
    },
  };
}

/** What a session's branch changes against its base. */
export const branchDiff = (company: Company, id: string, repo: string) =>
  diffOf(company, id, new URLSearchParams({ scope: 'branch', repo }));

function copyOf(company: Company, id: string, name?: string | null) {
  const thread = threadIn(company, id);
  if (thread.state === 'offline') throw new HubError(409, 'offline', 'The session’s computer is offline.');
  const repo = find(thread.repos, (each) => !name || each.name === name, 'repository');
  return { thread, repo, log: company.logs.get(thread.id) };
}

const messagesIn = (log: LogEvent[]) => log.filter(({ kind, data }) => kind === KIND.message && !data.steer);

/** Sample sessions have committed everything but their last three turns. */
function savedOf(repo: ThreadRepo, log: LogEvent[]): Saved {
  const committed = messagesIn(log).at(-3)?.seq ?? 0;
  const state = saved.get(repo) ?? { committed, pushed: 0, behind: 2 };
  saved.set(repo, state);
  return state;
}

/** The log events between which a diff takes the edits. */
function rangeOf(query: URLSearchParams, log: LogEvent[], { committed }: Saved): [after: number, last: number] {
  const messages = messagesIn(log);
  switch (query.get('scope')) {
    case 'uncommitted':
      return [committed, Infinity];
    case 'turn':
      return [messages.at(-1)?.seq ?? 0, Infinity];
    case 'turn_at': {
      const start = Number(query.get('seq'));
      return [start, messages.find(({ seq }) => seq > start)?.seq ?? Infinity];
    }
    case 'commit':
      return [0, committed];
    case 'branch':
      return [0, Infinity];
    default:
      throw new HubError(422, 'bad_scope', 'There is no such diff.');
  }
}

/** The calls of a tool on files of the repository. */
export const callsOn = ({ path }: ThreadRepo, log: LogEvent[], tool: string) =>
  log.flatMap(({ seq, data }) => {
    const input = recordOf(data.input);
    const file = textOf(input.file_path);
    const inside = data.tool === tool && file.startsWith(`${path}/`);
    return inside ? [{ seq, id: data.tool_id, input, path: relativeTo(file, path) }] : [];
  });

const editsIn = (repo: ThreadRepo, log: LogEvent[]): Edit[] =>
  callsOn(repo, log, 'Edit').map(({ seq, path, input }) => ({
    seq,
    path,
    from: textOf(input.old_string).split('\n'),
    to: textOf(input.new_string).split('\n'),
  }));

export function filesIn(repo: ThreadRepo, log: LogEvent[]) {
  const results = new Map(log.filter(({ kind }) => kind === KIND.toolResult).map(({ data }) => [data.tool_id, data]));
  const files = new Map(callsOn(repo, log, 'Read').map(({ id, path }) => [path, textOf(results.get(id)?.output)]));
  for (const { path, input } of callsOn(repo, log, 'Edit')) {
    const text = files.get(path) ?? textOf(input.old_string);
    files.set(
      path,
      text.replace(textOf(input.old_string), () => textOf(input.new_string)),
    );
  }
  return new Map([...files].sort(([a], [b]) => (a < b ? -1 : 1)));
}

function fileDiff(path: string, edits: Edit[]) {
  const hunks = edits.filter((edit) => edit.path === path).map((edit, at) => hunk(edit, 12 + at * 40));
  return `diff --git a/${path} b/${path}\n--- a/${path}\n+++ b/${path}\n${hunks.join('')}`;
}

/** Lines that begin or end both texts are context. */
function hunk({ from, to }: Edit, line: number) {
  const most = Math.min(from.length, to.length);
  let same = 0;
  while (same < most && from[same] === to[same]) same += 1;
  let end = 0;
  while (end < most - same && from.at(-1 - end) === to.at(-1 - end)) end += 1;
  const signed = (sign: string, lines: string[]) => lines.map((text) => `${sign}${text}\n`).join('');
  return [
    `@@ -${line},${from.length} +${line},${to.length} @@\n`,
    signed(' ', from.slice(0, same)),
    signed('-', from.slice(same, from.length - end)),
    signed('+', to.slice(same, to.length - end)),
    signed(' ', from.slice(from.length - end)),
  ].join('');
}
