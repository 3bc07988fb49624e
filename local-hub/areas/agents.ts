/*
 * Answers the calls about a company's agents: their state, work, heartbeat and wakes. Records pass
 * through `shown` or `shownWake`, which leave out inner fields and add what depends on the moment
 * or on the person who asks. Changes are written into the company's own records, so the next call
 * sees them. New sessions come from `startAgentSession`, which can also give none.
 */
import { isBusy } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import type { AgentWake } from '@/data/agent-wakes/records';
import type { CustomAgent } from '@/data/agents/records';
import { momentAt, wallTime } from '@/data/calendar/wall-time';
import { DAY_MS, MINUTE_MS } from '@/lib/durations';

import { answersTo, devicesFor, startAgentSession, tellWake } from '../agent-wakes';
import type { MemberCalls, MemberVisit } from '../calls';
import type { Company } from '../company';
import { byId, HubError } from '../hub-error';
import type { HubAgent, HubWake } from '../sample/agents';
import { ALL_SKILLS } from '../sample/skills';
import { openChannel } from './channels';
import { openIssue } from './issues';
import { isAdmin, requireAdmin } from './people';

const agentIn = ({ agents }: Company, id: string) => byId(agents, id, 'agent');

/** The sessions in which the agent worked: those of its wakes, and the chats of the projects whose Chief it is. */
function sessionsOf({ threads, wakes, chiefs }: Company, { id, runs }: HubAgent): Thread[] {
  const woken = wakes.filter(({ agent_id }) => agent_id === id);
  // A run that was missed has no `thread_id`. The undefined it adds matches no session.
  const known = new Set([...runs, ...woken].map(({ thread_id }) => thread_id));
  const led = chiefs.filter(({ agent_id }) => agent_id === id).map(({ project_id }) => project_id);
  return threads.filter(
    (thread) => known.has(thread.id) || (thread.chief_chat && led.includes(thread.project_id ?? '')),
  );
}

function nextBeat({ heartbeat, paused }: HubAgent, now: Date): string | undefined {
  if (!heartbeat?.enabled || paused) return undefined;
  const { kind, interval_minutes, at_minute, weekdays, time_zone } = heartbeat;
  if (kind === 'interval') {
    // Beats lie on multiples of the interval since the epoch, not since the last run: with 30
    // minutes, 10:07 UTC gives 10:30. The interval must be above 0, or the date is invalid and
    // `toISOString` throws.
    const wait = interval_minutes * MINUTE_MS;
    return new Date(Math.ceil(now.getTime() / wait) * wait).toISOString();
  }
  // Wall time is counted as if it were UTC. Rounding down therefore gives the local midnight, and
  // `getUTCDay` below the local weekday.
  const today = Math.floor(wallTime(now.getTime(), time_zone) / DAY_MS) * DAY_MS;
  // Eight days, not seven: if today is the only chosen weekday and its time has passed, the next
  // beat is a week from now.
  const days = Array.from({ length: 8 }, (_, count) => today + count * DAY_MS);
  // Bit 0 of `weekdays` is Sunday, so 62 means Monday to Friday. With `at_minute` 540, a Friday at
  // 18:00 finds Friday 9:00 past, skips the weekend and gives Monday 9:00. Each day is turned into
  // a moment by itself, as the zone's offset can change between them. With no bit set there is no
  // next beat.
  const next = days
    .filter((day) => weekdays & (1 << new Date(day).getUTCDay()))
    .map((day) => momentAt(day + at_minute * MINUTE_MS, time_zone))
    .find((moment) => moment > now.getTime());
  return next === undefined ? undefined : new Date(next).toISOString();
}

function shown(visit: MemberVisit, agent: HubAgent): CustomAgent {
  const { company, userId, hub } = visit;
  // Takes out what the answer must not carry as it is: runs and memories have calls of their own,
  // and the heartbeat shrinks to `heartbeat_on` and `next_beat_at`.
  const { heartbeat, runs: _, memories: __, skills, ...record } = agent;
  const { paused, budget_usd, spend } = record;
  const working = sessionsOf(company, agent).filter(({ state }) => isBusy(state)).length;
  // A budget of 0 means no limit. Spending exactly the budget already counts as over it.
  const spent = budget_usd > 0 && spend.usd >= budget_usd;
  // The first that holds decides the status: a paused agent shows as paused even while sessions of
  // it still run, and `working` counts those all the same.
  return {
    ...record,
    skills: ALL_SKILLS.filter(({ name }) => skills.includes(name)).map((skill) => ({
      ...skill,
      source: 'HARB',
      files: {},
    })),
    status: paused ? 'paused' : spent ? 'over_budget' : working > 0 ? 'working' : 'idle',
    working,
    active: true,
    heartbeat_on: heartbeat?.enabled ?? false,
    next_beat_at: nextBeat(agent, hub.now()),
    can_answer: answersTo(company, agent, userId),
    can_edit: isAdmin(visit),
  };
}

