// The ways that many screens take. Each opens a screen above the one that is there, so that Back returns to it.
import { pushOnce } from '@/ui/components/keys/push-once';

interface IssueIdea {
  project?: string;
  text?: string;
  /** Where the text comes from. */
  source?: string;
}

/** A parameter that is undefined would reach the screen as the text "undefined". */
export const given = <Params extends object>(params: Params) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value)) as Params;

export const go = {
  /** Any route. */
  to: pushOnce,
  project: (id: string) => pushOnce({ pathname: '/project/[id]', params: { id } }),
  issue: (projectId: string, issueId: string) =>
    pushOnce({ pathname: '/issue/[projectId]/[issueId]', params: { projectId, issueId } }),
  newIssue: (project?: string, milestone?: string) =>
    pushOnce({ pathname: '/issue/new', params: given({ project, milestone }) }),
  newIssueWithAI: (idea: IssueIdea = {}) => pushOnce({ pathname: '/issue/assist', params: given({ ...idea }) }),
  milestone: (projectId: string, id: string) =>
    pushOnce({ pathname: '/milestone/[projectId]/[id]', params: { projectId, id } }),
  /** A pull request of the hub's own, unless the kind is "github". */
  pull: (id: string, kind?: string) => pushOnce({ pathname: '/pull/[id]', params: { id, ...given({ kind }) } }),
  design: (id: string) => pushOnce({ pathname: '/design/[id]', params: { id } }),
  session: (id: string) => pushOnce({ pathname: '/session/[id]', params: { id } }),
  startSession: (project?: string, issue?: string) =>
    pushOnce({ pathname: '/new-session', params: given({ project, issue }) }),
};
