// Reports of work that never took place: each member's day is made up from its date, and so is always the same.
import type { ReportBucket, ReportProject, ReportWork } from '@/data/reports/records';
import { DAY_MS } from '@/lib/durations';

import type { MemberCalls, MemberVisit } from '../calls';
import { byId, HubError } from '../hub-error';
import type { CompanyMember } from '../sample/people';
import { canOpen } from './projects';

/**
 * Picks just the parts of a visit that the helpers read, so none of them can come to depend on the
 * path or the body.
 */
type Visit = Pick<MemberVisit, 'hub' | 'company' | 'userId' | 'query'>;
type Thread = Visit['company']['threads'][number];

/** What one member did on one day, in one session. */
interface Stint {
  member: CompanyMember;
  /**
   * Written as YYYY-MM-DD, so that comparing two days as text also compares them in time.
   */
  day: string;
  thread: Thread;
  seconds: number;
}

/** The days of the range in the zone of whoever asks, cut into its buckets, and which day it is there now. */
function calendarOf({ hub, query }: Visit) {
  // The Swedish format prints “2024-10-04 00:00”, which splits at the space into an ISO day and a
  // 24-hour time.
  const clock = new Intl.DateTimeFormat('sv-SE', {
    timeZone: query.get('tz') ?? 'UTC',
    dateStyle: 'short',
    timeStyle: 'short',
  });
  // Each end becomes a count of days since 1970, taken from its local date but reckoned in UTC. A
  // change to or from summer time inside the range therefore can't add or lose a day.
  const [first = 0, end = 0] = ['from', 'to'].map((name) => {
    const at = Date.parse(query.get(name) ?? '');
    const [day, time] = Number.isNaN(at) ? [] : clock.format(at).split(' ');
    // A date that is absent or unreadable has no time at all, so it is refused here too, and the
    // defaults of 0 above are never what a caller gets.
    if (time !== '00:00') throw new HubError(422, 'bad_time', `The time “${name}” must be a midnight.`);
    return Date.parse(`${day}T00:00:00Z`) / DAY_MS;
  });
  const buckets = new Map<string | number, string[]>();
  // The end day itself is left out, and a range that ends at or before its start has no buckets.
  for (let at = 0; at < end - first; at++) {
    const day = new Date((first + at) * DAY_MS).toISOString().slice(0, 10);
    // Weeks are counted from the start of the range, not from a Monday: days 0 to 6 share key 0,
    // day 7 opens key 1. The fallback must be ??, since || would throw away key 0. A missing
    // bucket name makes each day its own bucket.
    const key = { week: Math.floor(at / 7), month: day.slice(0, 7) }[query.get('bucket') ?? ''] ?? day;
    buckets.set(key, [...(buckets.get(key) ?? []), day]);
  }
  // The map keeps the order in which keys were first set, so the buckets run from the oldest to
  // the newest.
  return { buckets: [...buckets.values()], today: clock.format(hub.now()).slice(0, 10) };
}

/**
 * Gives at most one stint per day. Nothing random or stored goes into it, so the totals, the
 * series and the page of one member agree with each other as long as the threads stay the same.
 */
function stintsOf({ company: { threads } }: Visit, member: CompanyMember, days: string[]): Stint[] {
  if (member.role === 'guest') return [];
  const habit = [...member.id].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);
  return days.flatMap((day) => {
    // Luck runs from 0 to 22. With a habit of 100 on day 20000 it is (3100 + 340000) % 23 = 9, and
    // the thread is then the one at 109 % threads.length.
    const luck = (habit * 31 + (Date.parse(day) / DAY_MS) * 17) % 23;
    // Without threads the remainder is NaN, so the lookup finds nothing and the day stays empty.
    const thread = threads[(habit + luck) % threads.length];
    // Sunday is 0 and Saturday is 6, and both leave 0 when divided by 6. The day must be read in
    // UTC, because a bare date is parsed as UTC.
    const weekend = new Date(day).getUTCDay() % 6 === 0;
    if (!thread || (weekend && member.role !== 'owner')) return [];
    // The example above, on a weekday, gives (500 + 2 * 130) * (2 + 9) = 8360 seconds.
    return { member, day, thread, seconds: (weekend ? 240 : 500 + (habit % 7) * 130) * (2 + luck) };
  });
}

/**
 * Keys are matched as a Map does it, so objects such as threads and members count as equal only
 * when they are the same object. The group with the most seconds comes first, which lets callers
 * cut off the top few.
 */
function groups<Key>(stints: Stint[], keyOf: (stint: Stint) => Key): [Key, Stint[]][] {
  const found = new Map<Key, Stint[]>();
  for (const stint of stints) found.set(keyOf(stint), [...(found.get(keyOf(stint)) ?? []), stint]);
  return [...found].sort(([, a], [, b]) => secondsOf(b) - secondsOf(a));
}

const secondsOf = (stints: Stint[]) => stints.reduce((sum, { seconds }) => sum + seconds, 0);

