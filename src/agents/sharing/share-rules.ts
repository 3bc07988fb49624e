// Sharing one test device without its computer. Using a device reaches the computer all the same, and a real phone shows
// whatever arrives on it: those shares have to be confirmed.
import type { RoleRecord } from '@/data/access/records';
import type { ShareAudience, ShareInput, TestDeviceShare } from '@/data/devices/records';

export const SHARE_AUDIENCES = [
  { id: 'people', label: 'People', hint: 'Only those you pick.' },
  { id: 'role', label: 'A role', hint: 'Everyone with the role in this company.' },
  { id: 'project', label: 'A project', hint: "The project's members." },
] as const;

export const SHARE_USES = [
  { value: 'watch', label: 'Watch', hint: 'They see its screen only: no touch, no logs, no tools.' },
  {
    value: 'use',
    label: 'Use (can reach this computer)',
    hint: "They may use it by hand, one at a time, never install apps; their sessions' agents only watch. A simulator or emulator reaches its computer.",
  },
] as const;

export const USE_WARNING =
  "Use lets them reach this computer: an app in an iOS Simulator runs on this Mac as you and can read your files, and an Android emulator reaches services on this computer's localhost. Share for use only with people you would trust with the computer.";
export const PHONE_WARNING =
  'This is a real phone, connected to this computer. Even watching, they see whatever shows on it: notifications, messages, sign-in codes. With Use they can act on it as you, and reach this computer through it. Share it only with people you would trust with the computer.';
export const USE_CONFIRM = 'I understand: they can reach this computer';

/** Keeps the picks of every audience, of which one is sent. */
export interface ShareDraft {
  audience: ShareAudience;
  people: string[];
  /** See `roleChoice`. */
  role: string;
  project_id: string;
  use: boolean;
  confirmed: boolean;
}

const CUSTOM = 'custom:';

/** One text for a role: the word of a built-in one, or the id of the company's own. */
export const roleChoice = ({ key, id, built_in }: Pick<RoleRecord, 'key' | 'id' | 'built_in'>) =>
  built_in || !id ? key : CUSTOM + id;

/** Somebody who saves a present share again has to confirm it again. */
export const shareDraft = (share?: TestDeviceShare): ShareDraft => ({
  audience: share?.audience ?? 'people',
  people: share?.people.map(({ user_id }) => user_id) ?? [],
  role: share?.role === 'custom' && share.role_id ? CUSTOM + share.role_id : (share?.role ?? ''),
  project_id: share?.project_id ?? '',
  use: share?.control ?? false,
  confirmed: false,
});

export const reachConfirmNeeded = ({ use }: ShareDraft, phone = false) => use || phone;

/** What the person has still to do before the share can be saved; empty when nothing is missing. */
export function shareProblem(draft: ShareDraft, phone = false): string {
  const { audience, people, role, project_id, confirmed } = draft;
  if (audience === 'people' && people.length === 0) return 'Pick at least one person.';
  if (audience === 'role' && !role) return 'Pick a role.';
  if (audience === 'project' && !project_id) return 'Pick a project.';
  if (confirmed || !reachConfirmNeeded(draft, phone)) return '';
  return phone ? 'Confirm what sharing this phone means first.' : 'Confirm what Use means first.';
}

export function shareInput(deviceId: string, draft: ShareDraft, phone = false): ShareInput {
  const { audience, people, role, project_id, use, confirmed } = draft;
  const terms = {
    device_id: deviceId,
    control: use,
    ...(reachConfirmNeeded(draft, phone) && { confirm_reach: confirmed }),
  };
  if (audience === 'people') return { ...terms, audience, people };
  if (audience === 'project') return { ...terms, audience, project_id };
  if (!role.startsWith(CUSTOM)) return { ...terms, audience, role };
  return { ...terms, audience, role: 'custom', role_id: role.slice(CUSTOM.length) };
}
