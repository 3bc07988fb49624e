// Pull requests on GitHub in the repositories that Tidewater follows, in every state that one can be in.
import type {
  CheckRun,
  GitHubPull,
  GitHubPullFile,
  GitHubRemark,
  PullAction,
  PullActionBody,
} from '@/data/pulls/github/records';

import type { CompanySeed } from '../seed';
import type { Author } from './people';
import { people, TIDEWATER, userId } from './people';
import { ago, DAY, HOUR } from './times';

/**
 * All that belongs to one pull request, built by pullOf from a sketch. What GitHub itself would
 * tell stands beside what the hub adds: sessions, reviewers by user id and the actions asked for.
 */
export interface HubGitHubPull {
  pull_request: GitHubPull;
  repository_id: string;
  /**
   * Made up from the number alone, see pullOf; it has the 40 characters of a Git commit id but
   * names no commit.
   */
  head_sha: string;
  body: string;
  check_runs: CheckRun[];
  /** The newest last. */
  timeline: GitHubRemark[];
  files: GitHubPullFile[];
  /** The people whose review it waits for. */
  reviewer_ids: string[];
  /**
   * The sessions that worked on it. Number 233 belongs to session 1, the one that the harbour
   * channel shares.
   */
  session_ids: string[];
  conflicting: boolean;
  /**
   * The oldest first, in the order of the sketch; nothing sorts them later.
   */
  actions: HubPullAction[];
}

/**
 * One action on a pull request, done, failed or still waiting for a person. The two below with the
 * status asked are the ones that carry asks.
 */
export interface HubPullAction extends PullAction {
  /** What is sent to GitHub once the person allows it. Missing when that is over. */
  asks?: PullActionBody;
}

/**
 * A pull request in shorthand. Only what pullOf cannot fill in by itself has to be told: the
 * repository, number, title, author, branch, age and files.
 */
interface Sketch {
  repository: string;
  number: number;
  title: string;
  /** A member, or somebody else by their login. */
  by: Author | { login: string };
  head: string;
  /** Minutes since its last change. */
  quiet: number;
  /**
   * Left out for one that is open and ready for review.
   */
  state?: 'draft' | 'merged' | 'closed';
  text?: string;
  /** "running" for one that is not done, else how it ended. */
  checks?: Record<string, string>;
  /** Who, the verdict of a review or "" for a comment, the words, and how many minutes ago. */
  remarks?: [by: string, verdict: string, text: string, at: number, path?: string][];
  /**
   * Members only, as they become user ids; an outsider with just a login cannot be named here.
   */
  waitsFor?: Author[];
  sessions?: number[];
  conflicting?: true;
  /**
   * Maps a path to its patch. Null stands for a file without one, such as a picture, and counts as
   * no lines added or removed.
   */
  files: Record<string, string | null>;
  /** `at`: how many minutes ago. */
  actions?: (Partial<HubPullAction> & { at: number })[];
}

/** "mara-lindqvist" */
export function githubLogin(name: string) {
  // NFD splits a letter from its accent, so the letter stays and the accent falls into a gap. A
  // gap with a space or hyphen in it becomes one hyphen, any other disappears: Sète Quay gives
  // sete-quay. Small letters have to come first, because capitals would count as gaps.
  return name
    .toLowerCase()
    .normalize('NFD')
    .replace(/[^a-z0-9]+/g, (gap) => (/\s|-/.test(gap) ? '-' : ''));
}
/**
 * Looks for a member first and falls back to the word itself, so an agent such as quill, or
 * somebody from outside, keeps the given name as login.
 */
const loginOf = (author: string) => githubLogin(people.find(({ id }) => id === `p-${author}`)?.name ?? author);

/**
 * Spread into checks and then overridden where one went wrong: with test: 'failure' behind it,
 * build and lint stay green and test keeps its second place.
 */
const PASSED = { build: 'success', test: 'success', lint: 'success' };

/**
 * The patches here start at their @@ line, without the --- and +++ lines that name the files,
 * because those would be counted as changes. This one counts as 4 added and 2 removed.
 */
