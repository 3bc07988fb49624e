// Skills are written, tried out and shared on the hub's web pages. No screen of the app does it yet. Nothing reads the
// bodies and answers that have no type here.
import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { threadKeys } from '@/core/hub/threads/queries';
import type { Thread } from '@/core/session/thread';

import { skillKeys } from '../queries';
import type { Skill } from '../records';

/** A skill with its files, which are passed on as they came. */
interface FullSkill extends Skill {
  /** Where it was taken from; may be empty. */
  source: string;
  contents: unknown;
}

/**
 * The answer that both POST calls for adding skills share. Their hooks take the list out of it.
 */
type Skills = { answer: { skills: Skill[] } };

/**
 * Declaration merging adds these calls to the hub's one table, beside those that the records files
 * declare. It is types only, and nothing of it runs.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /projects/{id}/skills': { body: object } & Skills;
    'GET /projects/{id}/skills/{name}': { answer: FullSkill };
    'PUT /projects/{id}/skills/{name}': { body: { files: unknown }; answer: FullSkill };
    'DELETE /projects/{id}/skills/{name}': { answer: void };
    'POST /projects/{id}/skills/helper': { body: object; answer: Thread };
    'POST /machines/{id}/skills': { query: { account?: string }; body: object } & Skills;
    'DELETE /machines/{id}/skills/{name}': { query: { account?: string }; answer: void };
    'GET /projects/{id}/skill-drafts': { answer: { drafts: object[] } };
    'GET /skill-drafts/{id}': { answer: unknown };
    'PUT /skill-drafts/{id}': { body: object };
    'DELETE /skill-drafts/{id}': { answer: void };
    'POST /skill-drafts/{id}/save': { body: { replace: boolean } };
    'POST /skill-drafts/{id}/trials': { body: object };
  }
}

/**
 * One draft and a project's drafts start with different words, "skill-draft" and "skill-drafts".
 * Neither key is a prefix of the other, so a change that touches both has to name both, as
 * `useSaveSkillDraft` does.
 */
export const draftKeys = {
  project: (project: string) => ['skill-drafts', project],
  one: (draft: string) => ['skill-draft', draft],
  skill: (project: string, name: string) => ['project-skill', project, name],
} as const;

/**
 * The path needs a name beside the id, so the params are written out here instead of coming from
 * `pathOf`.
 */
export const projectSkillQuery = (project: string, name: string) =>
  hubQuery(draftKeys.skill(project, name), () =>
    api.GET('/projects/{id}/skills/{name}', { params: { path: { id: project, name } } }),
  );

export const skillDraftsQuery = (project: string) =>
  hubListQuery(draftKeys.project(project), 'drafts', () => api.GET('/projects/{id}/skill-drafts', pathOf(project)));

export const skillDraftQuery = (draft: string) =>
  hubQuery(draftKeys.one(draft), () => api.GET('/skill-drafts/{id}', pathOf(draft)));

export const useAddProjectSkill = (project: string) =>
  useChange({
    // `run` unwraps the answer itself, so the caller gets the bare list of skills. The hooks with
    // `send` hand back the call as it is.
    run: async (body: object) => (await unwrap(api.POST('/projects/{id}/skills', { ...pathOf(project), body }))).skills,
    refresh: [skillKeys.project(project)],
  });

/**
 * The name comes with each call and not with the hook, so one hook serves every row of a list.
 */
export const useRemoveProjectSkill = (project: string) =>
  useManagedChange([skillKeys.project(project)], (name: string) =>
    api.DELETE('/projects/{id}/skills/{name}', { params: { path: { id: project, name } } }),
  );

/**
 * Project and name are fixed when the hook is made, because both the path and the cache key below
 * need them. Only the files come with the call.
 */
export const useUpdateProjectSkill = (project: string, name: string) =>
  useChange({
    send: (files: unknown) =>
      api.PUT('/projects/{id}/skills/{name}', { params: { path: { id: project, name } }, body: { files } }),
    // The answer is the full skill with its contents, so it goes straight into the entry that
    // `projectSkillQuery` reads. The project's list holds shorter records under another key and is
    // refreshed instead.
    onSuccess: (skill, _files, client) => client.setQueryData(draftKeys.skill(project, name), skill),
    refresh: [skillKeys.project(project)],
  });

/**
 * An empty account stands for the default login and is handed on as undefined, not as an empty
 * text: "" gives { account: undefined }, "work" gives { account: "work" }.
 */
const accountQuery = (account: string) => ({ account: account || undefined });

/**
 * The refreshed key leaves the account out. `machineSkillsQuery` puts the account behind that same
 * key, so as a prefix it covers the lists of all logins on the device, not just the one that got
 * the skill.
 */
export const useAddMachineSkill = (machine: string, account = '') =>
  useChange({
    async run(body: object) {
      const params = { path: { id: machine }, query: accountQuery(account) };
      return (await unwrap(api.POST('/machines/{id}/skills', { params, body }))).skills;
    },
    refresh: [skillKeys.machine(machine)],
  });

/**
 * Removes the skill from the one login that `account` names, but names the device's whole key for
 * the refresh, as adding does.
 */
export const useRemoveMachineSkill = (machine: string, account = '') =>
  useManagedChange([skillKeys.machine(machine)], (name: string) =>
    api.DELETE('/machines/{id}/skills/{name}', {
      params: { path: { id: machine, name }, query: accountQuery(account) },
    }),
  );

/** Starts a session that helps to write a skill. */
export const useStartSkillHelper = (project: string) =>
  useChange({
    send: (body: object) => api.POST('/projects/{id}/skills/helper', { ...pathOf(project), body }),
    arrival: 'No screen does it yet.',
    // Stores the new session under its own id, so that a screen opened on it can show it before
    // reading it again. The list of threads has another shape and is refreshed.
    onSuccess: (thread, _body, client) => client.setQueryData(threadKeys.thread(thread.id), thread),
    refresh: [threadKeys.threads],
  });

export const useUpdateSkillDraft = (draft: string) =>
  useChange({
    send: (body: object) => api.PUT('/skill-drafts/{id}', { ...pathOf(draft), body }),
    // The answer takes the place of the cached draft, under the key that `skillDraftQuery` reads.
    // It must therefore have the shape that the GET call gives.
    onSuccess: (answer, _body, client) => client.setQueryData(draftKeys.one(draft), answer),
  });

/** `replace` puts it in the place of the project's skill with the same name. */
export const useSaveSkillDraft = (draft: string, project: string) =>
  useManagedChange([draftKeys.one(draft), draftKeys.project(project), skillKeys.project(project)], (replace: boolean) =>
    api.POST('/skill-drafts/{id}/save', { ...pathOf(draft), body: { replace } }),
  );

/**
 * Only the list of drafts is refreshed. Refreshing the draft's own key too would ask the hub for
 * what has just been deleted.
 */
export const useDiscardSkillDraft = (draft: string, project: string) =>
  useManagedChange([draftKeys.project(project)], () => api.DELETE('/skill-drafts/{id}', pathOf(draft)));

/**
 * A trial refreshes the threads and leaves the entries of the draft as they are, so the draft can
 * be tried again with another body.
 */
export const useTrySkillDraft = (draft: string) =>
  useManagedChange([threadKeys.threads], (body: object) =>
    api.POST('/skill-drafts/{id}/trials', { ...pathOf(draft), body }),
  );
