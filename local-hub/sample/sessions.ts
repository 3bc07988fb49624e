// The agent sessions of the company, in every state that a session can be in.
import type { Thread, ThreadState } from '@/core/session/thread';
import type { RelatedSession } from '@/data/sessions/agents/records';
import type { GuestLink } from '@/data/sessions/guest-links';

import { LogShelf } from '../log-shelf';
import type { CompanySeed } from '../seed';
import { LANTERN, TIDEWATER } from './people';
import type { Ending } from './session-logs';
import { startLog } from './session-logs';
import { ago, DAY, HOUR } from './times';
import type { Field } from './work';
import { workOf } from './work';

const HOMES: Record<Field, { project: string; repos: string[] }> = {
  gauge: { project: 'gauge', repos: ['gauge-firmware'] },
  dashboard: { project: 'harbour', repos: ['harbour-web', 'harbour-api'] },
  bench: { project: 'calibration', repos: ['calbench'] },
  relay: { project: 'relay', repos: ['relay'] },
  manuals: { project: 'manuals', repos: ['manuals'] },
};

interface Sessions {
  threads: Thread[];
  logs: LogShelf;
}

interface Sketch extends Partial<Thread> {
  field: Field;
  /** The number of the work with which it began. The title comes from there as well. */
  work: number;
  ending?: Ending;
  turns?: number;
  /** Minutes since its last activity. */
  quiet: number;
  /** The default is Mara's laptop. */
  machine_id?: string;
  sender?: string;
}

const STATES: Record<Ending, ThreadState> = {
  done: 'idle',
  question: 'waiting',
  permission: 'waiting',
  plan: 'waiting',
  secret: 'waiting',
  working: 'working',
  helper: 'working',
  starting: 'starting',
  failed: 'failed',
  interrupted: 'idle',
  jobs: 'idle',
};

const chief = { chief_chat: true, worktree: false, branch: 'main', turns: 3 };

