// What Tidewater's projects have to do: issues with milestones, labels and comments, and copies of issues elsewhere.
import type { Comment, IssuePriority, IssueRecord, IssueState, Label, MilestoneRecord } from '@/data/issues/records';
import { isOpenState } from '@/data/issues/words';

import type { CompanySeed } from '../seed';
import { LONG_ISSUE, LONG_REPLY, TRACE } from './long-texts';
import type { Author } from './people';
import { authorOf, TIDEWATER, userId } from './people';
import { sampleProjects } from './projects';
import { ago, DAY, dayIn, HOUR } from './times';

/**
 * Turns short sketches into the full issue records of one sample company, along with the labels,
 * milestones, comments and attachment lists that go with them. sampleIssues walks the company's
 * projects, looks up each project's entries in three tables by project id, and gathers everything
 * in one IssueData object. Refs, ids and dates are worked out on the way: the number comes from an
 * issue's age, the rank from its place in the table, and the dates from offsets against the
 * company passed in. addIssues then works on such an object and lengthens one project's list in
 * place.
 */
export interface HubMilestone extends Omit<MilestoneRecord, 'progress'> {
  project_id: string;
}

/**
 * Labels of all projects end up in one flat list, so each carries its project. Two projects may
 * both have a label called "bug", as harbour and gauge do.
 */
export interface HubLabel extends Label {
  project_id: string;
}

/**
 * Comments are kept in a flat list beside the issues, not inside them; issue_id is the link back
 * and must equal the id built in sampleIssues.
 */
export interface HubComment extends Comment {
  issue_id: string;
}

/** Who wrote, what, and how many minutes ago. */
type Remark = [Author, string, number];

/**
 * What is left out here is filled in by sampleIssues, so a sketch needs no more than a title and
 * an age. Label names and the milestone id are plain strings that nothing in this code checks
 * against the tables above the issues.
 */
interface Sketch {
  title: string;
  /** Minutes since it was made and since it was last changed. */
  made: number;
  /**
   * Falls back to made, so an issue without it counts as untouched since it was written. It is in
   * minutes too, and should not be larger than made, or the change would come before the creation.
   */
  changed?: number;
  state?: IssueState;
  /**
   * Becomes 'none' when missing, the same value that some sketches write out.
   */
  priority?: IssuePriority;
  /**
   * Without it the record has no created_by and no other author fields. The copies from elsewhere
   * do this, because their author is named inside github or tracker.
   */
  by?: Author;
  to?: Author;
  /**
   * Names as written in LABELS for the same project, not ids. A different spelling gives an id
   * that no label has.
   */
  labels?: string[];
  /**
   * The id from MILESTONES, taken over unchanged, unlike labels, whose ids are built from their
   * names.
   */
  milestone?: string;
  repositories?: string[];
  text?: string;
  /**
   * Written from the oldest to the newest. The position decides the comment's id, so a remark put
   * in the middle renumbers the later ones.
   */
  remarks?: Remark[];
  /**
   * These ids do not go into the issue record; they land in issueFiles under the issue's id.
   */
  files?: string[];
  /**
   * Setting this or tracker makes the issue read-only. This one also brings a comment by an
   * outside login with it.
   */
  github?: IssueRecord['github'];
  tracker?: IssueRecord['tracker'];
}

/**
 * Keyed by project id. A project without an entry, such as manuals or buoys, simply gets no
 * labels. Renaming a label here also changes its id, so the sketches that use the name have to
 * change with it.
 */
const LABELS: Record<string, [name: string, color: string][]> = {
  harbour: [
    ['bug', '#dc2626'],
    ['charts', '#2563eb'],
    ['alarms', '#ea580c'],
    ['accessibility', '#7c3aed'],
    ['good first issue', '#16a34a'],
  ],
  gauge: [
    ['bug', '#dc2626'],
    ['power', '#ca8a04'],
    ['first series', '#64748b'],
  ],
  relay: [['uplink', '#0891b2']],
  approval: [
    ['waiting for the notified body', '#a16207'],
    ['evidence', '#0f766e'],
  ],
};

/** The name, the target in days from now (none: no date), whether it is closed, and the description. */
const MILESTONES: Record<
  string,
  [id: string, name: string, days: number | undefined, closed: boolean, text: string][]
