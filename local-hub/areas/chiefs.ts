/*
 * Lets people talk to the agent that leads a project and see the work under it. Both sides of the
 * chat, and the view of the work, start at chiefOf, which joins the project, its chief, the agent
 * and the chat session. That session may not exist yet: the first message starts it, and later
 * ones go to the same session or wait in its log while its computer is offline.
 */
import { KIND } from '@/core/session/log/log-event';
import { isBusy } from '@/core/session/session-state';
import type { ChiefChatRecord, ChiefLane } from '@/data/chief/records';

import { answersTo, startAgentSession } from '../agent-wakes';
import type { MemberCalls, MemberVisit } from '../calls';
import { byId, HubError, missing } from '../hub-error';
import { log } from '../session-log';
import { beat } from '../turns';
import { openProject } from './projects';
import { reachable, requireMessage, takeMessage, threadIn } from './sessions';

/**
 * Opens the project first, so its rights apply before anything is said about a chief. The thread
 * is undefined until somebody has written, and callers must allow for that.
 */
function chiefOf(visit: MemberVisit, project_id: string) {
  const { company } = visit;
  const project = openProject(visit, project_id);
  const chief = company.chiefs.find((one) => one.project_id === project_id);
  if (!chief) throw new HubError(404, 'not_found', `Nobody is the Chief of ${project.name}.`);
  const agent = byId(company.agents, chief.agent_id, 'agent');
  const thread = company.threads.find((one) => one.chief_chat && one.project_id === project_id);
  return { chief, project, agent, thread };
}

function lane({ company }: MemberVisit, id: string): ChiefLane {
  const { title, state, branch, machine_id, updated_at } = threadIn(company, id);
  // The last text in the log gives the line to show. Trimming comes before splitting, so a closing
  // line break does not leave an empty line: "Done.\n**Tests** pass\n" shows as "Tests pass".
  const said = company.logs.get(id).findLast(({ kind }) => kind === KIND.text)?.data.text;
  return {
    thread_id: id,
    title,
    state,
    device_name: company.machines.find((machine) => machine.id === machine_id)?.name ?? '',
    branch,
    last_line: typeof said === 'string' ? (said.trim().split('\n').at(-1) ?? '').replace(/\*\*|`/g, '') : '',
    can_nudge: true,
    can_stop: true,
    updated_at,
  };
}

export const chiefCalls: MemberCalls = {
  'GET /projects/{id}/chief/chat': (visit): ChiefChatRecord => {
    const { company, userId, path } = visit;
    const { chief, project, agent, thread } = chiefOf(visit, path.id);
    const machine = company.machines.find(({ id }) => id === thread?.machine_id);
    const running = thread !== undefined && isBusy(thread.state);
    return {
      chief: {
        project_id: project.id,
        project_key: project.key,
        project_name: project.name,
        agent_id: agent.id,
        agent_name: agent.name,
        agent_title: agent.title,
        agent_avatar: agent.avatar,
        agent_color: agent.color,
        freedom: chief.freedom,
      },
      thread_id: thread?.id,
      can_write: answersTo(company, agent, userId),
      state: running ? 'running' : thread?.state === 'offline' ? 'waiting_for_device' : 'idle',
      running_on: running && machine ? { name: machine.name } : undefined,
      last_turn_lost: chief.last_turn_lost,
    };
  },

  'POST /projects/{id}/chief/chat': (visit) => {
    const { company, userId, path, body } = visit;
    const { chief, project, agent, thread } = chiefOf(visit, path.id);
    if (!answersTo(company, agent, userId)) {
      throw new HubError(403, 'not_allowed', `${agent.name} does not answer to you.`);
    }
    requireMessage(body);
    chief.last_turn_lost = undefined;
    if (!thread) {
      const fields = { chief_chat: true, project_id: project.id, title: `Chat with ${agent.name}` };
      // The chief_chat flag is what chiefOf looks for next time. Without it each message would
      // start another session. No session comes back when no computer can run the agent.
      const started = startAgentSession(visit, agent, body, fields);
      if (!started) throw missing('computer that can run it');
      return { thread_id: started.id };
    }
    if (thread.state === 'offline') {
      // The message waits in the log until the computer is back.
      log(visit, thread, beat(KIND.message, { text: body.text, sender_id: userId }));
    } else takeMessage(visit, thread, body);
    return { thread_id: thread.id };
  },

  'GET /projects/{id}/chief/work': (visit) => {
    const { chief, agent, project } = chiefOf(visit, visit.path.id);
    const { brief, decisions, lanes } = chief;
    return {
      brief,
      decisions,
      lanes: lanes.map((id) => lane(visit, id)),
      issues: visit.company.issues
        .filter(({ assignee_id, project_id }) => assignee_id === agent.id && project_id === project.id)
        .map(({ id, ref, title }) => ({ id, ref, title })),
    };
  },

  'POST /threads/{id}/nudge': (visit) => {
    takeMessage(visit, reachable(visit), { text: 'carry on' });
  },
};
