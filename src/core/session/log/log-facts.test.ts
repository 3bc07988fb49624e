// What single functions find in a log.
import { backgroundTasks, commandName } from './background-jobs';
import { latestLimits } from './log-facts';
import { lastMessage, latestCompact, runningModel } from '@/core/session/web-page/log-facts';
import { rewoundSeqs, shownIn } from './rewinds';
import { steerStates } from './steers';
import { event } from './test-event';

describe('rewinds', () => {
  // Numbers the log 1 to 8, puts the given kind and data at the given numbers, and returns the
  // numbers that stay. The filter is made from the whole log first, since a rewind hides events
  // that come before its own.
  const shown = (...changes: [seq: number, kind: string, data: object][]) => {
    const events = [1, 2, 3, 4, 5, 6, 7, 8].map((seq) => {
      const change = changes.find(([at]) => at === seq);
      return event(seq, change?.[1], { ...change?.[2] });
    });
    return events.filter(shownIn(events)).map(({ seq }) => seq);
  };

  test('hide what they went back over, until they are undone', () => {
    // The rewind at 5 goes back to 3, so 3 and 4 disappear while its own event stays.
    expect(shown([5, 'rewound', { seq: 3 }])).toEqual([1, 2, 5, 6, 7, 8]);
    // The undo names the rewind by its event number, 5, not by the place it went back to. So 3 and
    // 4 return, and 6 and 7, which followed the rewind, disappear.
    expect(shown([5, 'rewound', { seq: 3 }], [8, 'rewind_undone', { rewind: 5 }])).toEqual([1, 2, 3, 4, 5, 8]);
    expect(shown([5, 'rewound', { seq: '3' }])).toHaveLength(8);
  });

  test('undone before the held log began still hide what followed them', () => {
    expect([...rewoundSeqs([event(90), event(91, 'rewind_undone', { rewind: 40 })]).undone]).toEqual([40]);
    // Rewind 0 lies before the first held event, so the undo at 4 hides 1 to 3.
    expect(shown([4, 'rewind_undone', { rewind: 0 }])).toEqual([4, 5, 6, 7, 8]);
  });

  test('decide alone over an event that says so', () => {
    expect(shown([2, 'text', { hidden: true }], [3, 'text', { hidden: true, rewound: false }])).not.toContain(2);
    // With `rewound: false` beside it, `hidden` no longer counts. No rewind covers event 3, so it
    // stays.
    expect(shown([3, 'text', { hidden: true, rewound: false }])).toHaveLength(8);
  });
});

// A refusal keeps its own reason even when the agent exits afterwards, and a confirmation that
// comes after the exit still wins.
test.each([
  ['while the agent works', [], { state: 'waiting', waitsForTool: true }],
  ['after the turn', [event(3, 'turn_done')], { state: 'waiting', waitsForTool: true }],
  ['when the agent has read it', [event(3, 'steered', { request_id: 's', ok: true })], { state: 'read' }],
  [
    'when the agent did not take it',
    [event(3, 'steered', { request_id: 's', text: 'Busy' }), event(4, 'exited')],
    { state: 'unconfirmed', why: 'Busy' },
  ],
  [
    'when the agent stopped',
    [event(3, 'exited')],
    { state: 'unconfirmed', why: 'The agent stopped before it confirmed that it read this.' },
  ],
  [
    'when the word came late',
    [event(3, 'exited'), event(4, 'steered', { request_id: 's', ok: true })],
    { state: 'read' },
  ],
])('a steer %s', (_name, after, state) => {
  // The steer follows an error on purpose: a stop from before it was sent must not end its wait.
  const steer = event(2, 'message', { steer: 's', steer_waits: 'tool' });
  expect(steerStates([event(1, 'error'), steer, ...after])).toEqual(new Map([['s', state]]));
});

describe('background jobs', () => {
  const call = event(1, 'tool_call', {
    tool_id: 'c',
    input: { command: 'cd web && npm run dev', description: 'Site' },
  });
  // Joins job `j` to call `c`, which is how the job gets a command and a start time.
  const task = event(2, 'task', { task: { id: 'j', tool_id: 'c' } });
  const jobs = event(3, 'background', {
    tasks: [
      { id: 'j', type: 'shell', description: 'Dev' },
      null,
      { id: 'k', description: 'make all; make more' },
      { id: 'l' },
    ],
  });

  test('are named by the call that started them', () => {
    // The null entry is dropped. `k` and `l` have no task event, so their labels fall back to
    // their own description, then to their id.
    expect(backgroundTasks([call, task, jobs])).toEqual([
      { id: 'j', type: 'shell', label: 'Site', command: 'cd web && npm run dev', since: task.at },
      { id: 'k', type: '', label: 'make all; make more' },
      { id: 'l', type: '', label: 'l' },
    ]);
    const unnamed = event(1, 'tool_call', { tool_id: 'c', input: { command: 'make', description: 'make' } });
    // The job calls itself "Dev", but the call's words come first.
    expect(backgroundTasks([unnamed, task, jobs])[0]?.label).toBe('make');
  });

  test('end with the agent', () => expect(backgroundTasks([call, task, jobs, event(4, 'exited')])).toEqual([]));

  // A leading `cd` step is skipped only if another step follows, and `cdk` is not taken for `cd`.
  // The last command has 70 characters and is cut to 59 and an ellipsis, without the space
  // between.
  test.each([
    ['cd web && npm run build', 'npm run build'],
    ['cd web', 'cd web'],
    ['cdk deploy; ls', 'cdk deploy'],
    [' ; \n', ''],
    [`${'x'.repeat(59)} ${'y'.repeat(10)}`, `${'x'.repeat(59)}…`],
  ])('%j is called %j', (command, name) => expect(commandName(command)).toBe(name));
});

test('the newest event that knows a fact tells it', () => {
  // Newer events that lack the fact must be passed over: 9 names no model, 8 is a compact still
  // running, and messages 5 to 7 come from another session, from GitHub or are hidden.
  const events = [
    event(1, 'started', { model: 'large' }),
    event(2, 'message', { text: 'Hi' }),
    event(3, 'limits', { limits: { window: 'five_hour', utilization: 0.5 } }),
    event(4, 'compact', { compact: { status: 'failed' }, text: 'Too short' }),
    event(5, 'message', { text: 'Psst', from: { thread_id: 'other' } }),
    event(6, 'message', { text: 'Seen', github: 'pull' }),
    event(7, 'message', { text: 'Not so', hidden: true }),
    event(8, 'compact', { compact: { status: 'running' } }),
    event(9, 'started'),
  ];
  expect(runningModel(events)).toBe('large');
  expect(lastMessage(events)).toBe('Hi');
  // A missing reset time becomes an empty string, and a missing `allowed` counts as true.
  expect(latestLimits(events)).toEqual({ window: 'five_hour', utilization: 0.5, resetsAt: '', allowed: true });
  expect(latestCompact(events)).toEqual({ seq: 4, failed: true, why: 'Too short' });
  expect([runningModel([]), lastMessage([]), latestLimits([]), latestCompact([])]).toEqual([
    undefined,
    '',
    undefined,
    undefined,
  ]);
});
