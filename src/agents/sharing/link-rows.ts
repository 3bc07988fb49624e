// The links between computers as rows. Two that mirror each other make one.
import type { DeviceLink } from '@/data/devices/records';
import { dotted } from '@/lib/dotted';
import { formatDuration } from '@/lib/duration-words';

const LEVEL_LABEL = { read: 'Look only', shell: 'Run commands', full: 'Full access' } as const;

/** The liveliest first. */
const STATES = ['in-use', 'standby', 'offline', 'ended'] as const;
type LinkState = (typeof STATES)[number];

const LINK_STATE_LABEL = { 'in-use': 'In use', standby: 'Standby', offline: 'Offline', ended: 'Ended' } as const;
const STATE_TONE = { 'in-use': 'success', standby: 'muted', offline: 'faint', ended: 'faint' } as const;

type Online = (machineId: string) => boolean;

/**
 * The first rule that holds decides. A link marked as in use is still offline when either of its
 * ends is.
 */
export function linkState({ expired, from_id, to_id, in_use }: DeviceLink, online: Online): LinkState {
  if (expired) return 'ended';
  if (!online(from_id) || !online(to_id)) return 'offline';
  return in_use ? 'in-use' : 'standby';
}

export interface LinkEdge {
  id: string;
  from: string;
  to: string;
  level: DeviceLink['level'];
  twoWay: boolean;
  /**
   * Never empty. The first link gave the edge its id and direction, and a mirror comes second.
   */
  links: [DeviceLink, ...DeviceLink[]];
}

/**
 * Joins a link to an earlier one that runs the other way at the same level. Whichever came first
 * sets the direction of the title. Two links from A to B stay apart, and so do mirrors with
 * different levels.
 */
export function buildEdges(links: DeviceLink[]): LinkEdge[] {
  const edges: LinkEdge[] = [];
  for (const link of links) {
    const { id, from_id: from, to_id: to, level, expired } = link;
    if (expired) continue;
    // An edge that is paired already is passed over, so it never holds more than two links.
    const mirror = edges.find((edge) => !edge.twoWay && edge.from === to && edge.to === from && edge.level === level);
    if (mirror) {
      mirror.twoWay = true;
      mirror.links.push(link);
    } else edges.push({ id, from, to, level, twoWay: false, links: [link] });
  }
  return edges;
}

export interface LinkRow {
  id: string;
  title: string;
  detail: string;
  state: string;
  tone: (typeof STATE_TONE)[LinkState];
  links: DeviceLink[];
  /**
   * One direction that can be revoked is enough, so whoever ends the row has to check each link
   * again.
   */
  canEnd: boolean;
}

/**
 * The sort is stable: rows in the same state keep the order of the links. It works on a new array,
 * so the caller's list is not reordered.
 */
export const linkRows = (links: DeviceLink[], online: Online, now: number): LinkRow[] =>
  buildEdges(links)
    .map((edge) => ({ edge, state: bestState(edge, online) }))
    .sort((a, b) => STATES.indexOf(a.state) - STATES.indexOf(b.state))
    .map(({ edge, state }) => rowOf(edge, state, now));

/**
 * Goes through the states from the best down: one direction in use and one on standby make the row
 * 'In use'.
 */
const bestState = ({ links }: LinkEdge, online: Online) =>
  STATES.find((state) => links.some((link) => linkState(link, online) === state)) ?? 'ended';

function rowOf({ id, level, twoWay, links }: LinkEdge, state: LinkState, now: number): LinkRow {
  const [{ from_name, to_name, project_key }] = links;
  // The row names a limit only when both directions have it.
  const limited = !!project_key && links.every((link) => link.project_key === project_key);
  // The earlier end counts: with ends at 7.5 and 1.5 hours and `now` at 0, the row says 1h 30m. A
  // date that cannot be parsed makes this NaN, which fails the test below and leaves the end out.
  const ends = Math.min(...links.map(({ expires_at }) => Date.parse(expires_at)));
  return {
    id,
    title: `${from_name} ${twoWay ? '↔' : '→'} ${to_name}`,
    detail: dotted(
      LEVEL_LABEL[level],
      limited && `${project_key} only`,
      ends > 0 && `ends in ${formatDuration(ends - now)}`,
    ),
    state: LINK_STATE_LABEL[state],
    tone: STATE_TONE[state],
    links,
    canEnd: links.some(({ can_revoke }) => can_revoke),
  };
}
