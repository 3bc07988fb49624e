/*
 * Keeps the pull requests of Orvane projects: lists them, shows their changes and comments, opens,
 * closes and merges them. Every lookup of a pull request goes through the projects that the
 * visitor can open, so one of a closed project looks as if it did not exist. A pull request hangs
 * on the session it came from: without that session it has no changes to show and cannot be
 * merged. Answers pass through one function that adds whether the pull request is the visitor's.
 */
import type { OrvanePull } from '@/data/pulls/orvane/records';

import type { MemberCalls, Visitor } from '../calls';
import { byId, find, HubError, missing, requireTexts } from '../hub-error';
import type { HubOrvanePull } from '../sample/orvane-pulls';
import { canOpen } from './projects';
import { threadIn } from './sessions';
import { branchDiff, pushCopy } from './working-copies';

/**
 * Access follows the project, not the author: someone who can no longer open the project loses
 * sight of their own pull requests too.
 */
export const openPulls = ({ company, userId }: Visitor): HubOrvanePull[] =>
  company.orvanePulls.filter(({ project_id }) =>
    company.projects.some((project) => project.id === project_id && canOpen(project, userId)),
  );

const pullOf = (visit: Visitor, id: string) => byId(openPulls(visit), id, 'pull request');

/**
 * “mine” depends on who asks, so it is worked out for each answer and not stored with the pull
 * request.
 */
const shown = ({ userId }: Visitor, pull: HubOrvanePull): OrvanePull => ({ ...pull, mine: pull.author_id === userId });

/**
 * A made-up commit id: a UUID without its four dashes, which leaves 32 hexadecimal digits.
 */
function newCommit() {
  return crypto.randomUUID().replaceAll('-', '');
}

export const orvanePullCalls: MemberCalls = {
  'GET /orvane-pulls': (visit) => {
    const state = visit.query.get('state');
    const project = visit.query.get('project_id');
    // “all” lifts the filter by state, and a missing project_id lifts the one by project.
    const pulls = openPulls(visit).filter(
      (pull) => (state === 'all' || pull.state === state) && (project === null || pull.project_id === project),
    );
    return { pulls: pulls.map((pull) => shown(visit, pull)) };
  },

  'GET /orvane-pulls/{id}': (visit) => shown(visit, pullOf(visit, visit.path.id)),

  'GET /orvane-pulls/{id}/changes': (visit) => {
    const { thread_id, repo } = pullOf(visit, visit.path.id);
    // The changes are read from the session's working copy, so they are gone when the session is,
    // and out of reach while its computer is offline.
    if (!thread_id) throw missing('session any more');
    if (threadIn(visit.company, thread_id).state === 'offline') {
      throw new HubError(503, 'offline', 'The computer of its author is offline.');
    }
    return branchDiff(visit.company, thread_id, repo);
  },

  'GET /orvane-pulls/{id}/comments': (visit) => ({
    comments: visit.company.pullComments[pullOf(visit, visit.path.id).id] ?? [],
  }),

  'PATCH /orvane-pulls/{id}': (visit) => {
    const pull = pullOf(visit, visit.path.id);
    // Merged is final: no later change of state gets past this.
    if (pull.state === 'merged') throw new HubError(409, 'merged', 'It is merged.');
    Object.assign(pull, { state: visit.body.state, updated_at: visit.hub.now().toISOString() });
    return shown(visit, pull);
  },

  'POST /orvane-pulls/{id}/merge': (visit) => {
    const pull = pullOf(visit, visit.path.id);
    // The checks go from who to what: the author first, then the state, then the session. A
    // stranger gets 403 even for a pull request that is merged already.
    if (pull.author_id !== visit.userId) throw new HubError(403, 'not_allowed', 'Only its author merges it.');
    if (pull.state !== 'open') throw new HubError(409, 'not_open', `It is ${pull.state}.`);
    if (!pull.thread_id) throw new HubError(409, 'no_session', 'Its session is gone.');
    Object.assign(pull, { state: 'merged', merged_sha: newCommit(), updated_at: visit.hub.now().toISOString() });
    return shown(visit, pull);
  },

  'GET /threads/{id}/orvane-pulls': (visit) => {
    const pulls = openPulls(visit).filter(({ thread_id }) => thread_id === visit.path.id);
    return { pulls: pulls.map((pull) => shown(visit, pull)) };
  },

  'POST /threads/{id}/orvane-pulls': (visit) => {
    const { company, body, hub, userId } = visit;
    requireTexts(body, 'title');
    const { id, project_id, repos } = threadIn(company, visit.path.id);
    // Without a repo in the body the condition holds for the first repository of the session,
    // which is then taken.
    const repo = find(repos, ({ name }) => !body.repo || name === body.repo, 'repository');
    if (!project_id) throw new HubError(409, 'no_project', 'Only a session of a project can open pull requests.');
    const ofProject = company.orvanePulls.filter((pull) => pull.project_id === project_id);
    // One branch has at most one open pull request in a project; closed and merged ones do not
    // stand in the way.
    if (ofProject.some(({ state, head }) => state === 'open' && head === repo.branch)) {
      throw new HubError(409, 'exists', 'There is an open pull request for this branch.');
    }
    // The push comes after all checks, so a refused request pushes nothing, and before the record,
    // so a push that throws leaves no pull request behind.
    pushCopy(visit, id, repo.name);
    // Numbers count per project, across all states: after 3 and 7 comes 8, and the 0 makes the
    // first one 1. The repository is named only when the session has several; an empty repo means
    // that there was no choice.
    const pull: HubOrvanePull = {
      id: crypto.randomUUID(),
      number: Math.max(0, ...ofProject.map(({ number }) => number)) + 1,
      title: body.title,
      state: 'open',
      author_id: userId,
      updated_at: hub.now().toISOString(),
      repo: repos.length > 1 ? repo.name : '',
      head: repo.branch,
      base: body.base ?? repo.base,
      body: body.body ?? '',
      merged_sha: '',
      project_id,
      thread_id: id,
    };
    company.orvanePulls.push(pull);
    return shown(visit, pull);
  },
};