const CHART = `@@ -41,9 +41,14 @@ export function TideChart({ station, hours }: TideChartProps) {
   const levels = useLevels(station, hours);
-  const start = levels[0]?.at ?? 0;
+  // The window moves with the clock, so the water slides instead of jumping.
+  const start = useClock(SLIDE_MS) - hours * HOUR_MS;
   return (
-    <svg viewBox={box(start, hours)}>
+    <svg viewBox={box(start, hours)} role="img" aria-label={levelInWords(levels)}>
       <Axis start={start} hours={hours} />
       <Curve levels={levels} />
+      <Now at={start + hours * HOUR_MS} />
     </svg>
   );
 }
`;
const STYLE = `@@ -3,4 +3,6 @@
 .chart {
-  transition: none;
+  transition: transform 1s linear;
+  will-change: transform;
 }
`;
/**
 * A new file, so every line is an addition: 8 added, none removed. The empty line counts too, as
 * it has its sign.
 */
const ALARM = `@@ -0,0 +1,8 @@
+import type { Reading } from './readings';
+
+/** How much the water rose within the window, in centimetres. */
+export function rise(readings: Reading[], minutes: number): number {
+  const last = readings.at(-1);
+  const first = readings.find(({ at }) => last && last.at - at <= minutes * 60_000);
+  return last && first ? last.level - first.level : 0;
+}
`;
/**
 * Counts as 2 added and 1 removed. Several sketches reuse one patch under different paths, so a
 * change here shows in each of them.
 */
const MANUAL = `@@ -12,5 +12,6 @@
 ## Connecting the gauge

-Push the round plug in until it clicks.
+Turn the M12 plug until the marks meet, then tighten the ring by hand.
+Gauges made before 2023 have a round plug: push it in until it clicks.

`;

/**
 * Together they cover the states a list has to show: checks that run, fail or time out, a draft, a
 * conflict, an author without an account here, merged ones and one closed without a merge. Remarks
 * and actions have to be written from old to new. Numbers differ even between repositories, and
 * the default ids of actions rely on that, since they contain only the number.
 */
