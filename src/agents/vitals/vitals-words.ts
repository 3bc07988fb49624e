// What the vitals screens say of a computer as a whole.
import { agoPhrase } from '@/core/hub/time-words';
import { osName } from '@/core/session/asks/device-move';
import { cadence, coreLoad, rate } from '@/data/vitals/figures';
import { healthCount } from '@/data/vitals/health';
import type { DeviceHealth, VitalsAlert, VitalsReading, VitalsReport } from '@/data/vitals/records';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { uptime } from '@/lib/duration-words';
import { known } from '@/lib/known';
import { bytes } from '@/lib/size-words';

/**
 * Sets both the order and the content of the summary: a health that is not in this list would not
 * be counted.
 */
const WORST_FIRST: DeviceHealth[] = ['alert', 'warn', 'ok', 'offline', 'unknown'];

/** "1 needs attention · 3 healthy". */
export const summaryLine = (reports: Pick<VitalsReport, 'health'>[]) =>
  dotted(
    ...WORST_FIRST.map((health) => {
      const count = reports.filter((report) => report.health === health).length;
      // A count of zero gives false, which dotted leaves out. Two devices at "warn" read "2 close
      // to a limit", and the other healths get their words from healthCount.
      return count > 0 && `${count} ${health === 'warn' ? 'close to a limit' : healthCount(health, count)}`;
    }),
  );

/**
 * Joins what is known of a device into one line. When it is offline, the load and the counts of
 * its last reading stay, but the uptime goes.
 */
export function factsLine({ machine, online, reading }: VitalsReport): string {
  // The platform from the reading comes first. If it is missing or empty, the machine's own os is
  // worded, as "darwin" becomes "macOS".
  const system = reading?.host.platform || osName(machine.os);
  if (!reading) return system;
  const { host, load, sessions, docker, headless } = reading;
  // A load of 2 on 4 cores gives "load 0.50/core". When coreLoad gives undefined the part is left
  // out, but a load of 0 is still shown.
  const perCore = coreLoad(load, host.cpu_logical);
  const containers = docker?.containers.length ?? 0;
  return dotted(
    system,
    online && !!host.uptime && `up ${uptime(host.uptime)}`,
    perCore !== undefined && `load ${perCore.toFixed(2)}/core`,
    sessions.length > 0 && counted(sessions.length, 'session'),
    containers > 0 && counted(containers, 'container'),
    headless && 'server',
  );
}

export function statusLine({ online, reading }: VitalsReport, now: number): string {
  if (!reading) return online ? 'Online · no vitals yet' : 'Offline · no vitals yet';
  // The age is measured from the time of the reading to now, so it needs a clock that moves on.
  const read = agoPhrase(reading.at, now);
  return online ? `Live · read ${read} · ${cadence(reading.every)}` : `Offline · last read ${read}`;
}

export interface FactRow {
  label: string;
  value: string;
}

/** The facts that the computer measures. */
export function readingFacts(reading: VitalsReading): FactRow[] {
  const { net_total: net, disk_io: disk, load, temps, battery, memory, host, process_count } = reading;
  // The keys are the labels on screen, and their order here is the order of the rows.
  const facts = {
    Network: net && `↓ ${rate(net.in)} · ↑ ${rate(net.out)}`,
    'Disk activity': disk && `${rate(disk.in)} read · ${rate(disk.out)} written`,
    'Load average': load && loadWords(load, host.cpu_logical),
    'Hottest sensor': temps && `${Math.round(temps.max)} °C`,
    Battery: battery && batteryWords(battery),
    Swap: memory.swap_total && `${bytes(memory.swap_used ?? 0)} of ${bytes(memory.swap_total)}`,
    'Up for': host.uptime && uptime(host.uptime),
    Processes: process_count && String(process_count),
  };
  // Drops what is undefined, zero or empty. A swap_total of 0 therefore gives no swap row, and a
  // process_count of 0 gives no row either.
  return Object.entries(facts).flatMap(([label, value]) => (value ? { label, value } : []));
}

function loadWords(load: NonNullable<VitalsReading['load']>, cores: number) {
  const averages = dotted(...[load.one, load.five, load.fifteen].map((average) => average.toFixed(2)));
  // Only the part in brackets depends on the cores. Loads of 2, 1 and 0.5 on 4 cores read "2.00 ·
  // 1.00 · 0.50 (0.50 per core)".
  const perCore = coreLoad(load, cores);
  return perCore === undefined ? averages : `${averages} (${perCore.toFixed(2)} per core)`;
}

/**
 * The minutes are turned into seconds for uptime: 90 becomes 5400 and reads "1 h 30 min". With 0
 * or no minutes, the time is left out.
 */
function batteryWords({ percent, charging, on_power, minutes_left }: NonNullable<VitalsReading['battery']>) {
  // Charging is checked first, so "on power" means plugged in without charging.
  const state = charging ? 'charging' : on_power ? 'on power' : 'on battery';
  return dotted(
    `${Math.round(percent)}%, ${state}`,
    !!minutes_left && `${uptime(minutes_left * 60)} ${charging ? 'to full' : 'left'}`,
  );
}

/**
 * The Record type demands a name for each kind it lists. The lookup below still passes the raw
 * kind as a fallback, for a value that the table does not have.
 */
const ALERT_NAMES: Record<VitalsAlert['kind'], string> = {
  disk: 'Disk almost full',
  memory: 'Memory pressure',
  load: 'High load',
  offline: 'Offline',
};

export interface AlertNote {
  id: string;
  title: string;
  body: string;
  since: string;
}

/**
 * Keeps the alerts that have no resolved_at, in the order they came.
 */
export const openAlerts = (alerts: VitalsAlert[], now: number): AlertNote[] =>
  alerts
    .filter(({ resolved_at }) => !resolved_at)
    .map(({ id, kind, short, started_at }) => ({
      id,
      title: known(ALERT_NAMES, kind, kind),
      body: short,
      since: `started ${agoPhrase(started_at, now)}`,
    }));
