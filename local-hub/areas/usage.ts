/*
 * Answers what agents have cost and how near their logins are to their limits. The usage report
 * computes dollars per clock hour by a formula and sums them into buckets; tokens, turns and
 * shares follow from those dollars, while the rows per session come from the logs. The limit calls
 * work on the limit cards that the company shares, and change them in place. A reset clears the
 * limit of a card, which the limit wait of a session then reads.
 */
import type { LimitWaitRecord, UsageBucket, UsageReport, UsageRow, UsageTotals } from '@/core/hub/usage/records';
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import { HOUR_MS } from '@/lib/durations';

import type { MemberCalls, MemberVisit } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import { limitCardOf, limitCardsNear, loginOf } from '../limit-cards';
import { pass } from '../session-log';
import { beat } from '../turns';
import { threadIn } from './sessions';

const BUCKET_HOURS: Record<UsageBucket, number> = { hour: 1, day: 24, week: 168, month: 720 };
const MOST_BUCKETS = 400;

/** What agents cost in an hour: much on working days, little at night. */
function dollarsIn(hour: Date) {
  // Days 0 and 6, Sunday and Saturday, both leave no remainder, so a weekend hour costs a tenth.
  const working = hour.getUTCDay() % 6 === 0 ? 0.1 : 1;
  // Half a sine wave from 6 to 20 UTC with its peak at 13. The other hours would be negative and
  // are raised to 0.
  const awake = Math.max(0, Math.sin(((hour.getUTCHours() - 6) / 14) * Math.PI));
  // The day of the month adds 0 to 4 thirds: on the 1st, 7 % 5 = 2, so the peak of a working day
  // costs 1.2 + 0.67 = 1.87 dollars.
  return working * awake * (1.2 + ((hour.getUTCDate() * 7) % 5) / 3);
}

/**
 * One dollar gives 260,000 tokens: 10,400 input, 15,600 output, 208,000 read from the cache and
 * 26,000 written to it. Each is rounded on its own, so their sum can be slightly off.
 */
function totalsOf(dollars: number): UsageTotals {
  const tokens = Math.round(dollars * 260_000);
  return {
    input_tokens: Math.round(tokens * 0.04),
    output_tokens: Math.round(tokens * 0.06),
    cache_read_tokens: Math.round(tokens * 0.8),
    cache_write_tokens: Math.round(tokens * 0.1),
    cost_usd: dollars,
    cache_saving_usd: dollars * 2.4,
    turns: Math.round(dollars * 3),
    cost_turns: Math.round(dollars * 3),
  };
}

/** What the turns that ended in that time have cost. */
function spentIn(log: LogEvent[], from: number, to: number): UsageTotals {
  const ends = log.filter(
    ({ kind, at = '' }) => kind === KIND.turnDone && Date.parse(at) >= from && Date.parse(at) <= to,
  );
  const dollars = ends.reduce((sum, { data }) => sum + Number(data.cost_usd ?? 0), 0);
  return { ...totalsOf(dollars), turns: ends.length, cost_turns: ends.length };
}

const shares = (dollars: number, rows: [key: string, label: string, share: number][]): UsageRow[] =>
  rows.map(([key, label, share]) => ({ key, label, totals: totalsOf(dollars * share) }));

