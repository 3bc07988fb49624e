// What lists of computers say about each of them.
import { agoPhrase } from '@/core/hub/time-words';
import type { Machine, MachineAgent } from '@/core/hub/machine';
import type { Thread } from '@/core/session/thread';
import { agentName } from '@/data/models/providers';
import { byLocale } from '@/lib/by-locale';

/** The live feature of a runner that can show the simulators and phones at its computer. */
export const LIVE_DEVICE = 'device';

export const devicesShown = ({ online, live }: Pick<Machine, 'online' | 'live'>) => {
  if (!online) return 'offline';
  return live?.includes(LIVE_DEVICE) ? 'yes' : 'no-app';
};

/**
 * The session through which a computer's devices are watched; it must not be archived. This is the session that is used
 * for it already (`watchedThrough`), else the newest. Without the first rule the devices would change their session
 * again and again, as sessions at work take turns at being the newest.
 */
export function sessionForMachine(threads: readonly Thread[], machineId: string, watchedThrough?: string) {
  const open = threads.filter(
    ({ machine_id, state, archived_at }) => machine_id === machineId && state !== 'archived' && !archived_at,
  );
  return (
    open.find(({ id }) => id === watchedThrough) ??
    open.sort((a, b) => Date.parse(b.updated_at) - Date.parse(a.updated_at))[0]
  );
}

export interface DeviceStatus {
  label: string;
  online: boolean;
  /** The person has still to do something on that computer. */
  warn: boolean;
}

export function deviceStatus({ online, last_seen_at }: Machine, now: number): DeviceStatus {
  if (online) return { label: 'Online', online, warn: false };
  if (!last_seen_at) return { label: 'Never connected', online, warn: true };
  return { label: `Seen ${agoPhrase(last_seen_at, now)}`, online, warn: false };
}

export function agentState({ installed, signed_in, prepare }: MachineAgent): string {
  if (prepare === 'download') return 'downloads at the first session';
  if (prepare === 'sign_in') return 'signs in with Google at the first session';
  if (!installed) return 'not installed';
  return signed_in ? 'ready' : 'not signed in';
}

/** The agents that sessions can run with: "Claude Code ready · Codex not signed in". */
export const agentsLine = ({ agents }: Pick<Machine, 'agents'>) =>
  agents
    .filter(({ installed, prepare }) => installed || prepare)
    .map((agent) => `${agentName(agent.provider)} ${agentState(agent)}`)
    .join(' · ');

/** The person's own computers come first, then those that are online. */
export const sortDevices = (machines: readonly Machine[]) =>
  [...machines].sort(
    (a, b) => Number(b.mine) - Number(a.mine) || Number(b.online) - Number(a.online) || byLocale(a.name, b.name),
  );