function timesOf(stints: Stint[]): ReportBucket {
  const working_seconds = secondsOf(stints);
  // For one stint of 8360 seconds this is 3177, and the open time becomes 6354 + 5400 = 11754.
  const hands_on_seconds = Math.round(working_seconds * 0.38);
  return { working_seconds, hands_on_seconds, open_seconds: hands_on_seconds * 2 + stints.length * 5400 };
}

function workOf(stints: Stint[]): ReportWork {
  const times = timesOf(stints);
  // Counts one for each full span of so many seconds. 8360 seconds make 27 messages, 2 commits and
  // 597 cents; a divisor below one gives several per second, so 0.1 stands for ten tokens a
  // second.
  const every = (seconds: number) => Math.floor(times.working_seconds / seconds);
  return {
    ...times,
    active_seconds: times.working_seconds,
    agent_seconds: every(1.35),
    sessions: new Set(stints.map(({ member, thread }) => `${member.id} ${thread.id}`)).size,
    messages: every(300),
    usage: {
      cost_usd: every(14) / 100,
      input_tokens: every(0.1),
      output_tokens: every(0.08),
      cache_read_tokens: every(0.006),
      cache_write_tokens: every(0.05),
    },
    commits: every(4000),
    pulls_opened: every(21_000),
    pulls_merged: every(30_000),
    merges: every(36_000),
  };
}

/**
 * A bucket without work still yields an entry of zeros, which keeps the series as long as the list
 * of buckets.
 */
const seriesOf = (stints: Stint[], buckets: string[][]) =>
  buckets.map((days) => timesOf(stints.filter(({ day }) => days.includes(day))));

function projectOf({ company, userId }: Visit, id: string | undefined): ReportProject {
  const project = company.projects.find((one) => one.id === id);
  if (!project) return { key: '', name: '', restricted: false };
  // A project that the asker may not open keeps its id, so its work still counts, but its key and
  // name are blanked.
  const restricted = !canOpen(project, userId);
  return { id, key: restricted ? '' : project.key, name: restricted ? '' : project.name, restricted };
}

const projectsOf = (visit: Visit, stints: Stint[]) =>
  groups(stints, ({ thread }) => thread.project_id).map(([id, there]) => ({
    project: projectOf(visit, id),
    work: workOf(there),
    people: new Set(there.map(({ member }) => member)).size,
  }));

/** What every report begins with. */
function open(visit: Visit) {
  const people = visit.company.members.filter(({ kind }) => kind === 'person');
  // Ownership is checked before any figures are made, and every report passes through here first.
  if (byId(people, visit.userId, 'member').role !== 'owner') {
    throw new HubError(403, 'not_allowed', 'You may not view reports.');
  }
  const { buckets, today } = calendarOf(visit);
  // Days still to come are dropped from the work but stay in the buckets, so a series covers the
  // whole range and ends in zeros.
  return { people, buckets, days: buckets.flat().filter((day) => day <= today) };
}

const personOf = ({ id, name, email, role }: CompanyMember) => ({ id, name, email, role });

export const reportCalls: MemberCalls = {
  'GET /reports': (visit) => {
    const { people, buckets, days } = open(visit);
    const team = people.map((member) => ({ member, stints: stintsOf(visit, member, days) }));
    const all = team.flatMap(({ stints }) => stints);
    return {
      range: { idle_cutoff_seconds: 900 },
      work: workOf(all),
      series: seriesOf(all, buckets),
      people: team.map(({ member, stints }) => ({
        person: personOf(member),
        work: workOf(stints),
        top_projects: projectsOf(visit, stints)
          .slice(0, 2)
          .map(({ project }) => project),
        series: seriesOf(stints, buckets),
      })),
      projects: projectsOf(visit, all),
    };
  },

  'GET /reports/people/{user_id}': (visit) => {
    const { people, buckets, days } = open(visit);
    const member = byId(people, visit.path.user_id, 'member');
    const stints = stintsOf(visit, member, days);
    // Kept apart because the answer lists the 20 sessions with the most work, while the total
    // counts them all.
    const sessions = groups(stints, ({ thread }) => thread);
    return {
      person: personOf(member),
      work: workOf(stints),
      series: seriesOf(stints, buckets),
      projects: projectsOf(visit, stints),
      issues: groups(stints, ({ thread }) => thread.issue_id).flatMap(([id, there]) => {
        const issue = visit.company.issues.find((one) => one.id === id);
        // Work on a thread without a known issue is left out here, so the issues can add up to
        // less than the member's work.
        if (!issue) return [];
        // An empty object in place of the issue makes both defaults apply: the title and ref of an
        // issue in a closed project come out blank.
        const { title = '', ref = '' } = projectOf(visit, issue.project_id).restricted ? {} : issue;
        return {
          issue: { id: issue.id, title, ref },
          sessions: workOf(there).sessions,
          active_seconds: secondsOf(there),
        };
      }),
      sessions: sessions.slice(0, 20).map(([{ id, title, project_id, model, provider, updated_at }, there]) => {
        const project = projectOf(visit, project_id);
        return {
          id,
          title: project.restricted ? '' : title,
          project,
          model,
          provider,
          work: workOf(there),
          last_active: updated_at,
        };
      }),
      sessions_total: sessions.length,
    };
  },
};
