// What the hub tells single people: about their devices, limits and pages.
import type { HubNotice } from '@/data/notices/records';

import type { CompanySeed } from '../seed';
import { LANTERN, TIDEWATER } from './people';
import { ago, DAY, HOUR } from './times';

/**
 * Creates the notices of single members in the two sample companies. The inner function lists
 * sketches under short names, with ages instead of dates, and sampleNotices flattens these lists
 * into records with an id, an owner and a time. Owner ids are put together from company and short
 * name, so they have to match the member ids that samplePeople makes.
 */
export interface OwnedNotice extends HubNotice {
  ownerId: string;
}

/**
 * Leaves out what sampleNotices works out itself, and makes severity optional because most notices
 * can do with its default.
 */
interface Sketch extends Omit<HubNotice, 'id' | 'updated_at' | 'severity'> {
  severity?: HubNotice['severity'];
  /** Minutes since it last changed. */
  quiet: number;
}

/**
 * A function and not a constant, because the read and resolved times depend on the company passed
 * in. Each key is the end of a member id: "mara" stands for "tidewater-mara".
 */
function sketches(company: CompanySeed): Record<string, Sketch[]> {
  // Used for read_at and resolved_at. Keep these no older than quiet, or a notice would be read
  // before it last changed: workshop-desk changed 15 hours ago and was read 14 hours ago.
  const before = (minutes: number) => ago(company, minutes);
  // Takes the id of a computer, not its displayed name: "m-bench" leads to
  // /settings/machines/m-bench/vitals.
  const vitals = (machine: string) => `/settings/machines/${machine}/vitals`;
  if (company.id === LANTERN) {
    return {
      jonas: [{ kind: 'usage_limit', quiet: HOUR, title: 'Lantern studio is at 80 % of its week', href: '/usage' }],
    };
  }
  // A company without notices gets an empty record, which sampleNotices turns into an empty list.
  if (company.id !== TIDEWATER) return {};
  return {
    mara: [
      {
        kind: 'device_disk',
        severity: 'danger',
        quiet: 12,
        title: 'bench-server has 2 GB left',
        body: 'Sessions on it stop when the disk is full. Most of it are traces of the wave tank from last month.',
        source: 'bench-server',
        href: vitals('m-bench'),
      },
      {
        kind: 'usage_limit',
        severity: 'warn',
        quiet: 40,
        title: 'Claude · Work is at 86 % of its five hours',
        body: 'At this pace it is used up at about four.',
        source: 'Mara’s MacBook Pro',
        href: '/usage',
      },
      {
        kind: 'page_comment',
        quiet: 2 * HOUR,
        title: 'Yuki Tanabe commented on “Tide tables, one page”',
        body: 'Could the low waters have the lighter blue? They look like holidays now.',
        href: '/p/MAN/pages/tide-tables',
      },
      {
        kind: 'device_offline',
        severity: 'warn',
        quiet: 15 * HOUR,
        title: 'workshop-desk is offline',
        body: 'Two sessions wait for it.',
        source: 'workshop-desk',
        href: vitals('m-mara-desk'),
        read_at: before(14 * HOUR),
        muted_until_clears: true,
      },
      {
        kind: 'agent_update',
        quiet: DAY,
        title: 'Claude Code can be updated on release-win',
        source: 'release-win',
        href: '/settings/machines',
        read_at: before(20 * HOUR),
      },
      {
        kind: 'secret_changed',
        severity: 'warn',
        quiet: 3 * DAY,
        title: 'Jonas Okafor changed the secret HARBOUR_MAP_KEY',
        href: '/vault',
        read_at: before(3 * DAY),
      },
      {
        kind: 'device_load',
        severity: 'warn',
        quiet: 2 * DAY,
        title: 'bench-server was busy for an hour',
        source: 'bench-server',
        href: vitals('m-bench'),
        read_at: before(2 * DAY),
        resolved_at: before(2 * DAY),
      },
      {
        kind: 'deploy_failed',
        severity: 'danger',
        quiet: 5 * DAY,
        title: 'harbour-web was not deployed',
        body: 'The migration waited for a lock and gave up after ten minutes.',
        href: '/p/HAR/deploys',
        read_at: before(5 * DAY),
        resolved_at: before(4 * DAY),
      },
    ],
    jonas: [
      {
        kind: 'second_step_failing',
        severity: 'danger',
        quiet: 25,
        title: 'Five wrong codes for your account',
        body: 'If that was not you, change your password.',
        href: '/settings/account',
      },
      {
        kind: 'device_memory',
        severity: 'warn',
        quiet: 5 * HOUR,
        title: 'Jonas’s ThinkPad is short of memory',
        source: 'Jonas’s ThinkPad',
        href: vitals('m-jonas'),
        read_at: before(4 * HOUR),
      },
      {
        kind: 'storage_limit',
        quiet: 2 * DAY,
        title: 'The company’s files take 80 % of its storage',
        href: '/usage?view=storage',
        read_at: before(DAY),
      },
    ],
  };
}

/**
 * The number in an id is the place in one person's list, so inserting a notice renumbers those
 * below it. For Jonas at Lantern the first is "notice-lantern-jonas-1", owned by "lantern-jonas".
 * The sketch is spread after the default "info", so its own severity wins, and quiet is taken out
 * because it only serves to compute updated_at.
 */
export const sampleNotices = (company: CompanySeed): { notices: OwnedNotice[] } => ({
  notices: Object.entries(sketches(company)).flatMap(([name, list]) =>
    list.map(({ quiet, ...notice }, at) => ({
      id: `notice-${company.id}-${name}-${at + 1}`,
      ownerId: `${company.id}-${name}`,
      severity: 'info',
      updated_at: ago(company, quiet),
      ...notice,
    })),
  ),
});
