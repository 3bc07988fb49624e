// Why a session needs the person, read from the end of its log or from its plan limit.
import type { LimitWaitRecord } from '@/core/hub/usage/records';
import { ASK_TOOL } from '@/core/session/asks/agent-questions';
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import type { WireRecord } from '@/lib/wire-data';
import { listOf, recordOf, textOf } from '@/lib/wire-data';

export const WAIT_LABELS = {
  question: 'Asks you',
  permission: 'Wants permission',
  secret: 'Needs a secret',
  limit: 'Plan limit',
  failed: 'Stopped with an error',
  waiting: 'Needs you',
} as const;

export interface WaitingReason {
  kind: keyof typeof WAIT_LABELS;
  label: string;
  detail?: string;
}

/**
 * Counts the ellipsis: a text of 95 characters becomes its first 89 and "…", while one of exactly
 * 90 stays whole.
 */
const LONGEST_DETAIL = 90;

export function reasonOf(kind: WaitingReason['kind'], detail = ''): WaitingReason {
  const text = detail.replace(/\s+/g, ' ').trim();
  const short = text.length > LONGEST_DETAIL ? `${text.slice(0, LONGEST_DETAIL - 1)}…` : text;
  // An empty text spreads nothing, so `detail` is left out instead of being an empty string.
  return { kind, label: WAIT_LABELS[kind], ...(short && { detail: short }) };
}

/** The newest request that nobody has answered yet. */
export function waitReasonOf(events: LogEvent[]): WaitingReason {
  const answered = new Set<string>();
  /** For each request for a secret, the state that its latest event tells. */
  const secrets = new Map<string, string>();
  // Copied first, because `reverse` would turn the caller's array round. Going from the newest
  // back, an answer is met before the request it belongs to; an answer older than a repeated
  // request is not met yet, so that request still counts as open.
  for (const { kind, data } of [...events].reverse()) {
    const request = textOf(data.request_id);
    if (kind === KIND.answer) answered.add(request);
    if (kind === KIND.secretRequest) {
      // The state met first is the newest and is kept. With "open" and then "given" in the log,
      // "given" is stored first, and the older "open" no longer asks for the secret.
      const state = secrets.get(request) ?? (textOf(data.state) || 'open');
      secrets.set(request, state);
      if (state === 'open') return reasonOf('secret', textOf(data.name));
    }
    if (kind === KIND.permission && !answered.has(request)) return permissionReason(data);
  }
  return reasonOf('waiting');
}

function permissionReason(data: WireRecord): WaitingReason {
  const tool = textOf(data.tool);
  const input = recordOf(data.input);
  if (tool === ASK_TOOL) {
    const { question, header } = recordOf(listOf(input.questions)[0]);
    return reasonOf('question', textOf(question) || textOf(header));
  }
  // The first of these that is not empty wins, so a command goes before a path. If all are empty,
  // the tool's name stands alone.
  const target = [input.command, input.file_path, input.path, input.url, data.text].map(textOf).find(Boolean);
  return reasonOf('permission', target ? `${tool}: ${target}` : tool);
}

export function limitReason(
  { limited, limited_until, resume_at }: LimitWaitRecord,
  formatTime: (time: string) => string,
): WaitingReason | undefined {
  if (!limited) return undefined;
  // Either part may be missing; the filter drops it, so no stray comma is left.
  const words = [limited_until && `Resets ${formatTime(limited_until)}`, resume_at && 'goes on by itself'];
  return reasonOf('limit', words.filter(Boolean).join(', '));
}
