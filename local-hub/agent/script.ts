// What the scripted agent does about a message. The head of `../agent.ts` lists the words.
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';
import { TOOL } from '@/core/session/tools/tool-summary';

import type { Work } from '../sample/work';
import type { Beat } from '../turns';
import { ask, beat, permission, say, workBeats } from '../turns';
import { askToMerge, askToMove, hitLimit, restart, startSession } from './scenes';
import type { Scene } from './steps';

/** `short` names what the text asks for. `turn` makes ids unique within the session. */
export function answerTo(text: string, short: string, thread: Thread, turn: string): (Beat | Scene)[] {
  // Only the first line counts. The rest may be a whole issue, which speaks of asking and failing without meaning the
  // agent.
  const [firstLine = ''] = text.trim().split('\n');
  // The words may stand anywhere in the line. `\b` asks for whole words, so “task” does not count
  // as “ask”.
  const has = (words: RegExp) => words.test(firstLine);
  // The steps are built even when the words are missing, as arguments are evaluated first. That is
  // harmless for beats, which are plain data, and for scenes, which begin only when `playTurns`
  // calls them.
  const on = (words: RegExp, ...steps: (Beat | Scene)[]) => (has(words) ? steps : []);
  // The number of tests runs from 180 to 239 with the length of the log: a `last_seq` of 125 gives
  // 185. The reply is empty because the closing words come from `REPLIES`.
  const work: Work = {
    title: short,
    ask: text,
    thought: `They want “${short}”. I look at what is there before I change anything.`,
    reads: [
      { path: 'README.md', text: '# How this is built\n\nEach folder has one job. Tests stand beside the code.' },
    ],
    edit: { path: 'CHANGES.md', from: '# Changes\n', to: `# Changes\n\n- ${short}\n` },
    runs: [
      {
        command: 'make test',
        description: 'Run the tests',
        output: `${180 + (thread.last_seq % 60)} tests, 0 failures`,
      },
    ],
    reply: '',
  };
  const beats = workBeats(work, turn, thread.repos[0]?.path ?? thread.work_dir, { withHelper: has(/\bhelper\b/i) });
  // Without a closing `\b`, “fails” and “failing” count too. It is tested before the other words
  // and wins over them, since `playTurns` ends the turn at an error.
  if (has(/\bfail/i)) {
    return [...beats.slice(0, 3), beat(KIND.error, { text: 'The agent stopped: it was told to fail.' })];
  }
  // The order here is the order of play, whatever the order in the message. After `hitLimit`
  // nothing more is played, not even the reply.
  return [
    ...beats,
    ...on(/\bhit the limit\b/i, hitLimit),
    ...on(/\brestart\b/i, restart),
    ...on(/\bdelegate\b/i, startSession),
    ...on(/\b(which|ask)\b/i, ask(`${turn}-ask`, [WHICH_WAY])),
    ...(has(/\bplan\b/i) || thread.mode === 'plan' ? proposal(turn, planFor(short)) : []),
    ...on(/\b(push|publish)\b/i, permission(`${turn}-push`, 'Bash', { command: 'git push origin HEAD' }, 'git push')),
    ...on(/\bsecret\b/i, beat(KIND.secretRequest, { ...SECRET, request_id: `${turn}-secret` })),
    ...on(/\bconsent\b/i, beat(KIND.secretsConsent, { ...CONSENT, consent_id: `${turn}-consent` })),
    ...on(/\bas a page\b/i, beat(KIND.htmlPage, PAGE), beat(KIND.pagePublished, PAGE)),
    ...on(/\bmerge\b/i, askToMerge),
    ...on(/\bmove over\b/i, askToMove),
    say(REPLIES[thread.last_seq % REPLIES.length]?.(short) ?? ''),
  ];
}

/**
 * The first event shows the plan, the second asks for leave to follow it.
 */
const proposal = (turn: string, plan: string): Beat[] => [
  beat(KIND.toolCall, { tool_id: `${turn}-proposal`, tool: TOOL.plan, input: { plan } }),
  permission(`${turn}-plan`, TOOL.plan, { plan }),
];

const SECRET = { name: 'STATION_API_KEY', reason: 'To read the live levels of the stations.', state: 'open' };
const CONSENT = { kind: 'start', project: 'Calibration bench', state: 'open' };
/**
 * Both events of “as a page” carry this record, so the published page has the id of the one shown
 * before.
 */
const PAGE = { page_id: 'page-1', title: 'Levels before and after', bytes: 2130 };

const WHICH_WAY = {
  header: 'The way',
  question: 'Which way shall I go?',
  options: [
    { label: 'The short one', description: 'Done today. The old gauges stay as they are.' },
    { label: 'The thorough one', description: 'Two days. All gauges behave alike afterwards.' },
  ],
};

const planFor = (short: string) =>
  `# ${short}\n\n1. Read how it works today.\n2. Change one place and keep its interface.\n3. Run the tests.\n\nNothing else changes.`;

/**
 * Chosen by the remainder of `last_seq`, read before the turn's own events raise it: 125 % 3 is 2,
 * which takes the last one.
 */
const REPLIES: ((short: string) => string)[] = [
  (short) =>
    `That is done: **${short}**\n\n- I read how it is built.\n- The change is in \`CHANGES.md\`.\n- All tests pass.`,
  (short) =>
    `I went through it step by step.\n\n> ${short}\n\nIt took one change, and the tests agree. Shall I commit it?`,
  () =>
    'Done. It was smaller than it looked:\n\n```sh\nmake test\n```\n\nruns without a failure. I have not committed anything yet.',
];
