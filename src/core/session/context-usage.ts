// How full an agent's context window is.

/** "deferred" content is loaded only when it is needed, "buffer" is space held back. */
export const CONTEXT_KIND = { used: 'used', deferred: 'deferred', buffer: 'buffer', free: 'free' } as const;
export type ContextKind = (typeof CONTEXT_KIND)[keyof typeof CONTEXT_KIND];

export interface ContextCategory {
  id: string;
  name: string;
  tokens: number;
  kind: ContextKind;
}

/** The hub's report. */
export interface ContextUsage {
  max_tokens: number;
  total_tokens: number;
  categories: ContextCategory[];
  /** The model's name as the agent reports it; may be empty. */
  model?: string;
}

export interface ContextSegment extends ContextCategory {
  /** The part's share of the whole window, from 0 to 1. */
  share: number;
}

export type ContextBreakdown = ReturnType<typeof contextBreakdown>;

export const CONTEXT_WARN_AT = 80;
export const CONTEXT_FULL_AT = 95;

/** What is used comes first in the bar, what is left last. */
const barRank = (kind: ContextKind) => (kind === CONTEXT_KIND.free ? 2 : kind === CONTEXT_KIND.buffer ? 1 : 0);

export function contextBreakdown({ max_tokens, total_tokens, categories }: ContextUsage) {
  const size = Math.max(max_tokens, 1);
  const filled = categories
    .filter(({ tokens }) => tokens > 0)
    .map(({ id, name, tokens, kind }) => ({ id, name, tokens, kind, share: tokens / size }));
  return {
    /** The parts of the bar, in its order. */
    segments: filled
      .filter(({ kind }) => kind !== CONTEXT_KIND.deferred)
      .sort((a, b) => barRank(a.kind) - barRank(b.kind)),
    deferred: filled.filter(({ kind }) => kind === CONTEXT_KIND.deferred),
    used: total_tokens,
    max: max_tokens,
    percent: Math.round(Math.min(total_tokens / size, 1) * 100),
  };
}

export function contextLevel(percent: number): 'calm' | 'warn' | 'full' {
  if (percent >= CONTEXT_FULL_AT) return 'full';
  return percent >= CONTEXT_WARN_AT ? 'warn' : 'calm';
}
