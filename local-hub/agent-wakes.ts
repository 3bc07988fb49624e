// What the company's agents do when somebody asks them: to whom they answer, where they run, and what they begin.
import type { ThreadMessageBody } from '@/core/hub/threads/records';
import type { Thread } from '@/core/session/thread';

import { takeMessage } from './areas/sessions';
import type { MemberVisit } from './calls';
import type { Company } from './company';
import type { HubAgent, HubWake } from './sample/agents';
import { plainThread } from './sample/sessions';

export function answersTo({ projects }: Company, agent: HubAgent, userId: string): boolean {
  if (agent.answers_to === 'company') return true;
  if (agent.answers_to === 'people') return agent.answer_user_ids.includes(userId);
  return projects.some(({ id, memberIds }) => agent.answer_project_ids.includes(id) && memberIds.includes(userId));
}

/** The company's own computers that have the agent's provider. */
export const devicesFor = ({ machines }: Company, { provider, machine_id }: HubAgent) =>
  machines.filter(
    ({ id, company_owned, agents }) =>
      company_owned &&
      (machine_id ?? id) === id &&
      agents.some((agent) => agent.provider === provider && agent.installed && agent.signed_in),
  );

/** Undefined while no computer can run the agent. */
export function startAgentSession(
  visit: MemberVisit,
  agent: HubAgent,
  message: ThreadMessageBody,
  fields: Partial<Thread> = {},
): Thread | undefined {
  const { company, hub } = visit;
  const machine = devicesFor(company, agent).find(({ online }) => online);
  if (!machine) return undefined;
  const { provider, account, model, effort, mode } = agent;
  const thread = plainThread(`t-${crypto.randomUUID()}`, {
    created_at: hub.now().toISOString(),
    machine_id: machine.id,
    provider,
    account,
    model,
    effort,
    mode,
    worktree: false,
    work_dir: `/srv/agents/${agent.id}`,
    ...fields,
  });
  company.threads.push(thread);
  return takeMessage(visit, thread, message);
}

type Asked = Pick<HubWake, 'channel_id' | 'message_id' | 'issue_id' | 'comment_id'> & { ask_text: string };

/** Wakes those of the members that are agents, and tells everyone. */
export function wakeAgents(visit: MemberVisit, members: string[], asked: Asked) {
  const { company, userId } = visit;
  for (const agent of company.agents.filter(({ id }) => members.includes(id) && id !== userId)) {
    const spent = agent.budget_usd > 0 && agent.spend.usd >= agent.budget_usd;
    const refusal = agent.paused
      ? `${agent.name} is paused.`
      : spent
        ? `${agent.name} has spent its budget of this month.`
        : undefined;
    const thread = refusal === undefined ? startAgentSession(visit, agent, { text: asked.ask_text }) : undefined;
    const wake: HubWake = {
      ...asked,
      id: `wake-${crypto.randomUUID()}`,
      agent_id: agent.id,
      asker_id: userId,
      status: thread ? 'started' : 'refused',
      profile: answersTo(company, agent, userId) ? 'own' : 'guest',
      upgraded: false,
      detail: refusal ?? '',
      thread_id: thread?.id,
    };
    company.wakes.push(wake);
    tellWake(visit, wake);
  }
}

export const tellWake = ({ hub, company }: MemberVisit, { id, channel_id, issue_id }: HubWake) =>
  hub.announce(company, { type: 'agent.wake', data: { id, channel_id, issue_id } });
