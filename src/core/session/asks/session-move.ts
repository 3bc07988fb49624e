// A move to another device that someone asked for: its card in the log and the line that remains of it.
import type { SessionMoveCard, SessionMoveState } from '@/core/session/log/log-item';
import { twoDigits } from '@/lib/two-digits';
import type { WireRecord } from '@/lib/wire-data';
import { textOf, textsOf } from '@/lib/wire-data';

/**
 * The states that a card can have; `find` gives back the typed entry, so the wire's text needs no
 * cast.
 */
const STATES: SessionMoveState[] = ['asked', 'declined', 'accepted', 'moving', 'moved', 'failed'];

/**
 * A missing or unknown state becomes "asked", so the card still has a line to show. The flags
 * count only when they are exactly `true`.
 */
export const sessionMoveCardOf = (data: WireRecord): SessionMoveCard => ({
  askId: textOf(data.ask_id),
  state: STATES.find((state) => state === data.state) ?? 'asked',
  ...textsOf(data, 'from', 'to', 'prompt', 'error'),
  toId: textOf(data.to_id),
  byAgent: data.by_agent === true,
  byChief: data.by_chief === true,
  answeredBy: textOf(data.answered_by),
  answeredAt: textOf(data.answered_at),
});

/** The time of day here, "09:30"; empty when there is none. */
export function clockText(at: string): string {
  const time = new Date(at);
  // An empty or unreadable text gives an invalid date, whose time is NaN; without this check the
  // result would read "NaN:NaN".
  if (Number.isNaN(time.getTime())) return '';
  return [time.getHours(), time.getMinutes()].map(twoDigits).join(':');
}

const STARTS_LATER = ' · starts when the agent stops';

/**
 * Missing parts vanish together with their separators, since `when` and `by` stay empty when their
 * source is empty. So a declined card with no name and no time ends at "declined".
 */
export function moveRecordLine(card: SessionMoveCard): string {
  const { state, from, to, byAgent, byChief, answeredBy, error } = card;
  const clock = clockText(card.answeredAt);
  const when = clock && ` · ${clock}`;
  const by = answeredBy && ` by ${answeredBy}`;
  // Only these three states have the Chief's wording. Asked, declined and failed fall through to
  // the switch, so this block must not return for them.
  if (byChief) {
    const chief = `by ${answeredBy || 'the Chief'}${when}`;
    if (state === 'accepted') return `Moving from ${from} to ${to} ${chief}${STARTS_LATER}`;
    if (state === 'moving') return `Moving from ${from} to ${to} ${chief}`;
    if (state === 'moved') return `Moved from ${from} to ${to} ${chief}`;
  }
  // "accepted" fits only a move that the agent asked for and someone agreed to; otherwise it reads
  // "started", as in "Moving to Lab · started".
  const how = `${byAgent ? 'accepted' : 'started'}${by}${when}`;
  switch (state) {
    case 'declined':
      return `Stayed on ${from} · move to ${to} declined${by}${when}`;
    case 'accepted':
      return `Move to ${to} · ${how}${STARTS_LATER}`;
    case 'moving':
      return `Moving to ${to} · ${how}`;
    case 'moved':
      return `Moved to ${to} · ${how}`;
    case 'failed':
      // The error's final full stop goes because more text follows: "Lab is off." gives ": Lab is
      // off · stays on Desk".
      return `Did not move to ${to}${error && `: ${error.replace(/\.$/, '')}`} · stays on ${from}`;
    case 'asked':
      return byChief
        ? `${answeredBy || 'The Chief'} asks to move this session to ${to}`
        : `Move this session to ${to}?`;
  }
}
