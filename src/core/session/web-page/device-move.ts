/*
 * Words the lines a page shows when a session is handed to another device. The plan may still be
 * missing, and then the one-line form says that checking goes on while the detail form gives
 * nothing.
 */
import type { DeviceMovePlan } from '@/core/session/asks/device-move';
import { changedFiles, conversationText, movesText, staysText, unpushedCommits } from '@/core/session/asks/device-move';
import { counted } from '@/lib/counted';

export const HANDOFF_STOPPED =
  'The handoff did not finish, so the session stays here. Your message is still in the box.';
export const GUEST_NO_SIDE = "A guest's session only reads and answers: it has no side chat.";

/**
 * Largest unit first, because the lookup takes the first entry that the size reaches.
 */
const SIZES: [bytes: number, unit: string, digits: number][] = [
  [2 ** 30, 'GB', 1],
  [2 ** 20, 'MB', 1],
  [2 ** 10, 'KB', 0],
];

/**
 * Sizes under 1024 stay in bytes. 1572864 is 1.5 of the MB unit and gives "1.5 MB"; 2097152 gives
 * "2.0", which loses its ".0" and reads "2 MB".
 */
export function sizeText(bytes: number): string {
  const size = SIZES.find(([least]) => bytes >= least);
  if (!size) return `${bytes} bytes`;
  const [unitBytes, unit, digits] = size;
  return `${(bytes / unitBytes).toFixed(digits).replace('.0', '')} ${unit}`;
}

/** A move that is set up for the next message, in one line. Without a plan the hub is still working it out. */
export function pendingDeviceLine(device: string, plan: DeviceMovePlan | undefined): string {
  const start = `Next message continues on ${device} · `;
  if (!plan) return `${start}checking what goes along…`;
  const files = changedFiles(plan);
  const commits = unpushedCommits(plan);
  // No commits leaves false in this list, which the filter drops before joining; no files still
  // gets words.
  const parts = [
    files > 0 ? counted(files, 'changed file') : 'no changes',
    commits > 0 && counted(commits, 'commit'),
    plan.conversation === 'exact' ? 'same conversation' : 'a summary',
    sizeText(plan.bytes),
  ];
  return start + parts.filter(Boolean).join(', ');
}

export const pendingDeviceDetail = (plan: DeviceMovePlan | undefined) =>
  plan && [movesText(plan), staysText(plan), conversationText(plan)].join(' ');

export const movingDeviceLine = (device: string) =>
  `Handing off to ${device}… the message goes once the session is there.`;
