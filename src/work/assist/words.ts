/*
 * Turns the records of the issue assistant into the labels and sentences shown for it. Several of
 * the functions return an empty string when there is nothing to say. The usage line is put
 * together from parts of which any may be missing, and the left-off line gathers the files of all
 * results before it words them.
 */
import { dotted } from '@/lib/dotted';
import { formatAssistTokens } from '@/lib/token-words';

import { isAtWork } from '@/data/assists/polling';
import type { AssistCreateResult, AssistUsage, CodePlace, IssueAssistRecord } from '@/data/assists/records';

export const ASSIST_TITLE = 'New issue with AI';
export const ASSIST_NEEDS_CLAUDE = 'The issue assistant needs Claude Code on one of your own devices.';
export const ASSIST_PLACEHOLDER = "Say what's wrong or what you need, like: the export button does nothing on Safari.";
export const ASSIST_HINT =
  "Describe it in your own words. The assistant reads the code and the issues (it can't change anything), may ask a question or two, then drafts the issue for you to edit and create.";

export const TYPE_LABELS: ReadonlyMap<string, string> = new Map([
  ['bug', 'Bug'],
  ['feature', 'Feature'],
  ['improvement', 'Improvement'],
  ['task', 'Task'],
  ['docs', 'Docs'],
  ['chore', 'Chore'],
]);

/**
 * With 3 files and 2 issues this reads "Attach these 3 files to the created issues".
 */
export const attachFilesLabel = (files: number, issues: number) =>
  `Attach ${files === 1 ? 'this file' : `these ${files} files`} to the created ${issues > 1 ? 'issues' : 'issue'}`;

/** Why creating must wait; empty when it need not. */
export const assistBusyReason = (assist: IssueAssistRecord) =>
  isAtWork(assist) ? "The assistant is still working on the drafts. Create once it's done." : '';

/**
 * An `activity` that is still set once work has ended is not shown.
 */
export const workingLine = ({ working, activity }: IssueAssistRecord) => (working ? activity || 'Thinking…' : '');

/** "src/boot.c:12  starts too early" */
export const codePlaceLine = ({ path, line, why }: CodePlace) =>
  `${path}${line ? `:${line}` : ''}${why ? `  ${why}` : ''}`;

export function usageLine({ tokens, cost_usd }: AssistUsage, provider: string, model?: string | null): string {
  // A provider other than `codex` reads as Claude; an empty one names no agent.
  const agent = provider && (provider === 'codex' ? 'Codex' : 'Claude');
  // A model, when given, takes the place of the agent's name.
  const used = dotted(model || agent, tokens > 0 && `${formatAssistTokens(tokens)} tokens`, costText(cost_usd ?? 0));
  // The login is mentioned only after something else, never alone.
  return used && dotted(used, 'used from your own login');
}

function costText(dollars: number) {
  // 0.004 would read $0.00 with two decimals, so amounts below a cent get their own words.
  if (dollars < 0.01) return dollars > 0 ? 'under $0.01 at list price' : '';
  return `about $${dollars.toFixed(2)} at list price`;
}

/** Each file once, with the first reason that was given for it. */
export function leftOffLine(results: readonly AssistCreateResult[]): string {
  const reasons = new Map<string, string>();
  for (const { name, why } of results.flatMap(({ files_left_off }) => files_left_off ?? [])) {
    // A map keeps the order of insertion, so the names are listed as they first came.
    if (!reasons.has(name)) reasons.set(name, why);
  }
  if (reasons.size === 0) return '';
  return `Left off the issue: ${[...reasons.keys()].join(', ')}. ${[...new Set(reasons.values())].join(' ')}`;
}
