// What a turn took: its time, its cost and the files it edited. A turn lasts from a person's message to its "turn_done".
import { TOOL } from '@/core/session/tools/tool-summary';
import { sum } from '@/lib/sum';
import type { WireRecord } from '@/lib/wire-data';
import { listOf, recordOf, textOf } from '@/lib/wire-data';

import type { LogEvent } from './log-event';
import { KIND, steerId } from './log-event';
import type { TurnItem } from './log-item';

const EDITS_ONE_FILE: string[] = [TOOL.write, TOOL.edit, TOOL.multiEdit, TOOL.notebookEdit];

export class TurnTally {
  private startedAt = '';
  private files = new Set<string>();

  start(at: string) {
    this.startedAt = at;
    this.files.clear();
  }

  tool(tool: string, input: WireRecord) {
    for (const path of editedPaths(tool, input)) this.files.add(path);
  }

  end(key: string, at: string, data: WireRecord): TurnItem {
    // NaN without a start, or with a time that is none: the item then has no seconds.
    const seconds = Math.round((Date.parse(at) - Date.parse(this.startedAt)) / 1000);
    const { cost, tokens } = turnUsed(data);
    const files = this.files.size;
    this.start('');
    return {
      type: 'turn',
      key,
      at,
      ...(seconds > 0 && { seconds }),
      ...(cost > 0 && { cost }),
      ...(tokens > 0 && { tokens }),
      files,
    };
  }
}

export function editedPaths(tool: string, input: WireRecord): string[] {
  let paths: string[] = [];
  if (tool === TOOL.fileChange) paths = listOf(input.changes).map((change) => textOf(recordOf(change).path));
  if (EDITS_ONE_FILE.includes(tool)) paths = [textOf(input.file_path) || textOf(input.notebook_path)];
  return paths.filter(Boolean);
}

/** What the turn has used, in US dollars and tokens, over all its models. */
export function turnUsed(data: WireRecord): { cost: number; tokens: number } {
  const models = listOf(data.models).map(recordOf);
  if (models.length === 0) return { cost: finite(data.cost_usd), tokens: tokensOf(data) };
  const cost = sum(models.map(({ cost_usd }) => finite(cost_usd)));
  return { cost: Math.round(cost * 1e6) / 1e6, tokens: sum(models.map(tokensOf)) };
}

function tokensOf(used: WireRecord): number {
  const { input_tokens, output_tokens, cache_creation_tokens, cache_read_tokens } = recordOf(used.usage);
  return sum([input_tokens, output_tokens, cache_creation_tokens, cache_read_tokens].map(finite));
}

const finite = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) ? value : 0);

/**
 * When the turn that runs now began. This walks the log, so call it once for each new list of events, not whenever
 * something is drawn.
 */
export const turnStartedAt = (events: LogEvent[]): string | undefined =>
  events.findLast((event) => event.kind === KIND.message && event.data.hidden !== true && !steerId(event))?.at;
