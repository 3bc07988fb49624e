// The ways that many screens take. Each opens a screen above the one that is there, so that Back returns to it.
import { router } from 'expo-router';

interface IssueIdea {
  project?: string;
  text?: string;
  /** Where the text comes from. */
  source?: string;
}

/** A parameter that is undefined would reach the screen as the text "undefined". */
const given = <Params extends object>(params: Params) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value)) as Params;

export const go = {
  project: (id: string) => router.push({ pathname: '/project/[id]', params: { id } }),
  issue: (projectId: string, issueId: string) =>
    router.push({ pathname: '/issue/[projectId]/[issueId]', params: { projectId, issueId } }),
  newIssue: (project?: string, milestone?: string) =>
    router.push({ pathname: '/issue/new', params: given({ project, milestone }) }),
  newIssueWithAI: (idea: IssueIdea = {}) => router.push({ pathname: '/issue/assist', params: given({ ...idea }) }),
  milestone: (projectId: string, id: string) =>
    router.push({ pathname: '/milestone/[projectId]/[id]', params: { projectId, id } }),
  /** Without the kind "github" it is one that the hub keeps itself. */
  pull: (id: string, kind?: string) => router.push({ pathname: '/pull/[id]', params: { id, ...given({ kind }) } }),
  designs: (projectId: string) => router.push({ pathname: '/project/[id]/designs', params: { id: projectId } }),
  design: (id: string) => router.push({ pathname: '/design/[id]', params: { id } }),
  session: (id: string) => router.push({ pathname: '/session/[id]', params: { id } }),
  startSession: (project?: string, issue?: string) =>
    router.push({ pathname: '/new-session', params: given({ project, issue }) }),
};
