// Pull requests on GitHub. Here the hub changes them itself, as there is no GitHub behind it.
import type { CompanyPull, PullAbilities, PullAction, PullActionBody, PullReviews } from '@/data/pulls/github/records';

import { tellOutcome } from '../agent/scenes';
import type { MemberCalls, MemberVisit, Visitor } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import type { HubGitHubPull, HubPullAction } from '../sample/github-pulls';
import { githubLogin } from '../sample/github-pulls';
import { repositoryOf } from './repositories';
import { threadIn } from './sessions';

const pullOf = ({ company }: Visitor, id: string) =>
  find(company.githubPulls, ({ pull_request }) => pull_request.id === id, 'pull request');

// What follows from a pull request

function checksOf({ check_runs }: HubGitHubPull) {
  // Runs that have not completed are pending, whatever their conclusion says. Of five runs with
  // one queued, one failed and three successful or skipped, the result is 1 pending, 1 failed and
  // 3 passed.
  const done = check_runs.filter(({ status }) => status === 'completed');
  const failing = done.filter(({ conclusion }) => !['success', 'neutral', 'skipped'].includes(conclusion));
  return {
    failed: failing.length,
    pending: check_runs.length - done.length,
    passed: done.length - failing.length,
    failing: failing.map(({ name }) => name),
  };
}

/** The last verdict of each reviewer counts. */
function reviewsOf({ timeline }: HubGitHubPull): PullReviews {
  // A later entry for the same login replaces the earlier one, so this needs the timeline in the
  // order of time. Somebody who asked for changes and then approved counts as an approval alone. A
  // review that merely comments leaves the earlier verdict standing.
  const verdicts = new Map(
    timeline
      .filter(({ kind, state }) => kind === 'review' && state !== 'commented')
      .map(({ author_login, state }) => [author_login, state]),
  );
  const who = (verdict: string) => [...verdicts].filter(([, state]) => state === verdict).map(([login]) => login);
  return { changes_requested: who('changes_requested'), approvals: who('approved').length };
}

/** Why it cannot be merged yet; empty when it can. */
function mergeBlock(pull: HubGitHubPull): string {
  // The first reason found is the one shown. Pending checks do not block a merge, though they keep
  // the pull request from being called ready.
  if (pull.conflicting) return 'It conflicts with its base.';
  if (checksOf(pull).failed > 0) return 'A check has failed.';
  return reviewsOf(pull).changes_requested.length > 0 ? 'Somebody asked for changes.' : '';
}

function shownPull(visit: Visitor, pull: HubGitHubPull): CompanyPull {
  const { pull_request, repository_id, session_ids, reviewer_ids, conflicting, head_sha } = pull;
  const repository = repositoryOf(visit, repository_id);
  const checks = checksOf(pull);
  const reviews = reviewsOf(pull);
  // A draft is open on GitHub, but here it neither waits for a review nor counts as ready.
  const open = pull_request.state === 'open' && !pull_request.draft;
  return {
    pull_request,
    repository_id,
    repository_name: repository.name,
    full_name: repository.github?.full_name ?? repository.name,
    sessions: session_ids.map((id) => ({ id, title: threadIn(visit.company, id).title })),
    needs_my_review: open && reviewer_ids.includes(visit.userId),
    mine: pull_request.author_id === visit.userId,
    ready: open && mergeBlock(pull) === '' && checks.pending === 0 && reviews.approvals > 0,
    checks,
    reviews,
    mergeable_state: conflicting ? 'dirty' : 'clean',
    head_sha,
  };
}

const memberOf = ({ company, userId }: Visitor) => byId(company.members, userId, 'member');

const READERS = ['viewer', 'guest', 'billing'];

function abilitiesOf(visit: Visitor, pull: HubGitHubPull): PullAbilities {
  const { name, role } = memberOf(visit);
  const { number, title, head_ref, author_id } = pull.pull_request;
  const why = READERS.includes(role) ? 'With your role you can only read pull requests.' : '';
  // The role comes first: somebody who may only read gets that reason, even when the pull request
  // has a conflict as well.
  const why_merge = why || mergeBlock(pull);
  // Any entry here makes access not ready, and refusal then turns down whatever is asked, comments
  // included.
  const installation_lacks = pull.repository_id === 'relay' ? ['pull_requests', 'contents'] : [];
  return {
    may_act: why === '',
    why,
    may_merge: why_merge === '',
    why_merge,
    mine: author_id === visit.userId,
    methods: pull.repository_id === 'manuals' ? ['merge', 'squash', 'rebase'] : ['squash', 'merge'],
    merge_title: `Merge pull request #${number} from tidewater-instruments/${head_ref}`,
    merge_message: title,
    squash_title: `${title} (#${number})`,
    squash_message: '',
    delete_branch: true,
    can_delete_branch: !head_ref.startsWith('patch-'),
    trailer: `Merged-by: ${name} (through Orvane)`,
    access: { ready: installation_lacks.length === 0, app_lacks: [], installation_lacks },
  };
}

// Actions

/** Why GitHub refuses; empty when it does not. */
function refusal(visit: Visitor, pull: HubGitHubPull, body: PullActionBody): string {
  // The order decides which reason a person sees: their role, then the access of the installation,
  // then the commit they looked at, then the state of the pull request. The commit is compared
  // only when the request names one.
  const { may_act, why, may_merge, why_merge, access } = abilitiesOf(visit, pull);
  if (!may_act) return why;
  if (!access?.ready) return 'Resource not accessible by integration';
  if ('sha' in body && body.sha && body.sha !== pull.head_sha) return 'There is a newer commit. Look at it first.';
  if (body.action === 'merge' && !may_merge) return why_merge;
  // A merged pull request still takes comments, but nothing else.
  if (pull.pull_request.merged && body.action !== 'comment') return 'It is merged.';
  return '';
}

