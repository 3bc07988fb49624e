// The logs of the sample sessions: finished turns about the work of their field, and an end that fits their state.
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';
import type { WireRecord } from '@/lib/wire-data';

import { todosIn } from '../session-facts';
import type { Beat } from '../turns';
import { ask, beat, call, endTurn, permission, say, think, workBeats } from '../turns';
import { ASIDES } from './session-asides';
import type { Field, Work } from './work';
import { workOf } from './work';

export type Ending =
  | 'done'
  | 'question'
  | 'permission'
  | 'plan'
  | 'secret'
  | 'working'
  | 'starting'
  | 'failed'
  | 'interrupted'
  | 'jobs'
  | 'helper';

export interface LogSketch {
  field: Field;
  /** The number of the work that the session began with. */
  work: number;
  turns: number;
  ending: Ending;
  /** The member who writes. */
  sender: string;
}

/** Short turns about the work before. */
const FOLLOW_UPS: [ask: string, reply: (work: Work) => string][] = [
  [
    'Good. Please add a test for it.',
    (work) => `There is a test for \`${lastFile(work)}\` now. It fails without the change, as it should.`,
  ],
  [
    'Does anything else depend on that?',
    (work) => `I searched for it: only \`${lastFile(work)}\` does, and two tests that still pass.`,
  ],
  [
    'Can you say that to someone who does not program?',
    (work) => `In short: **${work.title}.** ${work.thought.split('. ')[0]}.`,
  ],
  ['Thanks! Commit it with a short message.', (work) => `Committed as “${work.title}”. I have not pushed it.`],
  [
    'Hm, I would rather keep the old name.',
    (work) => `The old name is back in \`${lastFile(work)}\`, with a comment that says what it means.`,
  ],
  [
    'How sure are you?',
    (work) =>
      `Quite sure. ${work.runs.length > 0 ? `I ran \`${work.runs.at(-1)?.command}\` twice, with the same result.` : 'I read it twice, and Tom should read it once.'}`,
  ],
  [
    'And what did you not look at?',
    () => 'Gauges of the first series. There is none on the bench, so I went by the drawings.',
  ],
];

const lastFile = ({ edit, reads }: Work) => edit?.path ?? reads.at(-1)?.path ?? 'README.md';

/** The events by session. They are the same on every hub, and a test may start hundreds of hubs. */
const writtenBeats = new Map<string, Beat[]>();

/** Fits the session's record to a log that ends at `end`. The log itself is written when someone first reads it. */
export function startLog(thread: Thread, sketch: LogSketch, end: Date): () => LogEvent[] {
  const beats = writtenBeats.get(thread.id) ?? [...finishedTurns(thread, sketch), ...lastTurn(thread, sketch)];
  writtenBeats.set(thread.id, beats);
  const waits = beats.map(secondsBefore);
  const start = end.getTime() - 1000 * waits.reduce((sum, wait) => sum + wait, 0);
  thread.created_at = new Date(start).toISOString();
  thread.updated_at = end.toISOString();
  thread.last_seq = beats.length;
  thread.todos = todosIn(beats);
  return () => {
    let time = start;
    return beats.map(({ kind, data }, at) => {
      time += 1000 * (waits[at] ?? 0);
      return { seq: at + 1, kind, at: new Date(time).toISOString(), data: numbered(data, at + 1) };
    });
  };
}

/** A rewind names another event by its number. The beats only know how far back that one is. */
const numbered = (data: WireRecord, seq: number): WireRecord => ({
  ...data,
  ...(typeof data.seq === 'number' && { seq: seq - data.seq }),
  ...(typeof data.rewind === 'number' && { rewind: seq - data.rewind }),
});

/** The time between two events: people come back after a while, and agents go on at once. */
const secondsBefore = ({ kind }: Beat, at: number) =>
  at === 0 ? 0 : kind === KIND.message ? 240 + ((at * 37) % 2900) : 1 + ((at * 7) % 19);

const message = (text: string, turn: string, sender: string): Beat =>
  beat(KIND.message, { text, turn, sender_id: sender });

function finishedTurns(thread: Thread, { field, work: first, turns, sender }: LogSketch): Beat[] {
  const started: Beat = beat(KIND.started, { model: thread.model || 'claude-opus-5-5' });
  return Array.from({ length: turns }, (_, at) => {
    const turn = `turn-${at + 1}`;
    const opening = at === 0 ? [started] : [];
    const aside = at % 3 === 2 ? (ASIDES[((at - 2) / 3 + first) % ASIDES.length] ?? []) : [];
    const work = workOf(field, first + Math.floor(at / 2));
    if (at % 2 === 1) {
      const [question, reply] = FOLLOW_UPS[(first + at) % FOLLOW_UPS.length] ?? ['Thanks!', () => ''];
      return [message(question, turn, sender), say(reply(work)), endTurn(6000 + at * 11), ...aside];
    }
    return [
      message(work.ask, turn, sender),
      ...opening,
      ...workBeats(work, turn, thread.work_dir, { withHelper: at % 8 === 4 }),
      say(work.reply),
      endTurn(38_000 + ((at * 7919) % 90_000)),
      ...aside,
    ];
  }).flat();
}

function lastTurn(thread: Thread, { field, work: first, turns, ending, sender }: LogSketch): Beat[] {
  if (ending === 'done') return [];
  const work = workOf(field, first + Math.ceil(turns / 2));
  const turn = `turn-${turns + 1}`;
  const opening = message(work.ask, turn, sender);
  if (ending === 'starting') return [opening];
  const beats = workBeats(work, turn, thread.work_dir);
  const half = beats.slice(0, beats.length * 0.6);
  const firstSteps = half.slice(0, half.findLastIndex(({ kind }) => kind === KIND.toolResult) + 1);
  return [opening, ...firstSteps, ...ENDINGS[ending](work, turn)];
}

const ENDINGS: Record<Exclude<Ending, 'done' | 'starting'>, (work: Work, turn: string) => Beat[]> = {
  working: (work, turn) => call(`${turn}-now`, 'Grep', { pattern: work.reads[0]?.path ?? 'level' }, '').slice(0, 1),
  question: (work, turn) => [
    think('There are two ways, and they differ for the people at the quay. I should not choose for them.'),
    ask(`${turn}-ask`, [
      {
        header: 'Older gauges',
        question: 'What should gauges with the first board do?',
        options: [
          { label: 'Keep the old behaviour', description: 'Nothing changes for the 214 gauges in the field.' },
          { label: 'Change too', description: 'All gauges behave alike, after an update on site.' },
        ],
      },
      {
        header: 'Check',
        question: `What shall I run before I finish “${work.title}”?`,
        multiSelect: true,
        options: [
          { label: 'Unit tests' },
          { label: 'A replayed night' },
          { label: 'The rig', description: 'Takes 40 minutes.' },
        ],
      },
    ]),
  ],
  permission: (work, turn) => {
    const command = work.runs[0]?.command ?? 'git push origin HEAD';
    return [
      permission(
        `${turn}-allow`,
        'Bash',
        { command, description: 'Run it on the shared machine' },
        command.split(' ')[0],
      ),
    ];
  },
  plan: (work, turn) => [
    permission(`${turn}-plan`, 'ExitPlanMode', {
      plan: [
        `# ${work.title}`,
        work.thought,
        ...work.reads.map(({ path }, at) => `${at + 1}. Change \`${path}\` and keep its interface.`),
        `${work.reads.length + 1}. Run the tests, then replay a night of real data.`,
        'Nothing else changes. It takes about twenty minutes.',
      ].join('\n\n'),
    }),
  ],
  secret: () => [
    beat(KIND.secretRequest, {
      request_id: 'secret-9',
      name: 'HARBOUR_FTP_PASSWORD',
      reason: 'The port authority’s server asks for it.',
      state: 'open',
    }),
  ],
  failed: () => [beat(KIND.error, { text: 'The agent stopped: the disk of its computer is full.' })],
  interrupted: () => [beat(KIND.interrupted, { text: 'You stopped the agent.' })],
  jobs: (work, turn) => [
    ...call(
      `${turn}-job`,
      'Bash',
      { command: 'make soak', description: 'Soak test for two hours', run_in_background: true },
      'Started.',
    ),
    beat(KIND.task, { task: { tool_id: `${turn}-job`, id: 'soak', status: 'running', background: true } }),
    beat(KIND.background, { tasks: [{ id: 'soak', type: 'shell', description: 'Soak test for two hours' }] }),
    say('The soak test runs for two hours. I will look at it when it ends.'),
    endTurn(22_000),
  ],
  helper: (work, turn) => [
    beat(KIND.sessionSent, {
      kind: 'start',
      to: { thread_id: 't-tidewater-10', title: workOf('manuals', 0).title, project_key: 'MAN' },
      text: workOf('manuals', 0).ask,
    }),
    beat(KIND.toolCall, {
      tool_id: `${turn}-helper`,
      tool: 'Task',
      input: { description: 'compare last year’s readings', prompt: work.ask },
    }),
    beat(KIND.task, { task: { tool_id: `${turn}-helper`, id: 'compare', status: 'running' } }),
    ...[
      say('I begin with the readings of last January.'),
      ...call(`${turn}-helper-1`, 'Grep', { pattern: 'january' }, 'data/2025-01.csv'),
    ].map(({ kind, data }) => ({ kind, data: { ...data, parent: `${turn}-helper`, model: 'Haiku 5.5' } })),
  ],
};
