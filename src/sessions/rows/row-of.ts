import { askedQuestions, isAsk } from '@/core/session/asks/agent-questions';
import type { SteerState } from '@/core/session/log/log-event';
import type { Helper, PermissionItem, ToolItem, TurnItem } from '@/core/session/log/log-item';
import { planOf, planTitle } from '@/core/session/tools/tool-summary';
import { formatTurnCost } from '@/lib/cost-words';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { formatTurnTime } from '@/lib/duration-words';

import type { ConversationRow, RowOf } from './conversation-row';
import type { FoldedItem, SentMessage } from './fold-tools';
import { callCounts, groupSummary, summaryText, toolText } from './tool-words';

const STEER_NOTES: Record<SteerState['state'], string> = {
  waiting: 'Given during the turn…',
  read: 'Read during the turn',
  unconfirmed: 'Given during the turn; not known if read',
};

/** The row of one item. Some have none: a blank reply, an empty list, a question that is still open. */
export function rowOf(item: FoldedItem): ConversationRow | undefined {
  const { key } = item;
  const notice = (text: string, tone: RowOf<'notice'>['tone'] = 'muted') =>
    ({ kind: 'notice', key, text, tone }) as const;

  switch (item.type) {
    case 'message':
      return item.continued ? notice(`Continued after Orvane restarted on ${item.continued}`) : youRow(item);
    case 'text':
      return item.text.trim() ? { kind: 'agent', key, seq: Number(key), text: item.text } : undefined;
    case 'tools': {
      const summary = groupSummary(item.tools);
      const { failed, running } = summary;
      return { kind: 'tools', key, text: summaryText(summary), failed, running, tools: item.tools };
    }
    case 'tool':
      return callRow(item);
    case 'reasoning': {
      const label = item.seconds ? `Thought for ${formatTurnTime(item.seconds)}` : 'Thought';
      return { kind: 'reasoning', key, label, gist: gistOf(item.text), text: item.text };
    }
    case 'todos': {
      const done = item.todos.filter(({ status }) => status === 'completed').length;
      return item.todos.length > 0 ? { kind: 'todos', key, todos: item.todos, done } : undefined;
    }
    case 'permission':
      return item.answer || item.lapsed ? notice(answerText(item)) : undefined;
    case 'notice':
      return item.text.trim() ? notice(item.text, item.tone === 'error' ? 'danger' : 'faint') : undefined;
    case 'turn':
      return { kind: 'turn', key, text: turnText(item), files: item.files, at: item.at, tokens: item.tokens };
    case 'switch':
      return { kind: 'switch', key, text: item.text, ...(item.note && { note: item.note }) };
    case 'progress':
      return item.steps.length > 0 ? { kind: 'progress', key, steps: item.steps } : undefined;
    case 'secret':
      return { ...item, kind: 'secret' };
    case 'pullAction':
      return { kind: 'pull', key, card: item.card };
    case 'sessionMove':
      return { kind: 'move', key, card: item.card };
    case 'secretsConsent':
      return { kind: 'consent', key, consent: item.consent };
    case 'rewind':
      return { ...item, kind: 'rewind' };
    case 'page':
      return { ...item, kind: 'page' };
    case 'sent':
      if (item.kind === 'start') return { kind: 'started', key, to: item.to, text: item.text };
      return notice(`${item.kind === 'message' ? 'Sent to' : 'Told'} ${item.to.title || 'another session'}`, 'faint');
    case 'pagePublished':
      return notice(`Published the page “${item.title}” (version ${item.version}): open it on the web or desktop app.`);
    case 'skillDraft': {
      const later = item.later ? ' (a newer draft follows)' : '';
      return notice(`The agent drafted the skill ${item.name}${later}: review it on the web or desktop app.`);
    }
  }
}

const youRow = (item: SentMessage): RowOf<'you'> => ({
  ...item,
  kind: 'you',
  seq: Number(item.key),
  github: Boolean(item.github),
  resumed: item.resumed === true,
  quotes: item.quotes?.length ?? 0,
  note: item.steer && STEER_NOTES[item.steer.state],
  senderHead: item.senderHead === true,
});

function callRow(call: ToolItem): ConversationRow {
  const { key, helper } = call;
  if (helper) {
    const { description, status, model, tools: calls, background } = helper;
    const title = description || 'Helper';
    return { kind: 'helper', key, title, status, activity: activityOf(helper), model, calls, background };
  }
  const plan = planOf(call.tool, call.input);
  if (plan !== undefined) return { kind: 'plan', key, title: planTitle(plan), text: plan };
  return { kind: 'tools', key, text: toolText(call), ...callCounts([call]), tools: [call] };
}

/** What the helper does: its newest call, or what it said last. */
function activityOf({ items, summary }: Helper) {
  const newest = items.findLast((item) => item.type === 'tool' || (item.type === 'text' && item.text.trim()));
  if (newest?.type === 'tool') return newest;
  return gistOf(newest?.type === 'text' ? newest.text : summary);
}

/** The first line that holds words, without the marks of markdown. */
export const gistOf = (text: string) => (/\S.*/.exec(text)?.[0] ?? '').replace(/[*_`#>]/g, '').trim();

function answerText({ tool, input, answer }: PermissionItem): string {
  if (!answer) return 'Question closed without an answer';
  if (isAsk(tool)) {
    const given = new Map(Object.entries(answer.answers));
    const questions = new Set([...askedQuestions(input).map(({ question }) => question), ...given.keys()]);
    const texts = [...questions].flatMap((question) => given.get(question) || []);
    return answer.allow && texts.length > 0 ? `You answered: ${texts.join('; ')}` : 'You skipped the question';
  }
  if (!answer.allow) return `You declined: ${tool}`;
  return `You allowed ${tool}${answer.always ? ' for this session' : ''}`;
}

const turnText = ({ seconds, cost, files }: TurnItem) =>
  dotted(
    'Done',
    seconds !== undefined && formatTurnTime(seconds),
    cost !== undefined && formatTurnCost(cost),
    files > 0 && `${counted(files, 'file')} changed`,
  );
