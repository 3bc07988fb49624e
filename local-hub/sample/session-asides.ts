// What happens in sessions beside their ordinary turns. A long log holds all of it, so every row of a session's screen can
// be seen there.
import { KIND, RESTART_REASON } from '@/core/session/log/log-event';

import type { Beat } from '../turns';
import { ask, beat, endTurn, say, think } from '../turns';

/**
 * Each inner list is one aside, and its beats must stay together and in order, since later ones
 * refer back by id: `secret-1` is open, then given; `steer-read` is taken up while `steer-late`
 * comes too late; `move-1` is asked, then moved. The key in `answers` repeats the question's text
 * exactly. The quote's `end` is 14 because "all tests pass" has 14 characters. Asides with a turn
 * of their own open with a message and mostly close it with `endTurn`; the stopped and the lost
 * turn end in `interrupted` and `error` instead.
 */
export const ASIDES: Beat[][] = [
  [beat(KIND.limits, { limits: { window: 'five_hour', utilization: 0.42, allowed: true } })],
  [beat(KIND.progress, { text: 'Fetching the branch' }), beat(KIND.progress, { text: 'Installing packages' })],
  [beat(KIND.switched, { text: 'Switched to Sonnet 5.5', note: 'The conversation so far went along.' })],
  [
    beat(KIND.secretRequest, {
      request_id: 'secret-1',
      name: 'STATION_API_KEY',
      reason: 'To read live levels',
      state: 'open',
    }),
    beat(KIND.secretRequest, { request_id: 'secret-1', name: 'STATION_API_KEY', state: 'given' }),
  ],
  [beat(KIND.htmlPage, { page_id: 'page-1', title: 'Levels before and after', bytes: 48_213 })],
  [beat(KIND.pagePublished, { page_id: 'page-1', title: 'Levels before and after', version: 2, bytes: 48_890 })],
  [
    beat(KIND.pullAction, {
      action_id: 'merge-1',
      action: 'merge',
      repository: 'tidewater/gauge-firmware',
      number: 412,
      title: 'Wait for the first temperature sample',
      method: 'squash',
      delete_branch: true,
      state: 'ok',
    }),
  ],
  [
    beat(KIND.skillDraft, {
      draft_id: 'skill-1',
      name: 'replay-a-station',
      description: 'Replay a station’s night',
      files: 2,
    }),
  ],
  [beat(KIND.compact, { compact: { status: 'done', trigger: 'auto', pre_tokens: 168_400, post_tokens: 21_900 } })],
  [beat(KIND.fallback, { fallback: { from: 'Opus 5.5', to: 'Sonnet 5.5' } })],
  [
    beat(KIND.message, { text: 'Start over on the release branch.', turn: 'wrong-branch' }),
    beat(KIND.interrupted, { text: 'You stopped the agent.' }),
  ],
  [
    beat(KIND.sessionSent, {
      kind: 'message',
      to: { thread_id: 't-tidewater-1', title: 'Alarm for fast rising water in Den Helder', project_key: 'HARB' },
      text: 'The rise is in metres.',
    }),
  ],
  [
    beat(KIND.message, { text: 'Compare it with last year’s readings.', turn: 'lost-turn' }),
    beat(KIND.error, { text: 'The connection to the agent’s provider was lost. Send the message again.' }),
  ],
  [
    beat(KIND.message, {
      text: 'The curve ends too early here, look at the picture.',
      turn: 'with-all',
      attachments: [{ id: 'file-quay', name: 'quay at 04:12.png', content_type: 'image/png', size: 30_609 }],
      quotes: [
        {
          text: 'all tests pass',
          from_seq: 4,
          start: 0,
          end: 14,
          prefix: '',
          suffix: '',
          comment: 'Not this one, I think.',
        },
      ],
      elements: [
        {
          kind: 'markup',
          url: 'http://localhost:5173/stations/cork',
          title: 'Cork',
          viewport: { width: 1280, height: 800 },
          note: 'The line should reach the edge.',
          elements: [],
          marks: [{ kind: 'arrow', x1: 900, y1: 200, x2: 1180, y2: 320 }],
        },
      ],
    }),
    say('It does. The last reading was cut with the hour, so a quarter of an hour was missing. It is there now.'),
    endTurn(9300),
  ],
  [
    beat(KIND.message, { text: 'Compare it with the tide table.', turn: 'steered' }),
    think('The table has a row for each quarter of an hour. The readings come every minute.'),
    beat(KIND.message, { text: 'The corrected one, please.', steer: 'steer-read' }),
    beat(KIND.steered, { request_id: 'steer-read', ok: true }),
    beat(KIND.message, { text: 'And only for January.', steer: 'steer-late' }),
    beat(KIND.steered, { request_id: 'steer-late', ok: false, text: 'The agent had finished by then.' }),
    say('They agree to within two centimetres, as the corrected table says they should.'),
    endTurn(11_200),
  ],
  [
    beat(KIND.message, {
      text: 'The alarm needs the rise in metres an hour. Can you give me that?',
      turn: 'passed-on',
      from: { thread_id: 't-tidewater-1', title: 'Alarm for fast rising water in Den Helder', project_key: 'HARB' },
    }),
    say('Yes: `rise_per_hour` is part of each reading from now on.'),
    endTurn(6100),
  ],
  [
    beat(KIND.message, {
      text: 'Please name the unit in the column’s title as well.',
      turn: 'from-github',
      github: 'tidewater-instruments/harbour-web#231',
    }),
    say('The title says “Level (m)” now.'),
    endTurn(5200),
  ],
  [
    beat(KIND.message, { text: 'Go on.', turn: 'resumed', by: 'orvane', reason: 'limit_reset' }),
    say('The limit is behind us. I ran the rest of the tests, and all of them pass.'),
    endTurn(5600),
  ],
  [
    beat(KIND.message, {
      text: 'Go on.',
      turn: 'continued',
      by: 'orvane',
      reason: RESTART_REASON,
      device: 'Mara’s MacBook Pro',
    }),
    say('I was about to read the file once more. It is as I left it.'),
    endTurn(5400),
  ],
  [
    beat(KIND.message, { text: 'Show the rise beside the level.', turn: 'answered' }),
    ask('ask-unit', [
      {
        header: 'Unit',
        question: 'In which unit?',
        options: [{ label: 'Centimetres an hour' }, { label: 'Metres an hour', description: 'As the alarms have it.' }],
      },
    ]),
    beat(KIND.answer, { request_id: 'ask-unit', allow: true, answers: { 'In which unit?': 'Metres an hour' } }),
    say('The rise stands beside the level now, in metres an hour.'),
    endTurn(8100),
  ],
  [
    beat(KIND.message, { text: 'Try it with a running mean instead.', turn: 'rewound' }),
    say('The mean hides the very peaks that people look for.'),
    endTurn(7700),
    beat(KIND.rewound, { seq: 3, text: 'Went back to before “Try it with a running mean”.', files: true }),
  ],
  [
    beat(KIND.message, { text: 'Round the levels to centimetres.', turn: 'rewound-and-back' }),
    say('All levels are rounded, in the tables and in the tooltips.'),
    endTurn(6900),
    beat(KIND.rewound, { seq: 3, text: 'Went back to before “Round the levels”.' }),
    beat(KIND.rewindUndone, { rewind: 1, text: 'The rewind was undone.' }),
  ],
  [
    beat(KIND.sessionMove, {
      ask_id: 'move-1',
      state: 'asked',
      from: 'Mara’s MacBook Pro',
      to: 'bench-server',
      to_id: 'm-bench',
      by_agent: true,
    }),
    beat(KIND.sessionMove, {
      ask_id: 'move-1',
      state: 'moved',
      from: 'Mara’s MacBook Pro',
      to: 'bench-server',
      to_id: 'm-bench',
      by_agent: true,
      answered_by: 'Mara Lindqvist',
      answered_at: '2026-01-12T09:41:00Z',
    }),
    beat(KIND.progress, {
      text: 'Moved to bench-server',
      device_move: { id: 'move-1', from: 'Mara’s MacBook Pro', to: 'bench-server', conversation: 'exact', left: '' },
    }),
  ],
  [
    beat(KIND.secretsConsent, {
      consent_id: 'consent-1',
      kind: 'reach',
      project: 'Harbour dashboard',
      target: 'Alarm for fast rising water in Den Helder',
      target_id: 't-tidewater-1',
      state: 'allowed',
    }),
    beat(KIND.secretsNote, { text: 'This session may use the secrets of Harbour dashboard now.' }),
  ],
  [
    beat(KIND.designMode, { on: true, title: 'Station page' }),
    beat(KIND.designMode, { on: false }),
    beat(KIND.chiefNote, { text: 'Scout looked at this session and left it as it is.' }),
    beat(KIND.idleCompact, { text: 'The conversation was compacted while nobody was here.' }),
    beat(KIND.imported, { provider: 'codex', device: 'bench-server', truncated: true }),
  ],
];
