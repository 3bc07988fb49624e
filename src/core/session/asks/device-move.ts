// Handing a session off to another device: who may, what goes along, and the words for it.
import type { DeviceMoveNote } from '@/core/session/log/log-item';
import type { Thread } from '@/core/session/thread';
import { counted } from '@/lib/counted';
import { known } from '@/lib/known';
import { sum } from '@/lib/sum';
import type { WireRecord } from '@/lib/wire-data';
import { recordOf, textsOf } from '@/lib/wire-data';

/** What a move to a device would carry. */
export interface DeviceMovePlan {
  repos: {
    /** Paths of changed files. */
    changed: string[];
    /** How many commits are not pushed. */
    unpushed: number;
    /** Ignored files that differ from a fresh checkout: they stay. */
    ignored: string[];
    ignored_more: number;
  }[];
  from: { name: string };
  to?: { name: string };
  /** "exact" when the same conversation goes on there; otherwise the agent starts from a summary. */
  conversation: string;
  /** Why only a summary goes along. */
  why?: string;
  bytes: number;
}

const IGNORED_SHOWN = 4;

export const OS_LABELS: ReadonlyMap<string, string> = new Map([
  ['darwin', 'macOS'],
  ['windows', 'Windows'],
  ['linux', 'Linux'],
]);

export const guestSession = (thread: Thread) => thread.wake_guest === true;

export const canMoveToDevice = (thread: Thread) =>
  Boolean(thread.work_dir) && thread.state !== 'archived' && thread.scope !== 'company' && !guestSession(thread);

export const osName = (os: string) => OS_LABELS.get(os) ?? os;

export const changedFiles = ({ repos }: DeviceMovePlan) => sum(repos.map(({ changed }) => changed.length));
export const unpushedCommits = ({ repos }: DeviceMovePlan) => sum(repos.map(({ unpushed }) => unpushed));

export function movesText(plan: DeviceMovePlan): string {
  const files = changedFiles(plan);
  const commits = unpushedCommits(plan);
  const parts = [
    files > 0 && counted(files, 'changed file'),
    commits > 0 && `${counted(commits, 'commit')} not pushed`,
  ].filter(Boolean);
  return `${parts.join(' and ') || 'No uncommitted changes'}, exactly as they are (staged stays staged).`;
}

export function staysText({ repos, from }: DeviceMovePlan): string {
  const files = repos.flatMap(({ ignored }) => ignored);
  const more = sum(repos.map(({ ignored_more }) => ignored_more));
  if (files.length + more === 0) return 'Nothing: no ignored files differ from a fresh checkout.';
  const shown = files.slice(0, IGNORED_SHOWN);
  const rest = files.length - shown.length + more;
  return `Ignored files stay on ${from.name}: ${shown.join(', ')}${rest > 0 ? ` and ${rest} more` : ''}.`;
}

export function conversationText({ to, conversation, why }: DeviceMovePlan): string {
  const device = to?.name ?? 'the other device';
  if (conversation === 'exact') return `The same conversation goes on on ${device}.`;
  return `The agent on ${device} starts with a summary of this session${why ? ` (${why})` : ''}.`;
}

export const moveStepText = (step: string, device: string): string =>
  known(
    { ready: `Getting ${device} ready`, sending: 'Sending, encrypted end to end', starting: 'Starting there' },
    step,
    'Checking what moves',
  );

export const movingStripText = (device: string, step: string) => `Moving to ${device}… · ${moveStepText(step, device)}`;

/** The move that a "progress" event tells of. */
export function deviceMovedOf(data: WireRecord): DeviceMoveNote | undefined {
  const move = textsOf(recordOf(data.device_move), 'id', 'from', 'to', 'conversation', 'left');
  return move.id ? move : undefined;
}
