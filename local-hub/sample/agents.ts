// The company's own agents: how they are set up, what woke them, what they remember and where they worked.
import type { AgentWake } from '@/data/agent-wakes/records';
import type { AgentHeartbeat, AgentMemory, CustomAgent, HeartbeatRun } from '@/data/agents/records';

import type { CompanySeed } from '../seed';
import type { Author } from './people';
import { agents, TIDEWATER, userId } from './people';
import { ago, DAY, HOUR } from './times';

/**
 * Turns short sketches into full agents and lists the wakes that sent them to work. sampleAgents
 * is the way in: for one company it runs each sketch through agentOf, which fills in defaults,
 * expands the tuples of runs and memories, and turns ages into times counted back from the
 * company's own. Other companies get empty lists. Runs and wakes name sessions by id, so their
 * numbers must agree with the sessions of that company.
 */
type WorkedOut =
  'status' | 'active' | 'working' | 'heartbeat_on' | 'next_beat_at' | 'can_answer' | 'can_edit' | 'skills';

/** An agent without what depends on the time, its sessions or the person who asks: that is added to each answer. */
export interface HubAgent extends Omit<CustomAgent, WorkedOut> {
  /**
   * WorkedOut drops this field from CustomAgent, so that it can be declared here as plain strings.
   */
  skills: string[];
  /**
   * Absent for an agent without a schedule, such as pilot.
   */
  heartbeat?: Omit<AgentHeartbeat, 'next_run_at'>;
  /** The newest first, as are the memories. */
  runs: HeartbeatRun[];
  memories: AgentMemory[];
}

/**
 * In the samples each wake sets one of channel_id, issue_id and pull_id, the place where the agent
 * was asked.
 */
export interface HubWake extends Omit<AgentWake, 'agent_name' | 'can_open' | 'can_upgrade'> {
  asker_id: string;
  channel_id?: string;
  issue_id?: string;
  pull_id?: string;
}

/**
 * The company is fixed, as no other one gets agents: 19 becomes the id that ends in "-19".
 */
const session = (number: number) => `t-${TIDEWATER}-${number}`;

/** Status, source, minutes ago, and what there is to say. */
type Run = [status: string, source: string, at: number, detail?: string, session?: number];
/** Kind, title, text and minutes ago. */
type Memory = [kind: string, title: string, body: string, at: number];

/**
 * Fields of HubAgent can be given as they are and then replace the defaults of agentOf. The three
 * that are left out have shorter forms below.
 */
interface Sketch extends Partial<Omit<HubAgent, 'runs' | 'memories' | 'answer_user_ids'>> {
  /**
   * The key in `agents` that lends id, name, avatar and colour. It is also part of the ids of runs
   * and memories, so two sketches with the same key would clash.
   */
  is: keyof typeof agents;
  /**
   * Become answer_user_ids. Without them the list is empty.
   */
  people?: Author[];
  /**
   * To be written newest first, since agentOf keeps the order.
   */
  runs?: Run[];
  /** What the agent has written down by itself. */
  learned?: Memory[];
  /** What people have told the agent to remember. */
  told?: Memory[];
}

/**
 * The given fields are spread last and win: beat({ interval_minutes: 15 }) changes the interval
 * and keeps the rest. A daily beat at half past seven has at_minute 7 * 60 + 30 = 450.
 */
const beat = (fields: Partial<AgentHeartbeat>): HubAgent['heartbeat'] => ({
  enabled: true,
  kind: 'interval',
  interval_minutes: 60,
  at_minute: 0,
  weekdays: 62,
  cron: '',
  time_zone: 'Europe/Dublin',
  prompt: '',
  catch_up: true,
  ...fields,
});

/**
 * The budgets cover different cases: keeper has spent 22.90 of 25, quill 20.31 of 20, which fits
 * its run "over_budget", and pilot names no budget and so gets 0.
 */
