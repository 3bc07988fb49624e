// One tool call in the words that a session shows.
import type { WireRecord } from '@/lib/wire-data';
import { listOf, recordOf, textOf } from '@/lib/wire-data';

import type { ToolWords } from './platform-tools';
import { summarizeOrvane } from './platform-tools';

/** The names under which the agents call their own tools. */
export const TOOL = {
  bash: 'Bash',
  command: 'command',
  read: 'Read',
  write: 'Write',
  edit: 'Edit',
  multiEdit: 'MultiEdit',
  notebookEdit: 'NotebookEdit',
  glob: 'Glob',
  grep: 'Grep',
  webFetch: 'WebFetch',
  webSearch: 'WebSearch',
  webSearchCodex: 'web_search',
  todo: 'TodoWrite',
  todoCreate: 'TaskCreate',
  todoUpdate: 'TaskUpdate',
  task: 'Task',
  agent: 'Agent',
  plan: 'ExitPlanMode',
  fileChange: 'file_change',
  toolSearch: 'ToolSearch',
} as const;

/** The most lines of an edit that a view shows in place. */
export const INLINE_DIFF_LINES = 24;

/**
 * One removed or added line, without its line break. Unchanged lines around an edit have no kind
 * of their own.
 */
export interface EditLine {
  kind: 'del' | 'add';
  text: string;
}

export interface ToolSummary extends ToolWords {
  /** The whole command of a shell call. */
  command?: string;
  /**
   * Present but with no lines when a write or edit carries no text, so test the list and not just
   * the field.
   */
  edit?: { lines: EditLine[] };
  /** The input as indented JSON. */
  args?: string;
  /** The name of a platform tool's call, as received. */
  raw?: string;
}

/** `result` is what the call gave back, empty while it runs. */
export function summarizeTool(tool: string, input: WireRecord, workDir = '', result = ''): ToolSummary {
  // The platform's tools come first. A name that is not in their table gives undefined and falls
  // through to the switch, where it ends in the default case.
  const platform = summarizeOrvane(tool, input, result);
  // The platform's verb replaces the tool's name, so `raw` keeps the name for the view.
  if (platform) return { ...platform, args: indented(input), raw: tool };

  const text = (name: string) => textOf(input[name]);
  // With the default empty `workDir`, paths stay as they are.
  const path = (name: string) => relativeTo(text(name), workDir);
  const edit = (verb: string, ask: string, lines: EditLine[]) => ({
    icon: 'edit',
    verb,
    ask,
    target: path('file_path'),
    edit: { lines },
  });
  switch (tool) {
    case TOOL.bash:
    case TOOL.command:
      return { icon: 'terminal', verb: 'Ran', ask: 'run', target: text('command'), command: text('command') };
    case TOOL.read:
      return { icon: 'file', verb: 'Read', ask: 'read', target: path('file_path') };
    case TOOL.write:
      // The input holds only the new content, so all of it shows as added, even if the call
      // overwrote a file.
      return edit('Wrote', 'write', editLines('add', input.content));
    case TOOL.edit:
      return edit('Edited', 'edit', replaced(input));
    case TOOL.multiEdit:
      // Each entry puts its removed lines before its added ones, and the entries keep their order.
      return edit('Edited', 'edit', listOf(input.edits).flatMap(replaced));
    case TOOL.notebookEdit:
      return { icon: 'edit', verb: 'Edited', ask: 'edit', target: path('notebook_path') };
    case TOOL.glob:
      return { icon: 'search', verb: 'Looked for', ask: 'look for', target: text('pattern') };
    case TOOL.grep:
      return { icon: 'search', verb: 'Searched for', ask: 'search for', target: text('pattern') };
    case TOOL.webFetch:
      return { icon: 'globe', verb: 'Read', ask: 'read', target: text('url') };
    case TOOL.webSearch:
    case TOOL.webSearchCodex:
      return { icon: 'globe', verb: 'Searched the web for', ask: 'search the web for', target: text('query') };
    case TOOL.todo:
      return { icon: 'list', verb: 'Updated its to-do list', ask: 'update its to-do list', target: '' };
    case TOOL.todoCreate:
      return { icon: 'list', verb: 'Added to its to-do list', ask: 'add to its to-do list', target: text('subject') };
    case TOOL.todoUpdate:
      // Task 3 set to `completed` reads "#3: done"; without a status it is just "#3".
      return {
        icon: 'list',
        verb: 'Updated its to-do list',
        ask: 'update its to-do list',
        target: `#${text('taskId')}${statusWords(text('status'))}`,
      };
    case TOOL.task:
    case TOOL.agent:
      return { icon: 'users', verb: 'Asked a helper to', ask: 'ask a helper to', target: text('description') };
    case TOOL.toolSearch:
      return toolSearch(text('query'));
    case TOOL.plan:
      return { icon: 'list', verb: 'Proposed a plan', ask: 'go ahead with this plan', target: '' };
    case TOOL.fileChange:
      return { icon: 'edit', verb: 'Changed', ask: 'change', target: changedPaths(input.changes, workDir) };
    default:
      // A tool without words of its own is shown by name, with its input twice: on one line as the
      // target and indented in `args`.
      return { icon: 'code', verb: tool, ask: `use ${tool}`, target: fieldsOf(input), args: indented(input) };
  }
}

