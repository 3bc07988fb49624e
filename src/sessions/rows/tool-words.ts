// One line for a tool call, and one for a run of them: "Read 3 files, ran 2 commands".
import type { ToolItem } from '@/core/session/log/log-item';
import type { ToolClause } from '@/core/session/tools/platform-tool-row';
import { things, times } from '@/core/session/tools/platform-tool-row';
import { orvaneClause } from '@/core/session/tools/platform-tools';
import { summarizeTool, TOOL } from '@/core/session/tools/tool-summary';
import { capitalised } from '@/lib/capitalised';
import { listOf, recordOf, textOf } from '@/lib/wire-data';

const CLAUSES_SHOWN = 3;

/** A tool call in words. Paths inside `workDir` are told from there on. */
export function toolText({ tool, input, result }: ToolItem, workDir = ''): string {
  const { doing, ask, verb, target } = summarizeTool(tool, input, workDir, result?.output);
  const head = result ? verb : doing || capitalised(ask) || verb;
  return [head, target].filter(Boolean).join(' ') + (result ? '' : '…');
}

type GroupSummary = ReturnType<typeof groupSummary>;

export const callCounts = (calls: ToolItem[]) => ({
  failed: calls.filter(({ result }) => result && !result.ok).length,
  running: calls.filter(({ result }) => !result).length,
});

export function groupSummary(calls: ToolItem[]) {
  const byKey = new Map<string, { clause: ToolClause; calls: number; named: Set<string> }>();
  for (const call of calls) {
    const { clause, names } = clauseOf(call);
    const entry = byKey.get(clause.key) ?? { clause, calls: 0, named: new Set() };
    byKey.set(clause.key, entry);
    entry.calls += 1;
    for (const name of names) entry.named.add(name);
  }
  // Loading tools comes last: it is how the work began, and says the least.
  const entries = [...byKey.values()].sort((a, b) => Number(a.clause === LOADED) - Number(b.clause === LOADED));
  return {
    clauses: entries.slice(0, CLAUSES_SHOWN).map(({ clause, calls, named }) => clause.say(named.size || calls)),
    /** The calls that the clauses leave out. */
    more: entries.slice(CLAUSES_SHOWN).reduce((sum, entry) => sum + entry.calls, 0),
    ...callCounts(calls),
  };
}

export const summaryText = ({ clauses, more }: GroupSummary) =>
  capitalised([...clauses, ...(more > 0 ? [`and ${more} more`] : [])].join(', '));

/** `names` are the things that the call acts on, in a clause that counts things and not calls. */
function clauseOf(call: ToolItem): { clause: ToolClause; names: string[] } {
  const own = orvaneClause(call.tool);
  if (own) return { clause: own, names: own.counts ? [own.counts(call.input)] : [] };
  const clause = CLAUSES.find(([tools]) => tools.includes(call.tool))?.[1] ?? OTHER;
  return { clause, names: clause === READ || clause === EDITED ? pathsOf(call) : [] };
}

const pathsOf = ({ tool, input }: ToolItem) =>
  tool === TOOL.fileChange
    ? listOf(input.changes).map((change) => textOf(recordOf(change).path))
    : [textOf(input.file_path) || textOf(input.notebook_path)];

const READ = { key: 'read', ...things('read', 'file') };
const EDITED = { key: 'edit', ...things('edited', 'file') };
const LOADED = { key: 'toolSearch', say: () => 'loaded tools' };
const OTHER = { key: 'other', ...things('used', 'tool') };

const CLAUSES: [tools: string[], ToolClause][] = [
  [[TOOL.bash, TOOL.command], { key: 'command', ...things('ran', 'command') }],
  [[TOOL.read], READ],
  [[TOOL.write, TOOL.edit, TOOL.multiEdit, TOOL.notebookEdit, TOOL.fileChange], EDITED],
  [[TOOL.glob, TOOL.grep], { key: 'search', ...times('searched') }],
  [[TOOL.webSearch, TOOL.webSearchCodex], { key: 'webSearch', ...times('searched the web') }],
  [[TOOL.webFetch], { key: 'webPage', ...things('read', 'web page') }],
  [[TOOL.task, TOOL.agent], { key: 'helper', ...things('asked', 'helper') }],
  [[TOOL.todo, TOOL.todoCreate, TOOL.todoUpdate], { key: 'todo', say: () => 'updated the to-do list' }],
  [[TOOL.plan], { key: 'plan', say: () => 'proposed a plan' }],
  [[TOOL.toolSearch], LOADED],
];