const sketches: Sketch[] = [
  {
    repository: 'harbour-web',
    number: 231,
    title: 'Let the tide chart move with the water',
    by: 'yuki',
    head: 'yuki/sliding-chart',
    quiet: 35,
    text: 'The chart slid backwards for a moment whenever a new reading came.\n\n- [x] Old tablets\n- [x] Reduced motion\n- [ ] The big screen in Leith\n\n![Before and after](https://pictures.example/chart.png)',
    checks: { ...PASSED, 'browser tests': 'success' },
    remarks: [
      ['jonas', '', 'Does it also slide when the tablet wakes up?', 5 * HOUR, 'src/charts/tide-chart.tsx'],
      ['yuki', '', 'It jumps once and slides from there.', 4 * HOUR],
      ['jonas', 'approved', '', 3 * HOUR],
    ],
    waitsFor: ['mara'],
    sessions: [13, 29],
    files: { 'src/charts/tide-chart.tsx': CHART, 'src/charts/chart.css': STYLE, 'docs/chart.png': null },
  },
  {
    repository: 'harbour-web',
    number: 233,
    title: 'Warn when the water rises fast',
    by: 'mara',
    head: 'orvane/alarm-for-fast-rising-water-in-d',
    quiet: 6,
    text: 'A threshold is too late in a narrow harbour. This compares the newest reading with the one half an hour ago.',
    checks: { build: 'success', lint: 'success', test: 'running', 'browser tests': 'running' },
    sessions: [1],
    files: { 'src/alarms/rise.ts': ALARM, 'src/charts/chart.css': STYLE },
    actions: [
      { action: 'ready', at: 40 },
      { action: 'auto_merge', details: { method: 'squash' }, at: 8 },
    ],
  },
  {
    repository: 'harbour-web',
    number: 229,
    title:
      'Show yesterday’s and today’s tide tables side by side on every tablet on every bridge, also on those that nobody has touched since the morning',
    by: 'ines',
    head: 'ines/tide-tables-that-wake-up-with-the-tablet-and-not-after-it',
    quiet: 50,
    checks: { ...PASSED, test: 'failure', 'browser tests': 'timed_out', 'size of the page': 'neutral' },
    waitsFor: ['mara', 'jonas'],
    files: { 'src/tables/tide-table.tsx': CHART },
  },
  {
    repository: 'harbour-web',
    number: 226,
    title: 'Remember the harbour that I looked at last',
    by: 'mara',
    head: 'last-harbour',
    quiet: 2 * DAY,
    checks: PASSED,
    remarks: [['tom', 'approved', 'Finally!', 3 * DAY]],
    conflicting: true,
    files: { 'src/harbours/last.ts': ALARM },
  },
  {
    repository: 'harbour-web',
    number: 234,
    title: 'Dark mode for the night watch',
    by: 'mara',
    head: 'night-watch',
    quiet: 20,
    state: 'draft',
    checks: { build: 'success', test: 'failure' },
    files: { 'src/charts/chart.css': STYLE },
  },
  {
    repository: 'manuals',
    number: 58,
    title: 'New connector in the gauge manual',
    by: 'tom',
    head: 'tom/m12',
    quiet: 3 * HOUR,
    text: 'Both plugs are in the field, so the manual names both.',
    checks: { links: 'success' },
    remarks: [
      ['leon', 'changes_requested', 'The certificate names the plug. Please use **its** words.', 8 * HOUR],
      ['priya', 'changes_requested', 'The figure still shows the old one.', 6 * HOUR, 'figures/page-14.svg'],
      ['mara', 'commented', 'I like the sentence about the marks.', 5 * HOUR],
    ],
    sessions: [23],
    files: { 'en/mounting.md': MANUAL, 'figures/page-14.svg': null },
    actions: [
      {
        id: 'pull-action-merge',
        action: 'merge',
        status: 'asked',
        details: { method: 'squash' },
        via: 'agent',
        thread_title: 'New connector in the radar gauge manual',
        at: 12,
        asks: { action: 'merge', method: 'squash', delete_branch: true },
      },
      {
        id: 'pull-action-approve',
        action: 'review',
        status: 'asked',
        details: { event: 'approve' },
        via: 'agent',
        at: 10,
        asks: { action: 'review', event: 'approve' },
      },
    ],
  },
  {
    repository: 'manuals',
    number: 59,
    title: 'Fix two typos',
    by: { login: 'fogbank-sailor' },
    head: 'patch-1',
    quiet: 9 * HOUR,
    text: 'Found them while I was up the mast.',
    waitsFor: ['mara'],
    files: { 'en/mounting.md': MANUAL },
  },
  {
    repository: 'relay',
    number: 17,
    title: 'Take turns when a station catches up',
    by: 'jonas',
    head: 'fair-queue',
    quiet: 26 * HOUR,
    checks: PASSED,
    remarks: [['yuki', 'approved', 'The others wait under a second now.', 27 * HOUR]],
    files: { 'relay/src/queue.rs': ALARM },
  },
  {
    repository: 'harbour-web',
    number: 224,
    title: 'Charts on the tablets take one second',
    by: 'mara',
    head: 'quick-charts',
    quiet: 3 * DAY,
    state: 'merged',
    checks: PASSED,
    remarks: [['yuki', 'approved', '', 3 * DAY + 60]],
    files: { 'src/charts/tide-chart.tsx': CHART },
    actions: [
      { action: 'merge', status: 'error', error: 'Base branch was modified', at: 3 * DAY + 9 },
      { action: 'update_branch', at: 3 * DAY + 7 },
      { action: 'merge', details: { method: 'merge' }, at: 3 * DAY },
    ],
  },
  {
    repository: 'manuals',
    number: 55,
    title: 'Release notes for 4.1',
    by: 'quill',
    head: 'quill/notes-4-1',
    quiet: 11 * DAY,
    state: 'merged',
    checks: { links: 'success' },
    files: { 'releases.md': MANUAL },
  },
  {
    repository: 'harbour-web',
    number: 219,
    title: 'Sign in through the harbour association',
    by: 'leon',
    head: 'association',
    quiet: 70 * DAY,
    state: 'closed',
    remarks: [['leon', '', 'The association closed its service. Nothing to build on.', 70 * DAY]],
    files: { 'src/sign-in.ts': ALARM },
    actions: [{ action: 'close', user_name: 'Leon Brandt-Hohenfels', at: 70 * DAY }],
  },
];

