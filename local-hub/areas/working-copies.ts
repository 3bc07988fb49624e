// The working copies of the sessions. What is in them follows from what the log says that the agent read and edited.
import { createHash } from 'node:crypto';

import type { ThreadDiff } from '@/core/hub/threads/records';
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import type { Thread, ThreadRepo } from '@/core/session/thread';
import { relativeTo } from '@/core/session/tools/tool-summary';
import type { ThreadCommit } from '@/data/sessions/working-copy';
import { recordOf, textOf } from '@/lib/wire-data';

import type { MemberCalls } from '../calls';
import type { Company } from '../company';
import { find, HubError, requireTexts } from '../hub-error';
import type { LooseFile } from '../sample/loose-files';
import { looseFilesOf } from '../sample/loose-files';
import type { Place } from '../session-log';
import { change } from '../session-log';
import { threadIn } from './sessions';

/** A commit. It holds the edits after the log event `after`, up to `last`, and the changes by hand that waited. */
interface Commit extends ThreadCommit {
  /**
   * After a commit that ends at 40, one made at event 55 has `after` 40 and `last` 55: it holds
   * the events 41 to 55.
   */
  after: number;
  last: number;
  loose: LooseFile[];
}

/** What git would know of one repository of a session. */
interface Saved {
  /** The oldest first. */
  commits: Commit[];
  /** How many of the commits origin has; undefined until the branch is there. */
  pushed?: number;
  /** How many commits by others origin has. */
  behind: number;
  /**
   * The changes by hand that wait for a commit. A file without a status is unchanged: it exists,
   * but no diff shows it.
   */
  loose: LooseFile[];
}
const committedOf = ({ commits }: Saved) => commits.at(-1)?.last ?? 0;
/**
 * Before the first push, all commits count as ahead.
 */
const aheadOf = ({ commits, pushed = 0 }: Saved) => commits.length - pushed;
/**
 * Keyed by the thread object, so the state lasts as long as that object does. Callers change the
 * `Saved` they get in place, which is how the next call sees a commit or a push.
 */
const saved = new WeakMap<Thread, Map<string, Saved>>();

const MOST_FILES = 40;

interface Edit {
  seq: number;
  path: string;
  from: string[];
  to: string[];
}

export const workingCopyCalls: MemberCalls = {
  'GET /threads/{id}/diff': ({ company, path, query }) => diffOf(company, path.id, query),

  'GET /threads/{id}/turns': ({ company, path }) => {
    const messages = messagesIn(company.logs.get(threadIn(company, path.id).id));
    return {
      turns: messages.map(({ seq, at = '', data }, before) => ({ seq, n: before + 1, text: textOf(data.text), at })),
    };
  },
  'GET /threads/{id}/commits': ({ company, path, query }) => {
    const { commits } = copyOf(company, path.id, query.get('repo')).state;
    return { commits: commits.map(({ sha, summary, at }) => ({ sha, summary, at })).reverse() };
  },

  'POST /threads/{id}/commit': (visit) => {
    const { body, company, hub, path } = visit;
    requireTexts(body, 'message');
    const { thread, repo, state } = copyOf(company, path.id, body.repo);
    // Called for its refusal alone: with nothing to commit the call ends here, before the state
    // changes.
    uncommittedPaths(company, path.id, repo.name);
    const sha = crypto.randomUUID().replaceAll('-', '');
    // `committedOf` is read before the new commit is added, so `after` is the end of the previous
    // one. Edits logged later than `last` are uncommitted again.
    state.commits.push({
      sha,
      summary: body.message.split('\n')[0] ?? '',
      at: hub.now().toISOString(),
      after: committedOf(state),
      last: thread.last_seq,
      loose: state.loose.filter(({ status }) => status),
    });
    // What was committed is now unchanged: files lose their status, and deleted ones leave the
    // list. These are new objects, so the entries in the commit keep their status for its diff.
    state.loose = state.loose.flatMap(({ status, ...file }) => (status === 'deleted' ? [] : file));
    tellCopy(visit, thread);
    return { sha, branch: repo.branch };
  },
  'POST /threads/{id}/push': (visit) => ({ branch: pushCopy(visit, visit.path.id, visit.query.get('repo')).branch }),
  'POST /threads/{id}/pull': (visit) => {
    const { thread, state } = copyOf(visit.company, visit.path.id, visit.query.get('repo'));
    const commits = state.behind;
    state.behind = 0;
    tellCopy(visit, thread);
    return { commits, remote: { ahead: aheadOf(state) } };
  },
  'POST /threads/{id}/commit-message': ({ company, path, query }) => {
    const paths = uncommittedPaths(company, path.id, query.get('repo') ?? '');
    return { message: `Change ${paths.map((file) => file.split('/').at(-1)).join(', ')}` };
  },
  'POST /threads/{id}/pull-request': (visit) => {
    const { name } = pushCopy(visit, visit.path.id, visit.query.get('repo'));
    // The push above comes first, so when it is refused there is no pull request either. With
    // `last_seq` 237 the number is 437.
    const number = 400 + (threadIn(visit.company, visit.path.id).last_seq % 100);
    return { url: `https://github.example/tidewater/${name}/pull/${number}` };
  },
};