> = {
  harbour: [
    [
      'ms-spring',
      'Spring tides',
      18,
      false,
      'What harbour masters need **before the equinox**: alarms that come in time and charts that can be read on a wet screen.',
    ],
    ['ms-tablets', 'Old tablets on the bridge', -3, false, ''],
    [
      'ms-public',
      'Public tide pages',
      undefined,
      false,
      'Anyone can look at the water level of a harbour without signing in.',
    ],
    ['ms-login', 'Sign in with the port’s own accounts', -64, true, ''],
  ],
  gauge: [['ms-4-2', 'Firmware 4.2', 9, false, 'Runs through a winter on one battery.']],
  approval: [
    ['ms-audit', 'Audit', 41, false, 'The auditor comes for two days and wants to see the test bench at work.'],
  ],
};

/**
 * Keyed by project id. The order within a project is the order of rank, while the number in the
 * ref follows from made. Adding a sketch therefore shifts the refs and ids of all younger issues
 * in that project, and anything that names such an id elsewhere has to follow.
 */
const ISSUES: Record<string, Sketch[]> = {
  harbour: [
    {
      title: 'Alarm arrives four minutes after the water does',
      made: 3 * DAY,
      changed: 12,
      state: 'in_progress',
      priority: 'urgent',
      by: 'ines',
      to: 'mara',
      labels: ['bug', 'alarms'],
      milestone: 'ms-spring',
      repositories: ['harbour-api'],
      text: LONG_ISSUE,
      files: ['file-quay', 'file-flood', 'file-readings'],
      remarks: [
        ['jonas', 'Den Helder says the same. Their alarm on Sunday came when the quay was already wet.', 2 * DAY],
        [
          'scout',
          'I compared the arrival times of the last 400 alarms. **362 of them waited for the next batch**, which runs every five minutes. The other 38 were sent by hand.\n\n`api/alarms/check.go` is only called from `batch.go`.',
          2 * DAY - 40,
        ],
        ['mara', 'So we check on arrival instead of in the batch. I am on it.', DAY],
        [
          'ines',
          'Please keep the batch as a second net, @Mara Lindqvist. A gauge that reconnects sends an hour of readings at once.',
          5 * HOUR,
        ],
        ['mara', LONG_REPLY, 12],
      ],
    },
    {
      title: 'The tide chart jumps when new readings come in',
      made: 6 * DAY,
      changed: 50,
      state: 'in_review',
      priority: 'high',
      by: 'yuki',
      to: 'mara',
      labels: ['bug', 'charts'],
      milestone: 'ms-spring',
      repositories: ['harbour-web'],
      text: 'It should slide. On the big screen in the Leith control room it looks as if the water had moved.',
      remarks: [
        [
          'quill',
          'I have written a line for the release notes: “The tide chart moves with the water instead of jumping.”',
          3 * HOUR,
        ],
      ],
    },
    {
      title:
        'Harbour masters in Helgoland and Den Helder see yesterday’s tide table in the morning, but only on the old tablets on the bridge, and only until somebody touches the screen',
      made: 9 * DAY,
      changed: 2 * HOUR,
      state: 'in_progress',
      priority: 'high',
      by: 'scout',
      to: 'jonas',
      labels: ['bug'],
      milestone: 'ms-tablets',
      text: 'The page sleeps with the tablet and wakes up with what it had.',
    },
    {
      title: 'Show the wind beside the water level',
      made: 2 * DAY,
      priority: 'medium',
      by: 'tom',
      labels: ['charts'],
      milestone: 'ms-spring',
    },
    {
      title: 'Alarm when the water rises fast',
      made: 4 * DAY,
      changed: DAY,
      priority: 'high',
      by: 'ines',
      to: 'yuki',
      labels: ['alarms'],
      milestone: 'ms-spring',
      text: 'A threshold is too late in a narrow harbour. Cork wants a warning at **15 cm in half an hour**.\n\n- [x] Ask Cork for last winter’s readings\n- [x] Choose the window\n- [ ] Let each harbour set its own rise\n- [ ] Say in the message how fast it rises',
    },
    {
      title: 'Two harbours share one name and one alarm',
      made: 40,
      changed: 40,
      priority: 'urgent',
      by: 'keeper',
      to: 'mara',
      labels: ['bug', 'alarms'],
      text: 'Since 06:10 the alarms of **Brest (quay 3)** also ring in **Brest (Belarus)**, which has a river gauge. Nobody is in danger; the people in the second Brest are confused.',
    },
    {
      title: 'Read the chart aloud for people who do not see it',
      made: 12 * DAY,
      priority: 'medium',
      by: 'priya',
      to: 'priya',
      labels: ['accessibility'],
      milestone: 'ms-public',
    },
    {
      title: 'Dark mode for night watches',
      made: 30 * DAY,
      changed: 4 * DAY,
      state: 'done',
      priority: 'low',
      by: 'tom',
      to: 'yuki',
      milestone: 'ms-tablets',
    },
    {
      title: 'Print a week of tides on one page',
      made: 33 * DAY,
      changed: 6 * DAY,
      state: 'done',
      by: 'jonas',
      to: 'tom',
      milestone: 'ms-tablets',
    },
    {
      title: 'Charts on the tablets take nine seconds',
      made: 25 * DAY,
      changed: 3 * DAY,
      state: 'done',
      priority: 'high',
      by: 'ines',
      to: 'mara',
      labels: ['charts'],
      milestone: 'ms-tablets',
    },
    {
      title: 'Let a harbour choose metres or feet',
      made: 15 * DAY,
      priority: 'low',
      by: 'sade',
      labels: ['good first issue'],
      milestone: 'ms-public',
    },
    {
      title: 'Public page for one gauge',
      made: 20 * DAY,
      changed: 2 * DAY,
      state: 'in_progress',
      priority: 'medium',
      by: 'mara',
      to: 'yuki',
      milestone: 'ms-public',
    },
    {
      title: 'Web pages of ports want to show our chart in a frame',
      made: 21 * DAY,
      priority: 'low',
      by: 'leon',
      milestone: 'ms-public',
    },
    {
      title: 'Typo in the alarm mail: “hight water”',
      made: 3 * HOUR,
      by: 'leon',
      labels: ['good first issue', 'alarms'],
    },
    {
      title: 'Ports sign in with their own accounts',
      made: 120 * DAY,
      changed: 64 * DAY,
      state: 'done',
      priority: 'high',
      by: 'mara',
      to: 'jonas',
      milestone: 'ms-login',
    },
    {
      title: 'Sign-in through the harbour association',
      made: 118 * DAY,
      changed: 70 * DAY,
      state: 'cancelled',
      priority: 'low',
      by: 'leon',
      milestone: 'ms-login',
      remarks: [['leon', 'The association closed its service. Nothing to build on.', 70 * DAY]],
    },
    {
      title: 'Server answers 500 when a station has no position',
      made: 7 * DAY,
      changed: 7 * DAY,
      priority: 'medium',
      by: 'scout',
      labels: ['bug'],
      repositories: ['harbour-api'],
      text: TRACE,
    },
    {
      title: 'Remember the harbour that I looked at last',
      made: 10 * DAY,
      by: 'tom',
      to: 'tom',
      labels: ['good first issue'],
    },
  ],
  gauge: [
    {
      title: 'Level is three millimetres off after a cold start',
      made: 5 * DAY,
      changed: 70,
      state: 'in_review',
      priority: 'high',
      by: 'ines',
      to: 'mara',
      labels: ['bug'],
      milestone: 'ms-4-2',
      repositories: ['gauge-firmware'],
      remarks: [['scout', 'Replayed with the readings of Tromsø: the error is gone after 80 ms.', 70]],
    },
    {
      title: 'Save the last samples when the power goes',
      made: 8 * DAY,
      state: 'in_progress',
      priority: 'medium',
      by: 'jonas',
      to: 'yuki',
      labels: ['power'],
      milestone: 'ms-4-2',
    },
    {
      title: 'Drop the old modem driver',
      made: 2 * DAY,
      priority: 'low',
      by: 'scout',
      labels: ['first series'],
      text: 'It takes 6 kB of flash. Eleven gauges still use it, all of them in Sète.',
    },
    {
      title: 'Watchdog resets at night',
      made: 11 * DAY,
      changed: 9 * DAY,
      state: 'done',
      priority: 'urgent',
      by: 'keeper',
      to: 'jonas',
      labels: ['bug'],
      milestone: 'ms-4-2',
    },
    {
      title: 'Sleep between waves',
      made: 14 * DAY,
      priority: 'medium',
      by: 'yuki',
      labels: ['power'],
      milestone: 'ms-4-2',
    },
    {
      title: 'The clock gains five seconds a day in the cold',
      made: 16 * DAY,
      changed: 10 * DAY,
      state: 'done',
      by: 'ines',
      to: 'mara',
      labels: ['bug'],
      milestone: 'ms-4-2',
    },
  ],
  relay: [
    {
      title: 'Send readings in the first minute of a pass',
      made: DAY,
      changed: 5 * HOUR,
      state: 'in_progress',
      priority: 'high',
      by: 'yuki',
      to: 'yuki',
      labels: ['uplink'],
    },
    {
      title: 'What happens when two satellites are up?',
      made: 6 * DAY,
      priority: 'none',
      by: 'jonas',
      to: 'mara',
      labels: ['uplink'],
    },
  ],
  calibration: [
    {
      title: 'Bench stops at 4.20 m',
      made: 9 * DAY,
      changed: DAY,
      state: 'in_progress',
      priority: 'high',
      to: 'ines',
      text: 'The carriage hits the limit switch before it has reached the last mark.',
      tracker: { kind: 'jira', url: 'https://tidewater.example/browse/LAB-118', author: 'Greta Holm' },
    },
    {
      title: 'Certificate shows the wrong thermometer',
      made: 12 * DAY,
      priority: 'medium',
      tracker: { kind: 'jira', url: 'https://tidewater.example/browse/LAB-121', author: '' },
    },
    {
      title: 'Second reference gauge for the wave tank',
      made: 26 * DAY,
      changed: 8 * DAY,
      state: 'done',
      tracker: { kind: 'linear', url: 'https://tidewater.example/issue/LAB-97', author: 'Greta Holm' },
    },
  ],
  manuals: [
    {
      title: 'Page 14 shows the gauge upside down',
      made: 17 * DAY,
      changed: 4 * DAY,
      priority: 'low',
      text: 'As the title says. It is also *mirrored*.',
      github: {
        number: 31,
        url: 'https://github.com/tidewater-instruments/manuals/issues/31',
        state: 'open',
        labels: ['figures', 'de', 'fr'],
        author_login: 'oceanliner',
      },
    },
    {
      title: 'Mounting in salt water',
      made: 5 * DAY,
      state: 'in_progress',
      priority: 'medium',
      by: 'tom',
      to: 'quill',
      text: '@Quill please write a first version from the notes that Inês took in Vigo.',
      remarks: [
        [
          'quill',
          'The first version is in the branch `salt-water`. Two torques were missing in the notes; I have marked both places.',
          20 * HOUR,
        ],
      ],
    },
  ],
  approval: [
    {
      title: 'Prove that nobody can change a reading unseen',
      made: 13 * DAY,
      changed: 3 * HOUR,
      state: 'in_progress',
      priority: 'high',
      by: 'priya',
      to: 'mara',
      labels: ['evidence'],
      milestone: 'ms-audit',
    },
    {
      title: 'Temperature test at −25 °C',
      made: 22 * DAY,
      changed: 2 * DAY,
      state: 'in_review',
      priority: 'medium',
      by: 'priya',
      to: 'priya',
      labels: ['evidence', 'waiting for the notified body'],
      milestone: 'ms-audit',
    },
    {
      title: 'Type plate for gauges of the first series',
      made: 35 * DAY,
      priority: 'none',
      by: 'leon',
      milestone: 'ms-audit',
    },
  ],
  buoys: [
    {
      title: 'Buoy 7 has left its place',
      made: 90,
      priority: 'urgent',
      by: 'keeper',
      to: 'ines',
      text: 'It is 1.4 nautical miles east of its mooring and drifts with the tide.',
    },
    { title: 'Paint that gulls do not like', made: 50 * DAY, priority: 'low', by: 'yuki' },
  ],
  parts: [{ title: 'Gaskets are out of stock until May', made: 19 * DAY, priority: 'medium', by: 'tom', to: 'tom' }],
};

