/*
 * Builds the health report of each computer from fixed sample figures and the clock. The reading
 * comes first, the alerts are judged from it, and the health from both, so the three must run in
 * that order. A computer without sample figures has no reading, and therefore no alerts and
 * unknown health. No reading is stored: each call makes a new one and lists the use of the
 * sessions that are busy at that moment.
 */
import { isBusy } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import type { DeviceHealth, VitalsAlert, VitalsReading, VitalsReport } from '@/data/vitals/records';
import { HOUR_MS } from '@/lib/durations';

import type { MemberCalls, MemberVisit } from '../calls';
import { byId } from '../hub-error';
import type { OwnedMachine } from '../sample/machines';
import { GB, VITALS } from '../sample/vitals';
import { threadIn } from './sessions';

type Place = Pick<MemberVisit, 'company' | 'hub'>;

const EVERY_S = 10;
const RULES = { memory: { over: 90 }, disk: { over: 95 } };

/** Moves a value a little up and down, so that its meter changes between two readings. */
const waver = (value: number, at: number) => value + value * 0.08 * Math.sin(at / 47_000);

/** What the programs of a session use: more than one while it works. */
function sessionUse({ id, state, last_seq }: Thread) {
  // Follows from the state and the length of the log: at `last_seq` 127 a busy session has a cpu
  // of 4 + 7 = 11 and 4 + 2 = 6 processes.
  const busy = isBusy(state);
  return {
    thread_id: id,
    cpu: busy ? 4 + (last_seq % 40) : 0,
    rss: (busy ? 0.9 : 0.2) * GB + last_seq * 40_000,
    processes: busy ? 4 + (last_seq % 5) : 1,
  };
}

function readingOf({ company, hub }: Place, { id, online, last_seen_at }: OwnedMachine): VitalsReading | undefined {
  const figures = VITALS[id];
  if (!figures) return undefined;
  const now = online || !last_seen_at ? hub.now().getTime() : Date.parse(last_seen_at);
  // Rounded down to 10 seconds, so calls within one step get the same wavering figures. An offline
  // computer uses the time it was last seen, which freezes them.
  const at = now - (now % (EVERY_S * 1000));
  const { cpu, memory, disks, cores, platform, up, load, temperature, battery, headless, programs } = figures;
  const { containers = [], dockerError } = figures;
  const [memoryPercent, memoryTotal] = memory;
  const busy = company.threads.filter(({ machine_id, state }) => machine_id === id && isBusy(state));
  // A cpu of 50 wavers between 46 and 54 in about five minutes. The percentages of memory and
  // disks stay fixed, and the alerts that depend on them stay steady too. `every` is in
  // nanoseconds.
  return {
    at: new Date(at).toISOString(),
    every: EVERY_S * 1e9,
    cpu: { percent: waver(cpu, at) },
    memory: {
      percent: memoryPercent,
      used: (memoryTotal * GB * memoryPercent) / 100,
      ...(memoryPercent > 80 && { swap_total: 8 * GB, swap_used: 2.4 * GB }),
    },
    disks: disks.map(([mount, percent, total]) => {
      // Of 32 GB at 75 percent, 24 are used and 8 are free.
      const used = (total * GB * percent) / 100;
      return { mount, percent, used, total: total * GB, free: total * GB - used };
    }),
    load: load === undefined ? undefined : { one: waver(load, at), five: load, fifteen: load * 0.9 },
    host: { platform, cpu_logical: cores, uptime: up * 3600 },
    net_total: { in: waver(cpu * 41_000, at), out: waver(cpu * 9000, at) },
    disk_io: { in: waver(cpu * 70_000, at), out: waver(cpu * 120_000, at) },
    temps: temperature === undefined ? undefined : { max: temperature },
    battery,
    process_count: 180 + cores * 12,
    processes: programs.map(([name, use, gigabytes], place) => ({
      pid: 800 + place * 61,
      name,
      cpu: use,
      rss: gigabytes * GB,
    })),
    sessions: busy.map(sessionUse),
    orvane: { cpu: 0.6, rss: 0.18 * GB },
    docker: containers.length > 0 || dockerError ? { containers, error: dockerError } : undefined,
    headless: headless ?? false,
  };
}

function alertsOf({ hub }: Place, machine: OwnedMachine, reading?: VitalsReading): VitalsAlert[] {
  // An offline computer reports no alerts, even when its last reading shows a full disk.
  if (!reading || !machine.online) return [];
  const since = (hours: number) => new Date(hub.now().getTime() - hours * HOUR_MS).toISOString();
  const { memory, disks } = reading;
  const full = disks.filter(({ percent }) => percent >= RULES.disk.over);
  // At 90 or more the memory alert is open. Below that, the same id carries a past one, which
  // began three hours ago at 91 and ended an hour later.
  const memoryFull = memory.percent >= RULES.memory.over;
  return [
    ...full.map(({ mount, percent }) => ({
      id: `${machine.id}-${mount}`,
      kind: 'disk' as const,
      short: `${mount} is ${percent}% full`,
      started_at: since(26),
      subject: mount,
      value: percent,
      threshold: RULES.disk.over,
    })),
    {
      id: `${machine.id}-memory`,
      kind: 'memory',
      short: memoryFull ? `Memory is ${memory.percent}% full` : 'Memory was 91% full',
      started_at: since(3),
      resolved_at: memoryFull ? undefined : since(2),
      value: memoryFull ? memory.percent : 91,
      threshold: RULES.memory.over,
    },
  ];
}

function healthOf(
  { online }: OwnedMachine,
  alerts: VitalsAlert[],
  reading?: VitalsReading,
): [DeviceHealth, why: string] {
  // The order decides: a missing reading comes before offline, and an open alert before a warning.
  if (!reading) return ['unknown', ''];
  if (!online) return ['offline', ''];
  const open = alerts.filter(({ resolved_at }) => !resolved_at);
  if (open.length > 0) return ['alert', open.map(({ short }) => short).join(', ')];
  // From 90 on the memory alert is open and has already answered, so this covers 80 up to 90.
  if (reading.memory.percent >= RULES.memory.over - 10) return ['warn', 'Memory is nearly full'];
  return ['ok', ''];
}

function reportOf(place: Place, machine: OwnedMachine): VitalsReport {
  const { id, name, os, online, ownerId } = machine;
  const reading = readingOf(place, machine);
  const alerts = alertsOf(place, machine, reading);
  const [health, why] = healthOf(machine, alerts, reading);
  const owner_name = place.hub.people.find((person) => person.id === ownerId)?.name;
  return { machine: { id, name, os, owner_name }, online, health, why, reading, rules: RULES, alerts };
}

const machineIn = ({ company }: Place, id: string) => byId(company.machines, id, 'computer');

export const vitalsCalls: MemberCalls = {
  'GET /vitals': (visit) => ({ devices: visit.company.machines.map((machine) => reportOf(visit, machine)) }),
  'GET /machines/{id}/vitals': (visit) => reportOf(visit, machineIn(visit, visit.path.id)),

  'GET /threads/{id}/vitals': (visit) => {
    const thread = threadIn(visit.company, visit.path.id);
    // The reading is that of the whole computer; the use beside it is this session's alone.
    const { thread_id: _, ...use } = sessionUse(thread);
    return { reading: readingOf(visit, machineIn(visit, thread.machine_id)), ...use };
  },
};
