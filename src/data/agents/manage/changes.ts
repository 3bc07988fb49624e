/*
 * Hooks that send a change of an agent to the hub and then make the cached queries it affects
 * stale. Most go through one helper that covers agents and members, while a change to memories
 * touches only the memories of that agent. Giving an agent a skill takes two steps: the skill is
 * read from its project, then the whole agent is saved with it.
 */
import type { CallResult } from '@/core/hub/client/api';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { queryKeys } from '@/core/hub/query-keys';

import { useAgentChange } from '../changes';
import { customAgentKeys } from '../queries';
import type { CustomAgent } from '../records';
import { projectSkillQuery } from '../skills/manage/skills';
import { inputOf } from './agent-draft';
import type { AgentInput, HeartbeatInput } from './records';

/**
 * Members go stale as well, because agents are listed among them. `Call` is void unless given, so
 * retiring and restoring take no argument.
 */
const useManaged = <Answer, Call = void>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useManagedChange([customAgentKeys.all, queryKeys.members], send);

export const useCreateCustomAgent = () => useManaged((body: AgentInput) => api.POST('/custom-agents', { body }));

export const useUpdateCustomAgent = (id: string) =>
  useManaged((body: AgentInput) => api.PUT('/custom-agents/{id}', { ...pathOf(id), body }));

export const useRetireCustomAgent = (id: string) => useManaged(() => api.DELETE('/custom-agents/{id}', pathOf(id)));

export const useRestoreCustomAgent = (id: string) =>
  useManaged(() => api.POST('/custom-agents/{id}/restore', pathOf(id)));

/** `name` is what the person typed to say that they mean it. */
export const useFireCustomAgent = (id: string) =>
  useManaged((name: string) => api.POST('/custom-agents/{id}/fire', { ...pathOf(id), body: { name } }));

export const useSaveHeartbeat = (id: string) =>
  useManaged((body: HeartbeatInput) => api.PUT('/custom-agents/{id}/heartbeat', { ...pathOf(id), body }));

export const useAddAgentMemory = (id: string) =>
  useManagedChange([customAgentKeys.memories(id)], (body: object) =>
    api.POST('/custom-agents/{id}/memories', { ...pathOf(id), body }),
  );

/**
 * The agent is fixed when the hook is called and the memory with each call, so one hook serves a
 * whole list of memories.
 */
export const useForgetAgentMemory = (id: string) =>
  useManagedChange([customAgentKeys.memories(id)], (memory_id: string) =>
    api.DELETE('/custom-agents/{id}/memories/{memory_id}', { params: { path: { id, memory_id } } }),
  );

/** Gives the agent a copy of a project's skill, in place of one with the same name. */
export const useAddAgentSkill = (agent: CustomAgent) =>
  useAgentChange({
    async run({ projectId, projectKey, name }: Record<'projectId' | 'projectKey' | 'name', string>, client) {
      // Comes before the save, so a skill that can't be read leaves the agent unchanged.
      const { description, source, contents } = await client.fetchQuery(projectSkillQuery(projectId, name));
      // A skill that already names a source keeps it; otherwise the project's key tells where the
      // copy came from.
      const skill = { name, description, source: source || projectKey, files: contents };
      // Taking out the old one first keeps names unique. The copy goes to the end of the list,
      // also when it replaces one.
      const skills = [...agent.skills.filter((one) => one.name !== name), skill];
      // The PUT takes a whole agent, so the other fields come from the one the hook was given.
      // `skills` must follow the spread, or the old list would win.
      return unwrap(api.PUT('/custom-agents/{id}', { ...pathOf(agent.id), body: { ...inputOf(agent), skills } }));
    },
  });