const sketches: Sketch[] = [
  {
    is: 'scout',
    title: 'Finds out why things break',
    personality: 'Curious and brief. Says what it has seen before it says what it thinks.',
    instructions:
      'Look at the readings first, then at the code. Write what you found into the issue, with the numbers. Never close an issue yourself.',
    mode: 'ask',
    budget_usd: 50,
    spend: { usd: 18.42, sessions: 23, unpriced: 0 },
    answers_to: 'projects',
    answer_project_ids: ['harbour', 'gauge', 'relay'],
    skills: ['replay-a-station'],
    heartbeat: beat({ interval_minutes: 60 }),
    runs: [
      ['started', 'schedule', 44, 'Looked into the new alarms of the night.', 14],
      ['idle', 'schedule', HOUR + 44],
      ['skipped', 'schedule', 2 * HOUR + 44],
      ['started', 'manual', 7 * HOUR, undefined, 19],
      ['missed', 'schedule', 15 * HOUR, 'bench-server was away for ten minutes.'],
      ['started', 'event', DAY + 3 * HOUR, 'HARB-15', 1],
    ],
    learned: [
      [
        'lesson',
        'Batches run every five minutes',
        'An alarm that is up to five minutes late has waited for the next batch. Look at the batch’s log before the sensor.',
        2 * DAY,
      ],
      ['fact', 'Den Helder measures with radar', '', 5 * DAY],
      ['summary', 'Alarms in the last week', '400 alarms, 362 of them late, none lost.', 6 * DAY],
    ],
    told: [['decision', 'Readings are never repaired', 'A wrong reading stays and is marked.', 9 * DAY]],
  },
  {
    is: 'keeper',
    title: 'Watches the water levels, day and night, for every station between Vigo and Tromsø',
    personality: '',
    instructions: 'Tell the channel about every level above its threshold, and when it is back to normal.',
    mode: 'plan',
    model: 'haiku',
    budget_usd: 25,
    spend: { usd: 22.9, sessions: 611, unpriced: 12 },
    answers_to: 'people',
    people: ['jonas', 'yuki'],
    heartbeat: beat({ interval_minutes: 15 }),
    runs: [
      ['started', 'schedule', 11],
      ['started', 'schedule', 26],
      ['failed', 'schedule', 41, 'The levels of Kiel could not be read.'],
    ],
  },
  {
    is: 'quill',
    title: 'Writes manuals and release notes',
    personality: 'Kind to readers, hard on adjectives.',
    instructions: '',
    mode: 'accept_edits',
    provider: 'codex',
    effort: 'high',
    budget_usd: 20,
    spend: { usd: 20.31, sessions: 9, unpriced: 0 },
    answers_to: 'people',
    people: ['mara', 'tom', 'priya'],
    skills: ['write-release-notes', 'certificate-check'],
    heartbeat: beat({ kind: 'daily', at_minute: 7 * 60 + 30 }),
    runs: [['over_budget', 'schedule', 5 * HOUR]],
    learned: [['note', 'Tom likes short sentences', '', 20 * DAY]],
  },
  {
    is: 'pilot',
    title: 'Chief of the harbour dashboard',
    personality: 'Calm. Keeps the whole picture and hands out the parts.',
    instructions: 'Start a session for each piece of work. Ask when two pieces contradict each other.',
    mode: 'auto',
    spend: { usd: 128.07, sessions: 41, unpriced: 3 },
    answers_to: 'company',
    max_sessions: 5,
  },
];

/**
 * Makes the full record from three layers: the identity from `agents`, the defaults, and then
 * whatever the sketch says.
 */
