// Finding things among the limits of all logins. A card is one login of an agent, which several machines may share.
import type { Machine } from '@/core/hub/machine';
import type { LimitsCard, LimitsDevice } from '@/core/hub/usage/records';
import type { PlanLimit } from '@/core/session/plan-limits';
import type { Thread } from '@/core/session/thread';
import { runningAccount } from '@/data/models/runner-accounts';

export const cardKey = ({ machine_id, provider, account }: LimitsCard) => `${machine_id}/${provider}/${account}`;

export const seenOn = (card: LimitsCard): LimitsDevice[] => (card.devices?.length ? card.devices : [card]);

/** The card of a session's login. An empty `account` stands for the machine's default login. */
export function cardFor(
  cards: readonly LimitsCard[] | undefined,
  machineId: string,
  provider: string,
  account: string,
): LimitsCard | undefined {
  const seen = (cards ?? [])
    .filter((card) => card.provider === provider)
    .flatMap((card) => seenOn(card).map((device) => ({ card, device })))
    .filter(({ device }) => device.machine_id === machineId);
  const found =
    seen.find(({ device }) => device.account === account) ??
    (account === '' ? seen.find(({ device }) => device.default) : undefined);
  return found?.card;
}

export type SessionLogin = Pick<Thread, 'machine_id' | 'provider' | 'account'>;

/** The card of the login that a session runs on. */
export function sessionCard(
  cards: readonly LimitsCard[] | undefined,
  machines: readonly Machine[] | undefined,
  { machine_id, provider, account }: SessionLogin,
) {
  const machine = machines?.find(({ id }) => id === machine_id);
  // In a device's list the default login has a name, but the device reports its limits without one.
  const isDefault = runningAccount(machine, provider, account)?.default;
  return cardFor(cards, machine_id, provider, isDefault ? '' : account);
}

/** When a device last read any of the limits. */
export function newestCheck(cards: readonly LimitsCard[]): string | undefined {
  const checks = cards.flatMap(({ checked_at }) => checked_at ?? []);
  return checks.sort((a, b) => Date.parse(b) - Date.parse(a))[0];
}

interface LimitAt {
  account: LimitsCard;
  limit: PlanLimit;
}

export interface NextToRunOut {
  /** The limit that is reached first at the present pace. `beforeReset` is in seconds. */
  first: (LimitAt & { hitsAt: string; beforeReset: number }) | null;
  nextReset: (LimitAt & { at: string }) | null;
}

export function nextToRunOut(cards: readonly LimitsCard[], now: number): NextToRunOut {
  let first: NextToRunOut['first'] = null;
  let nextReset: NextToRunOut['nextReset'] = null;
  const isNext = (time: string | undefined, than: string | undefined): time is string =>
    time !== undefined && Date.parse(time) > now && (than === undefined || Date.parse(time) < Date.parse(than));

  for (const account of cards) {
    for (const [at, limit] of account.limits.entries()) {
      const forecast = account.forecasts?.[at];
      const hitsAt = forecast?.reached ? undefined : forecast?.hits_at;
      if (isNext(hitsAt, first?.hitsAt)) {
        first = { account, limit, hitsAt, beforeReset: forecast?.before_reset_seconds ?? 0 };
      }
      const resetsAt = forecast?.resets_at ?? limit.resets_at;
      if (isNext(resetsAt, nextReset?.at)) nextReset = { account, limit, at: resetsAt };
    }
  }
  return { first, nextReset };
}