function shownWake({ company, userId }: MemberVisit, wake: HubWake): AgentWake {
  const { asker_id, channel_id: _, issue_id: __, pull_id: ___, ...record } = wake;
  const agent = agentIn(company, wake.agent_id);
  const answers = answersTo(company, agent, userId);
  // Opening is allowed to more people than upgrading: whoever asked may open the session, but only
  // those the agent answers to may upgrade, and only a guest wake that was not upgraded before.
  return {
    ...record,
    agent_name: agent.name,
    asker_name: company.members.find(({ id }) => id === asker_id)?.name,
    can_upgrade: answers && wake.profile === 'guest' && !wake.upgraded,
    can_open: answers || asker_id === userId,
  };
}

const wakesAt = (visit: MemberVisit, place: 'channel_id' | 'issue_id' | 'pull_id', id: string) => ({
  wakes: visit.company.wakes.filter((wake) => wake[place] === id).map((wake) => shownWake(visit, wake)),
});

export const agentCalls: MemberCalls = {
  'GET /custom-agents': (visit) => ({ agents: visit.company.agents.map((agent) => shown(visit, agent)) }),

  'GET /custom-agents/{id}': (visit) => shown(visit, agentIn(visit.company, visit.path.id)),

  'GET /custom-agents/{id}/devices': ({ company, path }) => ({
    devices: devicesFor(company, agentIn(company, path.id)).map(({ id, name, online }) => ({
      id,
      name,
      owner_name: company.name,
      online,
    })),
  }),

  'GET /custom-agents/{id}/work': ({ company, path }) => {
    const agent = agentIn(company, path.id);
    const keyOf = (project?: string) => company.projects.find(({ id }) => id === project)?.key ?? '';
    return {
      issues: company.issues
        .filter(({ assignee_id, state }) => assignee_id === agent.id && state !== 'done' && state !== 'cancelled')
        .map(({ id, title, ref, state, priority, project_id }) => ({
          id,
          title,
          ref,
          state,
          priority,
          project_key: keyOf(project_id),
        })),
      sessions: sessionsOf(company, agent).map(({ id, title, project_id, updated_at, last_seq, state }) => ({
        id,
        title,
        chat: company.wakes.some(({ thread_id, channel_id }) => thread_id === id && channel_id !== undefined),
        project_key: keyOf(project_id),
        heartbeat: agent.runs.some(({ thread_id, source }) => thread_id === id && source === 'schedule'),
        updated_at,
        cost_usd: last_seq * 0.013,
        state,
      })),
    };
  },

  'GET /custom-agents/{id}/heartbeat': ({ company, path, hub }) => {
    const agent = agentIn(company, path.id);
    const { heartbeat, runs } = agent;
    // Without a heartbeat the field stays empty, and the runs are still listed, such as those
    // started by hand.
    return { heartbeat: heartbeat && { ...heartbeat, next_run_at: nextBeat(agent, hub.now()) }, runs };
  },

  'GET /custom-agents/{id}/memories': ({ company, path }) => ({ memories: agentIn(company, path.id).memories }),

  'PUT /custom-agents/{id}/pause': (visit) => {
    requireAdmin(visit);
    const agent = agentIn(visit.company, visit.path.id);
    // The text is both the reason and the switch: an empty one means not paused, as `nextBeat` and
    // `shown` test it for truth.
    agent.paused = visit.body.paused ? `${visit.person.name} paused it.` : '';
    return shown(visit, agent);
  },

  'POST /custom-agents/{id}/heartbeat/run': (visit) => {
    requireAdmin(visit);
    const agent = agentIn(visit.company, visit.path.id);
    if (agent.paused) throw new HubError(409, 'paused', `${agent.name} is paused.`);
    // Without a session the run is still recorded, as missed, so the attempt shows in the list,
    // newest first.
    const thread = startAgentSession(visit, agent, { text: 'See what is new, and what waits for you.' });
    const run = {
      id: `beat-${crypto.randomUUID()}`,
      status: thread ? 'started' : 'missed',
      source: 'manual',
      created_at: visit.hub.now().toISOString(),
      thread_id: thread?.id,
    };
    agent.runs.unshift(run);
    return run;
  },

  'GET /channels/{id}/agent-wakes': (visit) => wakesAt(visit, 'channel_id', openChannel(visit, visit.path.id).id),
  'GET /issues/{id}/agent-wakes': (visit) => wakesAt(visit, 'issue_id', openIssue(visit, visit.path.id).id),
  'GET /orvane-pulls/{id}/agent-wakes': (visit) => wakesAt(visit, 'pull_id', visit.path.id),

  'POST /agent-wakes/{id}/upgrade': (visit) => {
    const { company, path, body, userId } = visit;
    const wake = byId(company.wakes, path.id, 'wake');
    const agent = agentIn(company, wake.agent_id);
    if (!answersTo(company, agent, userId)) {
      throw new HubError(403, 'not_allowed', `${agent.name} does not answer to you.`);
    }
    // `||` also replaces an empty text, which `??` would let through.
    const text = body.ask_text || 'Do what you were asked.';
    // Changes the stored wake and points it to the new session. `tellWake` has to follow, so that
    // it tells of the upgraded wake.
    Object.assign(wake, { upgraded: true, thread_id: startAgentSession(visit, agent, { text })?.id });
    tellWake(visit, wake);
  },
};