const VERDICTS = { comment: 'commented', approve: 'approved', request_changes: 'changes_requested' };

function remark({ hub, ...visit }: MemberVisit, pull: HubGitHubPull, state: string, body = '') {
  // The timeline knows people by login, and reviewsOf groups by it, so the same member must get
  // the same login each time. An empty state marks a plain comment, which never counts as a
  // verdict.
  const author_login = githubLogin(memberOf(visit).name);
  const kind = state ? 'review' : 'comment';
  pull.timeline.push({ kind, author_login, created_at: hub.now().toISOString(), body, state, path: '' });
}

function act(visit: MemberVisit, pull: HubGitHubPull, body: PullActionBody) {
  const { pull_request } = pull;
  switch (body.action) {
    case 'ready':
      pull_request.draft = false;
      break;
    case 'close':
      pull_request.state = 'closed';
      break;
    case 'reopen':
      pull_request.state = 'open';
      break;
    case 'merge':
      // A merged pull request is closed as well, so it leaves the list of open ones.
      pull_request.state = 'closed';
      pull_request.merged = true;
      break;
    case 'update_branch':
      // A new head makes requests that name the old commit fail the check in refusal. The checks
      // start over as queued, so earlier failures no longer block, and ready stays off until they
      // complete.
      pull.head_sha = crypto.randomUUID().replaceAll('-', '');
      pull.check_runs = pull.check_runs.map(({ name }) => ({ name, status: 'queued', conclusion: '' }));
      break;
    case 'comment':
      remark(visit, pull, '', body.body);
      break;
    case 'review':
      // Any review settles the request, even one that just comments, so needs_my_review turns off
      // for this person.
      pull.reviewer_ids = pull.reviewer_ids.filter((id) => id !== visit.userId);
      remark(visit, pull, VERDICTS[body.event], body.body);
  }
  pull_request.updated_at = visit.hub.now().toISOString();
}

/**
 * Expects an action that is already in the pull request's list, and writes the outcome into it. A
 * refusal leaves the pull request itself as it was, but the repository is still announced, since
 * the list of actions shows the error.
 */
function carryOut(visit: MemberVisit, pull: HubGitHubPull, action: HubPullAction, body: PullActionBody) {
  action.error = refusal(visit, pull, body);
  action.status = action.error ? 'error' : 'ok';
  if (!action.error) act(visit, pull, body);
  tell(visit, pull);
}

const tell = ({ hub, company }: MemberVisit, { repository_id }: HubGitHubPull) =>
  hub.announce(company, { type: 'repository.updated', data: { id: repository_id } });

/**
 * The request that waits for an answer stays in the hub.
 */
const shownAction = ({ asks: _, ...action }: HubPullAction): PullAction => action;

export const githubPullCalls: MemberCalls = {
  'GET /pull-requests': (visit) => {
    const state = visit.query.get('state');
    const pulls = visit.company.githubPulls.filter(
      ({ pull_request }) => state === 'all' || pull_request.state === state,
    );
    return { pull_requests: pulls.map((pull) => shownPull(visit, pull)) };
  },

  'GET /pull-requests/{id}': (visit) => {
    const pull = pullOf(visit, visit.path.id);
    const { body, check_runs, timeline } = pull;
    return { item: shownPull(visit, pull), body, check_runs, timeline };
  },

  'GET /pull-requests/{id}/files': (visit) => ({ files: pullOf(visit, visit.path.id).files }),
  'GET /pull-requests/{id}/abilities': (visit) => abilitiesOf(visit, pullOf(visit, visit.path.id)),
  'GET /pull-requests/{id}/actions': (visit) => ({ actions: pullOf(visit, visit.path.id).actions.map(shownAction) }),

  'POST /pull-requests/{id}/actions': (visit) => {
    const { body, hub, path } = visit;
    requireTexts(body, 'action');
    const pull = pullOf(visit, path.id);
    const action: HubPullAction = {
      id: crypto.randomUUID(),
      action: body.action,
      status: 'running',
      details: { event: 'event' in body ? body.event : undefined, method: 'method' in body ? body.method : undefined },
      via: 'person',
      user_name: memberOf(visit).name,
      created_at: hub.now().toISOString(),
      error: '',
    };
    // Recorded before it is tried, so a refused action stays in the list with its error, although
    // the caller gets a 422 for it.
    pull.actions.push(action);
    carryOut(visit, pull, action, body);
    if (action.error) throw new HubError(422, 'refused', action.error);
    return shownAction(action);
  },

  'POST /pull-request-actions/{id}/answer': (visit) => {
    const { id } = visit.path;
    const pull = find(visit.company.githubPulls, ({ actions }) => actions.some((one) => one.id === id), 'request');
    const action = byId(pull.actions, id, 'request');
    // The stored request doubles as the sign that an answer is due; once it is cleared, a second
    // answer is refused.
    if (!action.asks) throw new HubError(409, 'answered', 'This has been answered already.');
    // The action runs as the person who answers: their role is checked, and a review goes out
    // under their name. A refusal does not throw here but comes back as the action's error.
    if (visit.body.allow) carryOut(visit, pull, action, action.asks);
    else action.status = 'declined';
    // Cleared after the action has run, as the request is what carryOut works from, and before
    // tellOutcome passes on the result.
    action.asks = undefined;
    tellOutcome(visit, action);
    return shownAction(action);
  },

  'GET /threads/{id}/pull-requests': (visit) => {
    const { id } = threadIn(visit.company, visit.path.id);
    const pulls = visit.company.githubPulls.filter(({ session_ids }) => session_ids.includes(id));
    return { pull_requests: pulls.map((pull) => shownPull(visit, pull)) };
  },
};
