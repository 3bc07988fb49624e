// What screens show of plan limits. These functions get the time as an argument, so that a screen that follows the
// clock shows fresh words.
import type { LimitForecast, LimitsCard } from '@/core/hub/usage/records';
import type { PlanLimit } from '@/core/session/plan-limits';
import { limitName } from '@/core/session/plan-limits';
import { agentName } from '@/data/models/providers';
import { clamp } from '@/lib/clamp';
import { formatDuration } from '@/lib/duration-words';

import { forecastLine, limitTone, worseTone } from './forecast-line';
import { nextToRunOut } from './limits-cards';
import { formatSoon } from './times';

export const RESET_UNKNOWN = 'Reset time not said';

export type LimitMeter = ReturnType<typeof limitMeter>;

export const clampPercent = (percent: number) => Math.round(clamp(percent, 0, 100));

export function resetText(time: string | undefined, now: number): string {
  const left = time ? Date.parse(time) - now : 0;
  return time && left > 0 ? `Resets in ${formatDuration(left)} · ${formatSoon(time, now)}` : RESET_UNKNOWN;
}

export function limitMeter(limit: PlanLimit, forecast: LimitForecast | undefined, now: number) {
  const used = clampPercent(limit.percent);
  const line = forecast && forecastLine(forecast, limit.percent, now);
  return {
    key: `${limit.kind}-${limit.label ?? ''}`,
    name: limitName(limit),
    /** A whole percentage, as is `pace`, where an even pace would stand now. */
    used,
    tone: worseTone(line?.tone ?? 'calm', limitTone(used)),
    reset: resetText(forecast?.resets_at ?? limit.resets_at, now),
    ...(forecast?.expected !== undefined && forecast.basis !== 'none' && { pace: clampPercent(forecast.expected) }),
    ...(line && { forecast: line.text }),
  };
}

/** The agent, and which of its logins it is; the name may be empty. */
export const accountTitle = ({ provider, label, email, account }: LimitsCard) => ({
  agent: agentName(provider),
  name: label || email || (account && `~/${account}`),
});

export function accountDevices({ devices = [], machine_name, online }: LimitsCard) {
  if (devices.length < 2) return [{ label: machine_name, online }];
  return devices.map((device) => ({
    label: device.machine_name + (device.account && ` · ~/${device.account}`),
    online: device.online,
  }));
}

export const fullest = ({ limits }: LimitsCard) => Math.max(0, ...limits.map(({ percent }) => clampPercent(percent)));

/** Stopped logins first, then those that can be used, the fullest first. */
export function sortAccounts(cards: readonly LimitsCard[], now: number): LimitsCard[] {
  const isStopped = ({ limited_until }: LimitsCard) => Number(!!limited_until && Date.parse(limited_until) > now);
  return [...cards].sort(
    (a, b) => isStopped(b) - isStopped(a) || Number(b.online) - Number(a.online) || fullest(b) - fullest(a),
  );
}

export interface LimitsHeadline {
  tone: 'calm' | 'full';
  lead: string;
  note?: string;
}

export function limitsHeadline(cards: readonly LimitsCard[], now: number): LimitsHeadline {
  const { first, nextReset } = nextToRunOut(cards, now);
  const nameOf = ({ account, limit }: { account: LimitsCard; limit: PlanLimit }) =>
    `${agentName(account.provider)} ${limitName(limit)}`;
  const until = (time: string) => formatDuration(Date.parse(time) - now);
  const note = nextReset ? `Next reset: ${nameOf(nextReset)} in ${until(nextReset.at)}` : undefined;
  if (!first) return { tone: 'calm', lead: 'Nothing runs out before its reset at this pace.', note };
  const lead = `${nameOf(first)} runs out in ${until(first.hitsAt)}, at ~${formatSoon(first.hitsAt, now)}.`;
  return { tone: 'full', lead, note };
}

/** The fullest limit of all: "63% · Weekly". Empty when there are none. */
export function limitsGlance(cards: readonly LimitsCard[]): string {
  const [limit] = cards.flatMap(({ limits }) => limits).sort((a, b) => b.percent - a.percent);
  return limit ? `${clampPercent(limit.percent)}% · ${limitName(limit)}` : '';
}