/** Refuses when there are none. */
function uncommittedPaths(company: Company, id: string, repo: string) {
  const { files } = diffOf(company, id, new URLSearchParams({ scope: 'uncommitted', repo }));
  if (files.length === 0) throw new HubError(409, 'nothing_to_commit', 'nothing to commit, working tree clean');
  return files.map(({ path }) => path);
}

/** Once a branch is on origin, others add to it: the next push needs a sync first. */
export function pushCopy(place: Place, id: string, name: string | null) {
  const { thread, repo, state } = copyOf(place.company, id, name);
  // The first push passes even when origin has commits by others. Take a session with one commit
  // that is 2 behind: after its first push and another commit it is 1 ahead, and this refuses
  // until a pull sets `behind` to 0.
  if (state.pushed !== undefined && state.behind > 0 && aheadOf(state) > 0) {
    throw new HubError(409, 'git', `! [rejected] ${repo.branch} -> ${repo.branch} (fetch first)`);
  }
  state.pushed = state.commits.length;
  tellCopy(place, thread);
  return repo;
}

/** The session is told to have changed, after which the app reads its working copy again. */
const tellCopy = (place: Place, thread: Thread) => change(place, thread, {});

function diffOf(company: Company, id: string, query: URLSearchParams): ThreadDiff {
  const { repo, log, state } = copyOf(company, id, query.get('repo'));
  const { after, last, loose } = rangeOf(query, log, state);
  const edits = editsIn(repo, log).filter(({ seq }) => seq > after && seq <= last);
  // A path edited more than once appears once, at the place of its first edit, and each edit
  // becomes a hunk. Changes by hand follow.
  const files = [
    ...[...new Set(edits.map(({ path }) => path))].map((path) => ({
      path,
      status: 'modified',
      text: fileDiff(path, edits),
    })),
    ...loose.flatMap((file) => (file.status ? { path: file.path, status: file.status, text: looseDiff(file) } : [])),
  ];
  // The text stops after 40 files, while the list names them all.
  return {
    diff: files
      .slice(0, MOST_FILES)
      .map(({ text }) => text)
      .join(''),
    files: files.map(({ path, status }) => ({ path, status })),
    branch: repo.branch,
    truncated: files.length > MOST_FILES,
    against: query.get('scope') === 'branch' ? repo.base : undefined,
    remote: {
      has_origin: true,
      upstream: state.pushed !== undefined,
      ahead: aheadOf(state),
      base: repo.base,
      pull_request: true,
    },
  };
}

/** What a session's branch changes against its base. */
export const branchDiff = (company: Company, id: string, repo: string) =>
  diffOf(company, id, new URLSearchParams({ scope: 'branch', repo }));

/** A session without repositories works in its folder. */
export function copyOf(company: Company, id: string, name?: string | null) {
  const thread = threadIn(company, id);
  // Diffs, commits, pushes and pulls all come through here, so each of them refuses while the
  // computer is offline.
  if (thread.state === 'offline') throw new HubError(409, 'offline', 'The session’s computer is offline.');
  const folder = { name: '', path: thread.work_dir, branch: thread.branch, base: 'main' };
  const repo = find(
    thread.repos.length > 0 ? thread.repos : [folder],
    (each) => !name || each.name === name,
    'repository',
  );
  const log = company.logs.get(thread.id);
  const states = saved.get(thread) ?? new Map<string, Saved>();
  const state = states.get(repo.name) ?? firstSaved(thread, log);
  // For a known repository this sets what is already there. The inner map is reused, as a new one
  // would drop the state of the session's other repositories.
  saved.set(thread, states.set(repo.name, state));
  return { thread, repo, log, state };
}

/**
 * The messages that begin a turn. Those marked as `steer` do not count as one.
 */
const messagesIn = (log: LogEvent[]) => log.filter(({ kind, data }) => kind === KIND.message && !data.steer);

/** Sample sessions have committed everything but their last three turns. */
function firstSaved({ id, title }: Thread, log: LogEvent[]): Saved {
  // With messages at 10, 25, 40 and 60 the commit ends at 25, and the edits after it are
  // uncommitted. With fewer than three messages there is no commit.
  const { seq: last, at = '' } = messagesIn(log).at(-3) ?? {};
  // Hashed from the id, so the same session has the same sha after a restart.
  const sha = createHash('sha1').update(id).digest('hex');
  const commits = last ? [{ sha, summary: title, at, after: 0, last, loose: [] }] : [];
  return { commits, behind: 2, loose: looseFilesOf(id) };
}