function agentOf(company: CompanySeed, sketch: Sketch): HubAgent {
  // The short forms are taken out here, so that `fields` holds only what may go into the record
  // unchanged.
  const { is, people = [], runs = [], learned = [], told = [], ...fields } = sketch;
  const { id, name, avatar, color } = agents[is];
  // Called first with who wrote the memory, then by map with each tuple. The id is made of the
  // agent and the age, so two memories of one agent must not have the same age.
  const kept =
    (by_agent: boolean) =>
    ([kind, title, body, at]: Memory): AgentMemory => ({
      id: `memory-${is}-${at}`,
      kind,
      by_agent,
      created_at: ago(company, at),
      title,
      body,
    });
  // The order matters: defaults stand before `fields` so that the sketch wins, and the expanded
  // lists after it. Scout's first run becomes "beat-scout-1" with the thread of session 14, while
  // a run without a number has no thread. Learned and told memories are joined without sorting, so
  // told ones must be older to keep the newest first, as scout's are with 2, 5, 6 and then 9 days.
  return {
    id,
    name,
    title: '',
    avatar,
    color,
    personality: '',
    instructions: '',
    provider: 'claude',
    account: '',
    model: '',
    effort: '',
    mode: 'ask',
    budget_usd: 0,
    spend: { usd: 0, sessions: 0, unpriced: 0 },
    answers_to: 'people',
    answer_user_ids: people.map(userId),
    answer_project_ids: [],
    max_sessions: 2,
    tools: [],
    skills: [],
    paused: '',
    ...fields,
    runs: runs.map(([status, source, at, detail, number], index) => ({
      id: `beat-${is}-${index + 1}`,
      status,
      source,
      created_at: ago(company, at),
      detail,
      thread_id: number === undefined ? undefined : session(number),
    })),
    memories: [...learned.map(kept(true)), ...told.map(kept(false))],
  };
}

/**
 * Fills in the plain case, an agent that started with its own profile; refusals and guests
 * override it through `fields`. The id is missing until sampleAgents numbers the list.
 */
const wake = (agent: keyof typeof agents, asker: Author, fields: Partial<HubWake>): Omit<HubWake, 'id'> => ({
  agent_id: agents[agent].id,
  asker_id: userId(asker),
  status: 'started',
  profile: 'own',
  upgraded: false,
  detail: '',
  ...fields,
});

/**
 * The place in this list makes the id, so a wake put in the middle renumbers those after it. Add
 * new ones at the end.
 */
const wakes = [
  wake('scout', 'mara', { channel_id: 'c-scout', message_id: 'c-scout-1', thread_id: session(19) }),
  wake('quill', 'ines', {
    channel_id: 'c-gauge',
    message_id: 'c-gauge-3',
    profile: 'guest',
    ask_text: 'is the longer battery life in the manual yet?',
    thread_id: session(32),
  }),
  wake('quill', 'tom', { issue_id: 'issue-man-2', thread_id: session(17) }),
  wake('keeper', 'mara', {
    issue_id: 'issue-harb-15',
    comment_id: 'issue-harb-15-3',
    status: 'refused',
    detail: 'Lighthouse Keeper answers to Jonas Okafor and Yuki Tanabe.',
    next_step: 'asking',
  }),
  wake('quill', 'jonas', {
    issue_id: 'issue-harb-15',
    comment_id: 'issue-harb-15-4',
    profile: 'guest',
    ask_text: 'Does the manual say how late an alarm may be?',
    thread_id: session(23),
  }),
  wake('scout', 'jonas', {
    pull_id: 'orvane-pull-gauge-42',
    pull_comment_id: 'pull-comment-2',
    thread_id: session(19),
  }),
];

export function sampleAgents(company: CompanySeed): { agents: HubAgent[]; wakes: HubWake[] } {
  // The sessions, channels and issues named above belong to this one company.
  if (company.id !== TIDEWATER) return { agents: [], wakes: [] };
  // Each call makes new agent and wake objects, the first wake being "wake-1". Objects inside a
  // sketch, such as `spend`, are the same ones in each call, so replace them rather than change
  // them in place.
  return {
    agents: sketches.map((sketch) => agentOf(company, sketch)),
    wakes: wakes.map((one, at) => ({ id: `wake-${at + 1}`, ...one })),
  };
}