function sketches(company: CompanySeed): Sketch[] {
  const before = (minutes: number) => ago(company, minutes);
  return [
    // These need the person.
    { field: 'dashboard', work: 1, ending: 'question', quiet: 4, unread: true, issue_id: 'issue-harb-15' },
    { field: 'gauge', work: 4, ending: 'permission', quiet: 11, turns: 5, unread: true },
    { field: 'relay', work: 0, ending: 'plan', quiet: 26, mode: 'plan' },
    { field: 'dashboard', work: 3, ending: 'secret', quiet: 52, turns: 1 },
    { field: 'bench', work: 1, ending: 'failed', quiet: 95, machine_id: 'm-bench', unread: true },
    { field: 'manuals', work: 5, ending: 'failed', quiet: 2 * DAY, turns: 7 },

    // These are at work. The first one has a very long log.
    { field: 'gauge', work: 6, ending: 'working', quiet: 0, turns: 262, pinned_at: before(6 * DAY), pin_order: 1 },
    { field: 'dashboard', work: 4, ending: 'working', quiet: 0, model: 'sonnet', effort: 'high' },
    { field: 'relay', work: 2, ending: 'helper', quiet: 1, machine_id: 'm-bench', provider: 'codex' },
    { field: 'manuals', work: 0, ending: 'working', quiet: 2, account: '.claude-private' },
    { field: 'bench', work: 3, ending: 'starting', quiet: 0, turns: 0, title: '' },
    { field: 'relay', work: 7, ending: 'starting', quiet: 0, turns: 0, machine_id: 'm-release' },

    // These are done.
    { field: 'dashboard', work: 0, quiet: 18, unread: true },
    { field: 'gauge', work: 1, quiet: 44, turns: 9, pinned_at: before(DAY), pin_order: 2 },
    { field: 'bench', work: 0, quiet: 70, ending: 'jobs', background_jobs: 1 },
    { field: 'relay', work: 1, quiet: 2 * HOUR, machine_id: 'm-jonas', mode: 'ask', sender: 'jonas' },
    { field: 'manuals', work: 1, quiet: 3 * HOUR, unread: true, model: 'haiku' },
    {
      field: 'dashboard',
      work: 5,
      quiet: 5 * HOUR,
      turns: 131,
      title:
        'High tides are shown an hour early since the clocks changed, but only at stations whose page was open over the weekend',
    },
    { field: 'gauge', work: 3, quiet: 7 * HOUR, ending: 'interrupted' },
    {
      field: 'bench',
      work: 2,
      quiet: 9 * HOUR,
      machine_id: 'm-bench',
      provider: 'gemini',
      scope: 'company',
      sender: 'ines',
    },
    { field: 'relay', work: 4, quiet: 11 * HOUR, provider: 'codex', turns: 1 },
    { field: 'gauge', work: 8, quiet: DAY, pinned_at: before(60), worktree: false, branch: 'main' },
    { field: 'manuals', work: 3, quiet: DAY + 2 * HOUR, turns: 1 },
    { field: 'dashboard', work: 9, quiet: DAY + 5 * HOUR, turns: 6, sender: 'yuki', issue_id: 'issue-harb-15' },
    { field: 'gauge', work: 10, quiet: 2 * DAY, machine_id: 'm-release' },
    { field: 'relay', work: 6, quiet: 3 * DAY, turns: 2, project_id: undefined, scope: 'company' },
    { field: 'bench', work: 6, quiet: 4 * DAY },

    // Their computers are away.
    { field: 'gauge', work: 12, quiet: 15 * HOUR, machine_id: 'm-mara-desk', ending: 'working', turns: 3 },
    { field: 'dashboard', work: 7, quiet: 16 * HOUR, machine_id: 'm-mara-desk' },
    { field: 'bench', work: 4, quiet: 3 * DAY, machine_id: 'm-ines', ending: 'question', sender: 'ines' },

    // Put aside until later.
    { field: 'relay', work: 9, quiet: 6 * HOUR, snoozed_until: before(-3 * HOUR) },
    { field: 'manuals', work: 4, quiet: DAY, snoozed_until: before(-40 * DAY) },
    { field: 'dashboard', work: 11, quiet: DAY, snoozed_until: before(30), unread: true },

    // Put away as done.
    { field: 'gauge', work: 14, quiet: 2 * DAY, settled_at: before(DAY) },
    { field: 'dashboard', work: 13, quiet: 3 * DAY, settled_at: before(2 * DAY), turns: 75 },
    { field: 'bench', work: 7, quiet: 6 * DAY, settled_at: before(5 * DAY) },
    { field: 'manuals', work: 7, quiet: 8 * DAY, settled_at: before(8 * DAY), sender: 'tom' },

    { field: 'gauge', work: 17, quiet: 12 * DAY, archived_at: before(10 * DAY) },
    { field: 'relay', work: 11, quiet: 20 * DAY, archived_at: before(19 * DAY), turns: 12 },
    { field: 'dashboard', work: 15, quiet: 31 * DAY, archived_at: before(30 * DAY), machine_id: 'm-mara-desk' },

    // Projects' Chiefs talk with their people here.
    { ...chief, field: 'gauge', work: 18, quiet: 50, machine_id: 'm-bench', title: 'Chat with Scout' },
    { ...chief, field: 'bench', work: 9, quiet: 16 * HOUR, machine_id: 'm-mara-desk', title: 'Chat with Pilot' },
  ];
}

const lamp = { project_id: 'lamp', machine_id: 'm-lantern', sender: 'jonas' };
const lanternSketches: Sketch[] = [
  { ...lamp, field: 'dashboard', work: 2, quiet: 35 },
  { ...lamp, field: 'manuals', work: 2, quiet: 6 * HOUR, ending: 'question' },
];

const AWAY = new Set(['m-mara-desk', 'm-ines']);

/** A session with nothing special about it. */
export const plainThread = (id: string, fields: Partial<Thread>): Thread => ({
  id,
  title: '',
  state: 'starting',
  unread: false,
  created_at: '',
  updated_at: '',
  last_seq: 0,
  machine_id: '',
  scope: 'project',
  provider: 'claude',
  account: '',
  model: '',
  effort: '',
  mode: 'auto',
  branch: '',
  repos: [],
  work_dir: '',
  worktree: true,
  folder: '',
  background_jobs: 0,
  chief_chat: false,
  wake_guest: false,
  offline_busy: false,
  stop_kept: false,
  ...fields,
});