const indented = (input: WireRecord) => JSON.stringify(input, null, 2);

/**
 * `{ n: 1, list: ['a', 2] }` becomes `n: 1, list: ["a",2]`. Line breaks inside a value come out
 * escaped.
 */
const fieldsOf = (input: WireRecord) =>
  Object.entries(input)
    .map(([name, value]) => `${name}: ${JSON.stringify(value)}`)
    .join(', ');

/**
 * Drops one final line break, which ends the last line and does not start another: "a\nb\n" gives
 * two lines, and "b\n\n" gives "b" and an empty one.
 */
function editLines(kind: EditLine['kind'], value: unknown): EditLine[] {
  const text = textOf(value);
  // Splitting an empty text would give one empty line. The check has to come before the line break
  // is dropped, or a lone "\n" would lose its empty line too.
  if (text === '') return [];
  return text
    .replace(/\n$/, '')
    .split('\n')
    .map((line) => ({ kind, text: line }));
}

/**
 * Takes an unknown value because it serves both the whole input of an edit and the single entries
 * of a multi-edit. An entry that is no record adds no lines.
 */
function replaced(edit: unknown): EditLine[] {
  const { old_string, new_string } = recordOf(edit);
  return [...editLines('del', old_string), ...editLines('add', new_string)];
}

/**
 * A map, unlike a plain object, finds nothing inherited for a status such as `constructor`.
 */
const STATUS_WORDS = new Map([
  ['completed', 'done'],
  ['in_progress', 'started'],
  ['pending', 'not started'],
  ['deleted', 'removed'],
]);

/**
 * An empty status stays empty, without the colon, and an unknown one is shown as received.
 */
const statusWords = (status: string) => status && `: ${STATUS_WORDS.get(status) ?? status}`;

const SELECT = 'select:';
/** What stands in front of the tool's own name: "mcp__", the server's name and "__". */
const SERVER_PREFIX = /^mcp__[^_]+(?:_[^_]+)*__/;

/**
 * The prefix ends at the first double underscore after the server's name, so
 * `mcp__my_server__do__it` gives `do__it`. A name without the prefix is unchanged.
 */
const shortToolName = (name: string) => name.replace(SERVER_PREFIX, '');

function toolSearch(query: string): ToolSummary {
  if (!query.startsWith(SELECT)) {
    return { icon: 'search', verb: 'Looked for tools for', ask: 'look for tools for', target: query };
  }
  const names = query.slice(SELECT.length).split(',');
  // The trim must come first, because the prefix is matched only at the very start of a name.
  const target = names.map((name) => shortToolName(name.trim())).join(', ');
  return { icon: 'search', verb: 'Loaded tools', ask: 'load tools', target };
}

/**
 * Entries without a path are dropped before joining, so they leave no stray commas.
 */
const changedPaths = (changes: unknown, workDir: string) =>
  listOf(changes)
    .map((change) => textOf(recordOf(change).path))
    .filter(Boolean)
    .map((path) => relativeTo(path, workDir))
    .join(', ');

/** A path inside the folder as seen from there; any other path as it is. */
export function relativeTo(path: string, dir: string): string {
  // `/w//` becomes `/w`, and `/` becomes empty, which turns shortening off below.
  const folder = dir.replace(/\/+$/, '');
  // The added slash keeps `/wx/a` from counting as inside `/w`. The folder itself does not match
  // either and stays whole.
  return folder && path.startsWith(`${folder}/`) ? path.slice(folder.length + 1) : path;
}

/** The plan that a call proposes; undefined when it is no such call. */
export const planOf = (tool: string, input: WireRecord) => (tool === TOOL.plan ? textOf(input.plan) : undefined);

/**
 * Takes the first heading anywhere in the plan, else the first line with text, else an empty
 * title. Lines are trimmed beforehand so that an indented heading counts, and the marks go last:
 * "## A *bold* `plan`" becomes "A bold plan".
 */
export function planTitle(text: string): string {
  const lines = text.split('\n').map((line) => line.trim());
  const title = lines.find((line) => line.startsWith('#')) ?? lines.find(Boolean) ?? '';
  return title
    .replace(/^#+\s*/, '')
    .replace(/[*_`]/g, '')
    .trim();
}
