// The items of events that stand for themselves: no other event changes them or what they say.
import { formatTokens } from '@/lib/token-words';
import type { WireRecord } from '@/lib/wire-data';
import { numberOf, recordOf, textOf } from '@/lib/wire-data';

import type { LogEvent } from './log-event';
import { COMPACT_STATUS, KIND, parentOf } from './log-event';
import type { LogItem, NoticeItem, SentItem } from './log-item';
import { sessionRef } from './message-item';

type Notice = Pick<NoticeItem, 'tone' | 'text'>;

const SENT_KINDS: SentItem['kind'][] = ['message', 'start', 'notify'];

/**
 * A Map finds nothing for a name like `constructor`, which a plain object would inherit. It also
 * takes a key of any type, so the provider needs no check first.
 */
const PROVIDERS = new Map<unknown, string>([
  ['claude', 'Claude Code'],
  ['codex', 'Codex'],
]);

/** Undefined for an event that shows nothing. */
export function plainItem(event: LogEvent): LogItem | undefined {
  const { kind, data } = event;
  const key = String(event.seq);
  switch (kind) {
    case KIND.sessionSent: {
      const to = sessionRef(data.to);
      const sent = SENT_KINDS.find((word) => word === data.kind);
      // Needs both a session with a thread id and a known kind; `poke`, for one, shows nothing.
      return to && sent && { type: 'sent', key, kind: sent, to, text: textOf(data.text) };
    }
    case KIND.switched: {
      const note = textOf(data.note);
      return { type: 'switch', key, text: textOf(data.text), ...(note && { note }) };
    }
    case KIND.htmlPage:
      return { type: 'page', key, ...pageOf(data) };
    case KIND.pagePublished: {
      // Tests the type and not the truth of the value, so version 0 is kept and just a missing or
      // wrong one becomes 1.
      const version = typeof data.version === 'number' ? data.version : 1;
      return { type: 'pagePublished', key, ...pageOf(data), version };
    }
    default: {
      // Whatever has no case above is either a notice or nothing. `noticeOf` gives undefined for
      // kinds it doesn't know, so a new kind in the log is passed over without an error.
      const notice = noticeOf(event);
      return notice && { type: 'notice', key, ...notice };
    }
  }
}

const pageOf = (data: WireRecord) => ({
  pageId: textOf(data.page_id),
  title: textOf(data.title) || 'Page',
  bytes: numberOf(data.bytes),
});

function noticeOf(event: LogEvent): Notice | undefined {
  const { kind, data } = event;
  switch (kind) {
    case KIND.error:
      return { tone: 'error', text: textOf(data.text) };
    case KIND.interrupted:
    case KIND.rewindUndone:
    case KIND.idleCompact:
    case KIND.chiefNote:
    case KIND.secretsNote:
      return { tone: 'quiet', text: textOf(data.text) };
    case KIND.imported:
      return { tone: 'quiet', text: importedText(data) };
    case KIND.designMode:
      return { tone: 'quiet', text: designModeText(data) };
    case KIND.fallback:
      // A helper's change of model is not announced in the log.
      return parentOf(event) ? undefined : { tone: 'quiet', text: fallbackText(data) };
    case KIND.compact:
      return compactNotice(data);
    default:
      return undefined;
  }
}

export function importedText(data: WireRecord): string {
  const device = textOf(data.device);
  const truncated = data.truncated === true;
  // Parts that don't apply are an empty string or false, and the filter takes them out before
  // joining. With provider `claude`, device `Desk` and nothing truncated this reads "Imported from
  // Claude Code on Desk".
  return [
    `Imported from ${PROVIDERS.get(data.provider) ?? 'an agent'}`,
    device && ` on ${device}`,
    truncated && ' · older history was not imported',
  ]
    .filter(Boolean)
    .join('');
}

export function designModeText(data: WireRecord): string {
  if (data.on !== true) return 'Design mode off.';
  const title = textOf(data.title);
  return `Design mode on: the agent draws ${title ? `“${title}”` : 'the design'} beside the chat.`;
}

/** Another model answered than the one that was asked for. */
export function fallbackText(data: WireRecord): string {
  // A text in the event goes before the sentence built here. Without one, the used model comes
  // from `to`, or else from the event's `model`.
  const { from, to } = recordOf(data.fallback);
  const used = textOf(to) || textOf(data.model);
  const wanted = textOf(from) || 'the chosen model';
  return textOf(data.text) || `Answered with ${used}: ${wanted} was not available`;
}

export function compactNotice(data: WireRecord): Notice | undefined {
  // Missing compact data leaves the status undefined, which ends in no notice.
  const { status, trigger, pre_tokens, post_tokens } = recordOf(data.compact);
  if (status === COMPACT_STATUS.failed) {
    return { tone: 'error', text: `Could not compact: ${textOf(data.text) || 'no reason given'}` };
  }
  // Any other status, such as `running`, shows nothing, so a compaction appears once it is done or
  // has failed.
  if (status !== COMPACT_STATUS.done) return undefined;
  const byItself = trigger === 'auto' ? ' by itself' : '';
  // Both counts must be numbers, or the sentence would have half a comparison. 150000 and 1150
  // give ": 150k → 1.2k tokens"; with only the first, the notice ends after "compacted".
  const counted = typeof pre_tokens === 'number' && typeof post_tokens === 'number';
  const tokens = counted ? `: ${formatTokens(pre_tokens)} → ${formatTokens(post_tokens)} tokens` : '';
  return { tone: 'quiet', text: `Conversation compacted${byItself}${tokens}` };
}
