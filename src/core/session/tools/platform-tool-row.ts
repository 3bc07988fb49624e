// What a row of the platform tool table is made of: its form, and the readers and phrases that the rows share.
import { capitalised } from '@/lib/capitalised';
import { counted } from '@/lib/counted';
import type { WireRecord } from '@/lib/wire-data';
import { textOf } from '@/lib/wire-data';

/** What a tool call points to. */
export type ToolRef =
  | { kind: 'session' | 'issue' | 'pull'; ref: string }
  /** Has at least one of `name` and `id`. */
  | { kind: 'channel'; project?: string; name?: string; id?: string };

/** How a sentence that sums up several calls tells them. */
export interface ToolClause {
  /** Calls whose clauses have the same key are said in one phrase. */
  key: string;
  say: (count: number) => string;
  /** Names the thing that a call acts on; without it every call counts. */
  counts?: Reader;
}

export type Reader = (input: WireRecord) => string;

export interface ToolRow {
  icon: string;
  did: string | Reader;
  doing: string | Reader;
  /** The act as a request. */
  ask: string;
  /** A few words for a call in progress. */
  chip: string;
  clause: ToolClause;
  target?: (input: WireRecord, result: string) => string;
  ref?: (input: WireRecord) => ToolRef | undefined;
  body?: Reader;
}

const SHORT_LINE = 60;

export function shortLine(text: string): string {
  const line = text.trimStart().split('\n', 1)[0]?.trimEnd() ?? '';
  return line.length > SHORT_LINE ? `${line.slice(0, SHORT_LINE).trimEnd()}…` : line;
}

export const quotedLine = (text: string) => text && `"${shortLine(text)}"`;
export const titledLine = (text: string) => text && `«${shortLine(text)}»`;

/** Reads one field of the input, as it is or through `form`. */
export const field =
  (name: string, form = (text: string) => text): Reader =>
  (input) =>
    form(textOf(input[name]).trim());

/** Joins those of several parts that are there. */
export const joined =
  (separator: string, ...parts: Reader[]): Reader =>
  (input) =>
    parts
      .map((part) => part(input))
      .filter(Boolean)
      .join(separator);

export const firstOf =
  (...readers: Reader[]): Reader =>
  (input) =>
    readers.map((read) => read(input)).find(Boolean) ?? '';

/** Names one thing by several fields. Empty fields count as well. */
export const namedBy =
  (separator: string, ...names: string[]): Reader =>
  (input) =>
    names.map((name) => field(name)(input)).join(separator);

const upper = (text: string) => text.toUpperCase();
const withoutHash = (text: string) => text.replace(/^#/, '');

export const inProject = field('project', upper);
export const bySession = field('id');
export const issueTarget = field('ref', upper);
export const pullTarget = field('ref');
export const onDevice = joined(' on ', field('device'), field('computer'));

export const orvanePullTarget: Reader = ({ number }) => (typeof number === 'number' ? `!${number}` : '');

export function channelTarget(input: WireRecord): string {
  const name = field('channel', withoutHash)(input);
  if (name) return `#${name}`;
  return field('channel_id')(input) && 'a channel';
}

const refTo =
  (kind: 'session' | 'issue' | 'pull', read: Reader) =>
  (input: WireRecord): ToolRef | undefined => {
    const ref = read(input);
    return ref ? { kind, ref } : undefined;
  };

export const sessionRef = refTo('session', bySession);
export const issueRef = refTo('issue', issueTarget);
export const pullRef = refTo('pull', pullTarget);

export function channelRef(input: WireRecord): ToolRef | undefined {
  const project = inProject(input);
  const channel = field('channel')(input);
  const id = field('channel_id')(input);
  if (!channel && !id) return undefined;
  return {
    kind: 'channel',
    ...(project && { project }),
    ...(channel && { name: withoutHash(channel) }),
    ...(id && { id }),
  };
}

/** The number of the pull request that a result names on its first line. */
export function pullNumberOf(result: string): number | undefined {
  const number = /\bpull request !(\d+)\b/.exec(result.split('\n', 1)[0] ?? '')?.[1];
  return number === undefined ? undefined : Number(number);
}

export const times = (phrase: string) => ({
  say: (count: number) => (count === 1 ? `${phrase} once` : `${phrase} ${count} times`),
});

/** Each call counts, or each thing that `counts` names. */
export const things = (verb: string, one: string, counts?: Reader, several?: string) => ({
  say: (count: number) => `${verb} ${counted(count, one, several)}`,
  counts,
});

/** The forms of the verbs that don't just take on "ed" and "ing". */
const VERB_FORMS = new Map([
  ['copy', ['copied', 'copying']],
  ['draw', ['drew', 'drawing']],
  ['make', ['made', 'making']],
  ['read', ['read', 'reading']],
  ['run', ['ran', 'running']],
  ['send', ['sent', 'sending']],
  ['set', ['set', 'setting']],
  ['stop', ['stopped', 'stopping']],
  ['take', ['took', 'taking']],
  ['tap', ['tapped', 'tapping']],
  ['write', ['wrote', 'writing']],
]);

/** "looked up" and "looking up" for "look up". */
export function formsOf(verb: string) {
  const [word = '', ...others] = verb.split(' ');
  const stem = word.replace(/e$/, '');
  const [did, doing] = VERB_FORMS.get(word) ?? [`${stem}ed`, `${stem}ing`];
  return { did: [did, ...others].join(' '), doing: [doing, ...others].join(' ') };
}

/**
 * The words for a verb, each followed by those that lead to the target. `short` stands in their place where no target
 * follows.
 */
export function act(verb: string, rest = '', short = rest) {
  const { did, doing } = formsOf(verb);
  const phrase = (form: string, words: string) => `${form} ${words}`.trim();
  return {
    did: capitalised(phrase(did, rest)),
    doing: capitalised(phrase(doing, rest)),
    ask: phrase(verb, rest),
    chip: capitalised(phrase(doing, short)),
    clause: times(phrase(did, short)),
  };
}

/** For a call that lists things: "Listed channels", "Looking at channels". */
export const list = (things: string, look = 'at') => ({ ...act('list', things), chip: `Looking ${look} ${things}` });

/** The same in front of a target: "Listed issues of". */
export const listOf = (things: string, look?: string) => ({
  ...act('list', `${things} of`, things),
  chip: list(things, look).chip,
});

/** For a call that acts on one thing without naming it: "Created an issue", "created 3 issues". */
export const actOnOne = (verb: string, article: string, thing: string, counts?: Reader) => ({
  ...act(verb, `${article} ${thing}`),
  clause: things(formsOf(verb).did, thing, counts),
});

/** For calls that act on one thing, which the target names: "Read issue", "Reading an issue", "read 3 issues". */
export const actOn =
  (thing: string, article: string, target: Reader, more: { ref?: ToolRow['ref']; counts?: Reader } = {}) =>
  (verb: string, rest = thing) => ({
    ...act(verb, rest, `${article} ${thing}`),
    clause: things(formsOf(verb).did, thing, more.counts),
    target,
    ref: more.ref,
  });

export const onSession = actOn('session', 'another', bySession, { ref: sessionRef, counts: bySession });
export const onIssue = actOn('issue', 'an', issueTarget, { ref: issueRef, counts: issueTarget });
export const onPull = actOn('pull request', 'a', pullTarget, { ref: pullRef, counts: pullTarget });