/** Fills the project up to so many issues, for long lists. The new ones are old copies of its open ones. */
export function addIssues({ issues }: IssueData, project: string, count: number) {
  // A separate array, so the pushes below change neither its length nor the choice of models. Its
  // length is also the highest number in use, since sampleIssues numbers a project from 1 without
  // gaps.
  const own = issues.filter(({ project_id }) => project_id === project);
  // At least one open issue is needed as soon as anything has to be added, because each new issue
  // is built from one of these.
  const models = own.filter(({ state }) => isOpenState(state));
  // With 18 issues and a count of 20 this makes numbers 19 and 20. A count of 18 or less adds
  // nothing, and nothing is ever removed.
  for (let number = own.length + 1; number <= count; number++) {
    // Goes round the open issues in turn: with 4 models, number 19 takes index 3, number 20 index
    // 0 and number 21 index 1.
    const model = models[number % models.length]!;
    // Only the digits at the very end are swapped, so ABC-3 becomes ABC-19 and a digit within the
    // key would stay as it is.
    const ref = model.ref.replace(/\d+$/, String(number));
    // The copy keeps the title, state, labels and updated_at of its model, and shares its arrays
    // instead of cloning them. Comments and attachments are not copied, as they hang on the
    // model's id. Sketched issues have ranks from 0 to one below their count, so a rank equal to
    // the number puts the copies after them.
    issues.push({ ...model, id: `issue-${ref.toLowerCase()}`, ref, rank: number, created_at: '2020-01-01T09:00:00Z' });
  }
}