/** What a diff takes in. */
function rangeOf(query: URLSearchParams, log: LogEvent[], state: Saved): Pick<Commit, 'after' | 'last' | 'loose'> {
  const messages = messagesIn(log);
  switch (query.get('scope')) {
    case 'uncommitted':
      return { after: committedOf(state), last: Infinity, loose: state.loose };
    case 'turn':
      // Starts at the newest message. The two scopes for turns leave out changes by hand, which
      // have no place in the log.
      return { after: messages.at(-1)?.seq ?? 0, last: Infinity, loose: [] };
    case 'turn_at': {
      const after = Number(query.get('seq'));
      // With messages at 10, 25 and 40, `seq` 10 takes the edits up to 25, and `seq` 40 takes all
      // that follow.
      return { after, last: messages.find(({ seq }) => seq > after)?.seq ?? Infinity, loose: [] };
    }
    case 'commit':
      return find(state.commits, ({ sha }) => sha === query.get('commit'), 'commit');
    case 'branch':
      // Starts at the first event, and adds the changes by hand of each commit to those that still
      // wait.
      return { after: 0, last: Infinity, loose: [...state.commits, state].flatMap(({ loose }) => loose) };
    default:
      throw new HubError(422, 'bad_scope', 'There is no such diff.');
  }
}

/** The calls of a tool on files of the repository. */
export const callsOn = ({ path }: ThreadRepo, log: LogEvent[], tool: string) =>
  log.flatMap(({ seq, data }) => {
    const input = recordOf(data.input);
    const file = textOf(input.file_path);
    // The slash keeps files of /work/app-old out of /work/app.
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
  // A path that was read more than once keeps its last output. The edits are then replayed over it
  // in the order of the log.
  const files = new Map(callsOn(repo, log, 'Read').map(({ id, path }) => [path, textOf(results.get(id)?.output)]));
  for (const { path, input } of callsOn(repo, log, 'Edit')) {
    // A file that was edited but never read starts as the old string of its first edit.
    const text = files.get(path) ?? textOf(input.old_string);
    // The replacement is a function because signs such as $& would be expanded in a plain string.
    // Only the first match is replaced, and an old string that is not found changes nothing.
    files.set(
      path,
      text.replace(textOf(input.old_string), () => textOf(input.new_string)),
    );
  }
  return new Map([...files].sort(([a], [b]) => (a < b ? -1 : 1)));
}

function fileDiff(path: string, edits: Edit[]) {
  // An edit does not tell its line, so the hunks get made-up ones: 12, 52, 92.
  const hunks = edits.filter((edit) => edit.path === path).map((edit, at) => hunk(edit, 12 + at * 40));
  return `diff --git a/${path} b/${path}\n--- a/${path}\n+++ b/${path}\n${hunks.join('')}`;
}

/** The diff of a file that was changed by hand: all its lines are new, or all are gone. */
function looseDiff({ path, content, status }: LooseFile) {
  const head = `diff --git a/${path} b/${path}\n`;
  if (status === 'renamed') return head;
  if (typeof content !== 'string') return `${head}Binary files a/${path} and b/${path} differ\n`;
  const lines = content.trimEnd().split('\n');
  return head + hunk(status === 'deleted' ? { from: lines, to: [] } : { from: [], to: lines }, 1);
}

/** Lines that begin or end both texts are context. */
function hunk({ from, to }: Pick<Edit, 'from' | 'to'>, line: number) {
  // From a, b, c to a, x, c one line matches at each end, which leaves b as removed and x as
  // added.
  const most = Math.min(from.length, to.length);
  let same = 0;
  while (same < most && from[same] === to[same]) same += 1;
  let end = 0;
  // `most - same` keeps the two ends from overlapping: from a to a, a the only old line is already
  // context at the start and must not match again at the end.
  while (end < most - same && from.at(-1 - end) === to.at(-1 - end)) end += 1;
  const signed = (sign: string, lines: string[]) => lines.map((text) => `${sign}${text}\n`).join('');
  // The last slice counts from the length, since `slice(-end)` would give the whole text when
  // `end` is 0.
  return [
    `@@ -${line},${from.length} +${line},${to.length} @@\n`,
    signed(' ', from.slice(0, same)),
    signed('-', from.slice(same, from.length - end)),
    signed('+', to.slice(same, to.length - end)),
    signed(' ', from.slice(from.length - end)),
  ].join('');
}