/**
 * Counts the lines that begin with the sign. Context lines begin with a space and the hunk header
 * with @, so neither is counted; a null patch gives 0.
 */
const lines = (patch: string | null, sign: string) =>
  patch?.split('\n').filter((line) => line.startsWith(sign)).length ?? 0;

/**
 * Works out the full record from a sketch, with every time counted back from now for the given
 * company. Lists that are left out become empty ones, so a reader never meets undefined in their
 * place.
 */
function pullOf(company: CompanySeed, sketch: Sketch): HubGitHubPull {
  const { repository, number, state, checks = {}, remarks = [], actions = [] } = sketch;
  // Undefined for somebody from outside. Such an author has a login but no author_id:
  // fogbank-sailor is the one case.
  const member = typeof sketch.by === 'string' ? sketch.by : undefined;
  // GitHub knows only open and closed, so a merged pull request is closed with merged set, and a
  // draft is open with draft set. The number times the constant gives up to ten hex digits, padded
  // to ten and repeated four times to make 40; 17 gives nine and needs the padding, and above 414
  // there would be eleven. A remark with a verdict is a review, one without is a comment. Action
  // defaults come first, so {"action": "ready"} on 233 becomes pull-action-233-0, status ok, by a
  // person.
  return {
    pull_request: {
      id: `pull-${repository}-${number}`,
      number,
      title: sketch.title,
      url: `https://github.com/tidewater-instruments/${repository}/pull/${number}`,
      state: state === 'merged' || state === 'closed' ? 'closed' : 'open',
      draft: state === 'draft',
      merged: state === 'merged',
      head_ref: sketch.head,
      base_ref: 'main',
      author_login: typeof sketch.by === 'string' ? loginOf(sketch.by) : sketch.by.login,
      author_id: member && userId(member),
      updated_at: ago(company, sketch.quiet),
    },
    repository_id: repository,
    head_sha: (number * 0x9e3779b1).toString(16).padStart(10, '0').repeat(4),
    body: sketch.text ?? '',
    check_runs: Object.entries(checks).map(([name, end]) =>
      end === 'running'
        ? { name, status: 'in_progress', conclusion: '' }
        : { name, status: 'completed', conclusion: end },
    ),
    timeline: remarks.map(([by, verdict, body, at, path = '']) => ({
      kind: verdict ? 'review' : 'comment',
      author_login: loginOf(by),
      created_at: ago(company, at),
      body,
      state: verdict,
      path,
    })),
    files: Object.entries(sketch.files).map(([filename, patch]) => ({
      filename,
      patch: patch ?? undefined,
      additions: lines(patch, '+'),
      deletions: lines(patch, '-'),
    })),
    reviewer_ids: (sketch.waitsFor ?? []).map(userId),
    session_ids: (sketch.sessions ?? []).map((session) => `t-${company.id}-${session}`),
    conflicting: sketch.conflicting ?? false,
    actions: actions.map(({ at, ...action }, place) => ({
      id: `pull-action-${number}-${place}`,
      action: '',
      status: 'ok',
      details: {},
      via: 'person',
      user_name: 'Mara Lindqvist',
      error: '',
      created_at: ago(company, at),
      ...action,
    })),
  };
}

/**
 * Only Tidewater follows repositories; for another company the list is empty rather than missing.
 * The records are built anew on each call, so their times fit the moment of the call as far as ago
 * does.
 */
export const sampleGithubPulls = (company: CompanySeed): { githubPulls: HubGitHubPull[] } => ({
  githubPulls: company.id === TIDEWATER ? sketches.map((sketch) => pullOf(company, sketch)) : [],
});
