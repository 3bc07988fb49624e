// The platform's own tools, as an agent calls them: which call is one of them, and what it shows.
import type { WireRecord } from '@/lib/wire-data';

import type { ToolClause, ToolRef, ToolRow } from './platform-tool-row';
import { ORVANE_TOOLS } from './platform-tool-table';

const PREFIXES = ['mcp__orvane__', 'orvane.'];

/** What a tool call shows, in the words that every call has and those that only the platform's tools have. */
export interface ToolWords {
  icon: string;
  /** What was done, in front of the target. */
  verb: string;
  /** The same words as a request. */
  ask: string;
  /** What the call acts on; may be empty. */
  target: string;
  doing?: string;
  chip?: string;
  /** A longer text from the input. */
  body?: string;
  ref?: ToolRef;
}

/** The key of a platform tool by the name of its call. */
export function orvaneToolName(name: string): string | undefined {
  const prefix = PREFIXES.find((start) => name.startsWith(start));
  const key = prefix && name.slice(prefix.length);
  return key && Object.hasOwn(ORVANE_TOOLS, key) ? key : undefined;
}

export function rowOf(name: string): ToolRow | undefined {
  const key = orvaneToolName(name);
  return key === undefined ? undefined : ORVANE_TOOLS[key];
}

export function summarizeOrvane(tool: string, input: WireRecord, result = ''): ToolWords | undefined {
  const row = rowOf(tool);
  if (!row) return undefined;
  const words = (text: ToolRow['did']) => (typeof text === 'string' ? text : text(input));
  const body = row.body?.(input);
  const ref = row.ref?.(input);
  return {
    icon: row.icon,
    verb: words(row.did),
    doing: words(row.doing),
    ask: row.ask,
    chip: row.chip,
    target: row.target?.(input, result) ?? '',
    ...(body && { body }),
    ...(ref && { ref }),
  };
}

export const orvaneClause = (name: string): ToolClause | undefined => rowOf(name)?.clause;
