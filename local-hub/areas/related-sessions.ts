// The sessions that came of a session, and the one that it came of.
import { KIND } from '@/core/session/log/log-event';
import type { RelatedSession } from '@/data/sessions/agents/records';
import { numberOf, recordOf, textOf } from '@/lib/wire-data';

import type { MemberCalls } from '../calls';
import type { Company } from '../company';
import { threadIn } from './sessions';

/**
 * The origins are kept by the session that came of another. A lookup by id therefore gives the one
 * session above, and those below are found by going through all entries.
 */
export const relatedSessionCalls: MemberCalls = {
  'GET /threads/{id}/agents': ({ company, path }) => {
    const { id } = threadIn(company, path.id);
    // Undefined for a session that came of no other. An origin of another relation than “started”
    // is not reported as started_by.
    const origin = company.origins.get(id);
    return {
      sessions: [...company.origins].flatMap(([other, { from, relation }]) =>
        from === id ? related(company, other, relation) : [],
      ),
      started_by: origin?.relation === 'started' ? related(company, origin.from, 'started') : undefined,
    };
  },
};

/**
 * Sums a session up from its log: what it did last, and what it used over all finished turns.
 */
function related(company: Company, id: string, relation: RelatedSession['relation']): RelatedSession {
  const { title, state, provider, model, created_at, updated_at, todos } = threadIn(company, id);
  const log = company.logs.get(id);
  // Other kinds of events are skipped, so the activity stays at the last text or tool call. A log
  // with neither has no activity.
  const last = log.findLast(({ kind }) => kind === KIND.text || kind === KIND.toolCall);
  const turns = log.filter(({ kind }) => kind === KIND.turnDone).map(({ data }) => data);
  // The counts come untyped from the log, so each goes through numberOf before it is added. An
  // empty list gives 0.
  const sum = (counts: unknown[]) => counts.reduce<number>((total, count) => total + numberOf(count), 0);
  // Tokens add up every count in each turn's usage: 100 and 20 in one turn and 50 in the next make
  // 170. A cost of 0 becomes undefined, so a session without known costs shows none.
  return {
    ...{ id, title, state, relation, provider, model, created_at, updated_at, todos },
    activity:
      last &&
      (last.kind === KIND.text
        ? { kind: 'text', text: textOf(last.data.text) }
        : { kind: 'tool', tool: textOf(last.data.tool), input: recordOf(last.data.input) }),
    tokens: sum(turns.flatMap(({ usage }) => Object.values(recordOf(usage)))),
    cost_usd: sum(turns.map(({ cost_usd }) => cost_usd)) || undefined,
  };
}