/**
 * Both the label list and the label_ids of the issues go through here, which is what makes them
 * match. The project is part of the id to keep equal names apart: "good first issue" in harbour
 * becomes label-harbour-good-first-issue.
 */
const labelId = (project: string, name: string) => `label-${project}-${name.replaceAll(' ', '-')}`;

/**
 * The lists are flat and cover all projects together; the links between them are ids only.
 */
interface IssueData {
  issues: IssueRecord[];
  comments: HubComment[];
  milestones: HubMilestone[];
  labels: HubLabel[];
  /** The ids of the attachments, by issue. */
  issueFiles: Record<string, string[]>;
}

/**
 * Builds new lists and records on each call, so pushing to one result leaves the next untouched.
 * Arrays and objects that come straight from a sketch, such as files, repositories, github and
 * tracker, are shared with the tables and should not be changed through the result.
 */
export function sampleIssues(company: CompanySeed): IssueData {
  const data: IssueData = { issues: [], comments: [], milestones: [], labels: [], issueFiles: {} };
  // The tables belong to this one company. Any other gets the empty lists, not an error.
  if (company.id !== TIDEWATER) return data;
  // The projects decide what is used: an entry in the tables whose key is not among these project
  // ids never reaches the result. The key becomes the front part of each ref.
  for (const { id: project_id, key } of sampleProjects(company).projects) {
    for (const [name, color] of LABELS[project_id] ?? []) {
      data.labels.push({ id: labelId(project_id, name), project_id, name, color });
    }
    for (const [id, name, days, closed, description] of MILESTONES[project_id] ?? []) {
      // Compared with undefined and not just tested for truth, so that a target of 0 days would
      // still get a date. Negative days lie in the past: -3 is a milestone that is overdue but
      // still open.
      const target_date = days === undefined ? undefined : dayIn(company, days);
      data.milestones.push({ id, project_id, name, description, target_date, state: closed ? 'closed' : 'open' });
    }
    const sketches = ISSUES[project_id] ?? [];
    // The oldest has the number 1.
    const byAge = [...sketches].sort((a, b) => b.made - a.made);
    // Runs over the table's own order to get the rank, which is why the sort above works on a
    // copy. Sorting the table itself would make rank and age the same thing and would change the
    // table for later calls.
    sketches.forEach((sketch, rank) => {
      // indexOf finds the sketch by identity, as the sorted copy holds the same objects. In
      // harbour the sign-in issue of 120 days ago gets 1, and the first in the table, three days
      // old, gets 15 although its rank is 0. Equal ages keep the table's order.
      const ref = `${key}-${byAge.indexOf(sketch) + 1}`;
      // Unique across projects as long as their keys differ in more than upper and lower case.
      // addIssues builds its ids in the same way.
      const id = `issue-${ref.toLowerCase()}`;
      // changed takes its default from made, so made has to come first in this pattern.
      const { made, changed = made, by, to, labels = [], github, tracker, remarks = [] } = sketch;
      // The author's id is renamed to created_by; whatever else authorOf returns stays in agent
      // and is spread into the record below. Without an author both are empty.
      const { author_id: created_by, ...agent } = by ? authorOf(by) : {};
      data.issues.push({
        id,
        ref,
        project_id,
        title: sketch.title,
        description: sketch.text ?? '',
        state: sketch.state ?? 'todo',
        priority: sketch.priority ?? 'none',
        assignee_id: to && userId(to),
        label_ids: labels.map((name) => labelId(project_id, name)),
        milestone_id: sketch.milestone,
        repository_ids: sketch.repositories ?? [],
        rank,
        read_only: github !== undefined || tracker !== undefined,
        created_by,
        ...agent,
        created_at: ago(company, made),
        updated_at: ago(company, changed),
        github,
        tracker,
      });
      // Issues without attachments get no key at all, so a reader of issueFiles must expect
      // undefined.
      if (sketch.files) data.issueFiles[id] = sketch.files;
      if (github) {
        const body = 'Still so in the second edition.';
        // Takes the suffix 0, which stays free because remarks count from 1. It names its author
        // by login alone, with no id of a member, and carries the time of the issue's last change.
        data.comments.push({
          id: `${id}-0`,
          issue_id: id,
          author_login: 'north-pier',
          body,
          created_at: ago(company, changed),
        });
      }
      // The first remark gets the suffix 1, so the five on the late alarm end in 1 to 5. Comments
      // are pushed in the order written and are not sorted by time here.
      remarks.forEach(([who, body, minutes], at) => {
        const created_at = ago(company, minutes);
        data.comments.push({ id: `${id}-${at + 1}`, issue_id: id, ...authorOf(who), body, created_at });
      });
    });
  }
  return data;
}