function reportOf({ company, hub, query }: MemberVisit): UsageReport {
  const from = Date.parse(query.get('from') ?? '');
  const to = Math.min(Date.parse(query.get('to') ?? hub.now().toISOString()), hub.now().getTime());
  if (Number.isNaN(from) || Number.isNaN(to)) throw new HubError(422, 'bad_time', 'The report needs the time “from”.');
  const bucket = (query.get('bucket') ?? 'day') as UsageBucket;
  const everyone = query.get('scope') === 'company';
  const people = everyone ? company.members.filter(({ personId }) => personId).length / 2 : 1;

  const series: { at: string; dollars: number }[] = [];
  // What lies beyond the 400th bucket does not count towards `all`. By the hour, that is after 16
  // days and 16 hours.
  for (let at = from; at < to && series.length < MOST_BUCKETS; at += BUCKET_HOURS[bucket] * HOUR_MS) {
    let dollars = 0;
    for (let hour = at; hour < Math.min(to, at + BUCKET_HOURS[bucket] * HOUR_MS); hour += HOUR_MS) {
      dollars += dollarsIn(new Date(hour)) * people;
    }
    series.push({ at: new Date(at).toISOString(), dollars });
  }
  const all = company.threads.length === 0 ? 0 : series.reduce((sum, { dollars }) => sum + dollars, 0);
  // The model shares add up to 1, and those of the agents agree with them: 0.52 + 0.21 + 0.05 and
  // the unknown 0.01 make the 0.79 of claude. Sessions are summed from their logs and need not
  // match the totals.
  return {
    bucket,
    series: series.map(({ at, dollars }) => ({ at, totals: totalsOf(all && dollars) })),
    totals: totalsOf(all),
    models: shares(all, [
      ['claude-opus-5-5', 'Opus 5.5', 0.52],
      ['claude-sonnet-5-5', 'Sonnet 5.5', 0.21],
      ['codex-large', 'Codex Large', 0.14],
      ['claude-haiku-5-5', 'Haiku 5.5', 0.05],
      ['gemini-pro', 'Gemini Pro', 0.04],
      ['codex-small', 'Codex Small', 0.03],
      ['', 'Unknown model', 0.01],
    ]),
    agents: shares(all, [
      ['claude', 'claude', 0.79],
      ['codex', 'codex', 0.17],
      ['gemini', 'gemini', 0.04],
    ]),
    devices: everyone
      ? undefined
      : shares(all, [
          ['m-mara-laptop', 'Mara’s MacBook Pro', 0.7],
          ['m-bench', 'bench-server', 0.3],
        ]),
    sessions: company.threads.map(({ id, title }) => ({
      key: id,
      label: title,
      totals: spentIn(company.logs.get(id), from, to),
    })),
  };
}

/** Whether the limit of its login has stopped the session, and how it goes on. */
function limitWaitOf({ company, hub, path }: MemberVisit<'GET /threads/{id}/limit-wait'>): LimitWaitRecord {
  const thread = byId(company.threads, path.id, 'session');
  const { limited_until } = limitCardOf(company, thread) ?? {};
  const goesOn = company.limitWaits.get(thread.id);
  // An entry in `limitWaits` means that the session waits: true resumes it when the limit ends,
  // false leaves it stopped. The times are compared as text, which works for ISO times in UTC of
  // the same form.
  if (goesOn === undefined || !limited_until || limited_until < hub.now().toISOString()) return { limited: false };
  return {
    limited: true,
    limited_until,
    resume_at: goesOn ? limited_until : undefined,
    switch_to: limitCardsNear(company, thread).flatMap(({ account, label, email }) =>
      account === loginOf(thread) ? [] : [{ account, label: label || email || account }],
    ),
  };
}

export const usageCalls: MemberCalls = {
  'GET /usage': reportOf,

  'GET /usage/limits': ({ company }) => ({ accounts: company.limitCards }),

  'POST /usage/limits/refresh': ({ company, hub }) => {
    for (const card of company.limitCards) if (card.online) card.checked_at = hub.now().toISOString();
    return { accounts: company.limitCards };
  },

  'POST /usage/limits/reset': ({ company, body }) => {
    requireTexts(body, 'machine_id', 'provider', 'key');
    const { machine_id, provider, account = '', key } = body;
    const card = find(
      company.limitCards,
      (one) => one.machine_id === machine_id && one.provider === provider && one.account === account,
      'login',
    );
    const accounts = company.limitCards;
    // Checked before the state of the card, so that a repeated key gets this answer after its
    // reset and spends no second credit.
    if (company.spentResets.has(key)) return { outcome: 'already_redeemed', accounts };
    if (!card.resettable) throw new HubError(409, 'not_resettable', 'The device cannot spend a reset right now.');
    const credits = card.extras?.reset_credits;
    if (!credits || credits.available === 0) return { outcome: 'no_credit', accounts };
    if (card.limits.every(({ percent }) => percent === 0)) return { outcome: 'nothing_to_reset', accounts };
    // Deleting gives true only once for a card in the set. The key is not stored yet, so a second
    // try with it can go through.
    if (company.slowResets.delete(card)) return { outcome: 'unconfirmed', accounts };
    company.spentResets.add(key);
    credits.available -= 1;
    card.limited_until = undefined;
    for (const limit of card.limits) limit.percent = 0;
    card.forecasts = undefined;
    return { outcome: 'reset', accounts };
  },

  'GET /threads/{id}/limit-wait': limitWaitOf,

  'DELETE /threads/{id}/limit-wait': (visit) => {
    const thread = threadIn(visit.company, visit.path.id);
    const { limitWaits } = visit.company;
    // The entry is set to false, not removed: without it the session would no longer be reported
    // as limited. A session that has no entry gets none.
    if (limitWaits.has(thread.id)) limitWaits.set(thread.id, false);
    pass(visit, thread, beat('limit_wait', {}));
    return limitWaitOf(visit);
  },
};
