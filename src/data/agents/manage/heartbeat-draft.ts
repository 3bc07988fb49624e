// A heartbeat as its form holds it: the schedule of an automation, and when it wakes the agent for nothing.
import type { AutomationDraft } from '@/data/automations/manage/automation-draft';
import { emptyDraft } from '@/data/automations/manage/automation-draft';
import { timeToMinute } from '@/data/automations/manage/time-of-day';
import { timesOf } from '@/data/automations/manage/trigger-draft';
import { minuteToTime } from '@/data/automations/time-of-day';
import { viewerTimeZone } from '@/lib/viewer-time-zone';

import type { AgentHeartbeat, CustomAgent } from '../records';
import type { HeartbeatInput } from './records';

export const HEARTBEAT_KINDS = [
  { value: 'interval', label: 'Every few minutes' },
  { value: 'daily', label: 'Daily at a time' },
  { value: 'cron', label: 'Cron expression' },
] as const;
/**
 * The limit itself is allowed.
 */
export const HEARTBEAT_MIN_MINUTES = 5;

/**
 * Builds on the draft of an automation, so that timesOf can read the schedule of a heartbeat too.
 */
export interface HeartbeatDraft extends AutomationDraft {
  enabled: boolean;
  projectId: string;
  wakeIdle: boolean;
}

/** `usualPrompt` is what an agent is told that has no prompt of its own. */
export function heartbeatDraftOf(
  heartbeat: AgentHeartbeat | null | undefined,
  wakeIdle: boolean,
  usualPrompt: string,
  agent: Pick<CustomAgent, 'machine_id'>,
): HeartbeatDraft {
  // `wakeIdle` comes from the caller, whether or not there is a heartbeat yet.
  const empty = { ...emptyDraft(), enabled: true, projectId: '', wakeIdle };
  if (!heartbeat) {
    // Only a new heartbeat takes over the agent's device. A saved one without a device keeps an
    // empty field.
    return { ...empty, kind: 'interval', prompt: usualPrompt, machineId: agent.machine_id ?? '' };
  }
  const { kind, cron, enabled, interval_minutes, at_minute, weekdays } = heartbeat;
  // 0 minutes or 0 weekdays count as not set and give way to the defaults. `at_minute` can't be
  // tested like that, as 0 is midnight, so the kind decides whether it is used.
  return {
    ...empty,
    kind,
    cron,
    enabled,
    intervalMinutes: String(interval_minutes > 0 ? interval_minutes : empty.intervalMinutes),
    time: kind === 'daily' ? minuteToTime(at_minute) : empty.time,
    weekdays: weekdays || empty.weekdays,
    prompt: heartbeat.prompt || usualPrompt,
    machineId: heartbeat.machine_id ?? '',
    projectId: heartbeat.project_id ?? '',
    catchUp: heartbeat.catch_up,
  };
}

/**
 * Looks only at the field of the chosen kind; what was typed for another kind can't block saving.
 */
export function heartbeatProblem({ kind, intervalMinutes, time, cron }: HeartbeatDraft): string | undefined {
  // Negated on purpose: "often" becomes NaN, for which every comparison is false, so a plain "less
  // than" would let it through.
  if (kind === 'interval' && !(Number(intervalMinutes) >= HEARTBEAT_MIN_MINUTES)) {
    return `A heartbeat is at least ${HEARTBEAT_MIN_MINUTES} minutes apart.`;
  }
  if (kind === 'daily' && timeToMinute(time) === undefined) return 'Give a time, such as 09:00.';
  return kind === 'cron' && cron.trim() === '' ? 'Write a cron expression.' : undefined;
}

/**
 * The usual prompt is saved as empty, and heartbeatDraftOf fills it in again. Such a heartbeat
 * follows the usual prompt when that changes, instead of keeping a copy.
 */
export function heartbeatInputOf(draft: HeartbeatDraft, usualPrompt: string): HeartbeatInput {
  const prompt = draft.prompt.trim();
  return {
    enabled: draft.enabled,
    kind: draft.kind,
    ...timesOf(draft),
    time_zone: viewerTimeZone(),
    prompt: prompt === usualPrompt.trim() ? '' : prompt,
    wake_idle: draft.wakeIdle,
    catch_up: draft.catchUp,
  };
}