/** A project's repositories in the folder of a session. A single one is the folder itself, "harbour-web" lies in "web". */
export function reposAt(folder: string, project: string, branch: string): Thread['repos'] {
  const names = Object.values(HOMES).find((home) => home.project === project)?.repos ?? [];
  const pathOf = (name: string) => (names.length === 1 ? folder : `${folder}/${name.split('-').at(-1)}`);
  return names.map((name) => ({ name, path: pathOf(name), branch, base: 'main' }));
}

export const branchFor = (title: string) =>
  `orvane/${title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .slice(0, 32)}`;

function addSession(company: CompanySeed & Sessions, sketch: Sketch, number: number) {
  const { field, work, ending = 'done', turns = 2 + (number % 4), quiet, sender = 'mara', ...fields } = sketch;
  const { project } = HOMES[field];
  const { title } = workOf(field, work);
  const id = `t-${company.id}-${number}`;
  const branch = branchFor(title);
  const folder = `/home/${sender}/worktrees/${project}-${number}`;
  const away = AWAY.has(fields.machine_id ?? '');

  const thread = plainThread(id, {
    title,
    state: fields.archived_at ? 'archived' : away ? 'offline' : STATES[ending],
    machine_id: 'm-mara-laptop',
    project_id: project,
    branch,
    work_dir: folder,
    repos: reposAt(folder, project, branch),
    folder: `/home/${sender}/${project}`,
    offline_busy: away && ending === 'working',
    ...fields,
  });
  const end = new Date(ago(company, quiet));
  company.threads.push(thread);
  company.logs.add(id, startLog(thread, { field, work, turns, ending, sender: `${company.id}-${sender}` }, end));
}

const sketchesOf = (company: CompanySeed) =>
  company.id === TIDEWATER ? sketches(company) : company.id === LANTERN ? lanternSketches : [];

const sampleLinks = (company: CompanySeed): Omit<GuestLink, 'active'>[] => [
  {
    id: 'link-harbour-master',
    url: 'https://orvane.tidewater.example/shared/q7Lm2XcVb9RtK4wZ',
    expires_at: ago(company, -5 * DAY),
    views: 3,
    last_viewed_at: ago(company, 90),
  },
  {
    id: 'link-supplier',
    url: 'https://orvane.tidewater.example/shared/Hd83nPa1sYe6UfJ0',
    expires_at: ago(company, 2 * DAY),
    views: 0,
  },
];

/** From which other session a session has come, and how. */
interface Origin {
  from: string;
  relation: RelatedSession['relation'];
}

const ORIGINS: [string, Origin][] = [
  ['t-tidewater-9', { from: 't-tidewater-14', relation: 'started' }],
  ['t-tidewater-10', { from: 't-tidewater-9', relation: 'started' }],
  ['t-tidewater-21', { from: 't-tidewater-9', relation: 'fork' }],
];

export function sampleSessions(company: CompanySeed) {
  const sessions: Sessions = { threads: [], logs: new LogShelf() };
  sketchesOf(company).forEach((sketch, at) => addSession({ ...company, ...sessions }, sketch, at + 1));
  return {
    ...sessions,
    /** By session, as are the links for guests. */
    origins: new Map(company.id === TIDEWATER ? ORIGINS : []),
    guestLinks: new Map(company.id === TIDEWATER ? [['t-tidewater-14', sampleLinks(company)]] : []),
  };
}

/** Fills a company up to `count` sessions, for measurements and long lists. As in life, most of them are done. */
export function addSessions(company: CompanySeed & Sessions, count: number) {
  const plain = sketchesOf(company).filter(
    ({ archived_at, chief_chat, turns = 0 }) => !archived_at && !chief_chat && turns < 20,
  );
  const done = plain.filter(({ ending }) => ending === undefined);
  for (let number = company.threads.length + 1; number <= count; number += 1) {
    const sketch = number % 10 === 0 ? plain[(number / 10) % plain.length] : done[number % done.length];
    if (!sketch) return;
    const { work, quiet } = sketch;
    addSession(company, { ...sketch, work: work + number, quiet: quiet + number * 7, pinned_at: undefined }, number);
  }
}
