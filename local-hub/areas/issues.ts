/*
 * Answers the calls about issues and their comments, milestones and labels from arrays held on the
 * company. A handler first reaches its record through the project it belongs to, then changes it
 * in place and announces the change with its id. Creating and patching an issue share one function
 * that checks the input before it writes. Listing, numbering and ranking issues share one query
 * function. Patching also notes what changed, and a new assignee or a mention in a comment is
 * passed on to wake agents.
 */
import type { IssueSort } from '@/data/issues/issue-search';
import type { Comment, IssueChange, IssuePriority, IssueRecord, Label, MilestoneRecord } from '@/data/issues/records';

import { wakeAgents } from '../agent-wakes';
import type { MemberCalls, MemberVisit, Visitor } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import { activityOf, noteChange } from '../issue-activity';
import type { HubComment, HubLabel, HubMilestone } from '../sample/issues';
import { openProject } from './projects';

/**
 * The place in this list is the sort weight: urgent counts 0 and comes first, none counts 4 and
 * comes last.
 */
const PRESSING: IssuePriority[] = ['urgent', 'high', 'medium', 'low', 'none'];

/**
 * The times are ISO strings in UTC, so comparing them as text also orders them by time. Putting b
 * before a gives the latest first, while priority and manual run upwards.
 */
const ORDERS: Record<IssueSort, (a: IssueRecord, b: IssueRecord) => number> = {
  newest: (a, b) => b.created_at.localeCompare(a.created_at),
  updated: (a, b) => b.updated_at.localeCompare(a.updated_at),
  priority: (a, b) => PRESSING.indexOf(a.priority) - PRESSING.indexOf(b.priority),
  manual: (a, b) => a.rank - b.rank,
};

/**
 * Looks a record up by id in the whole company and then opens its project. The record is handed
 * out only after openProject has returned, so an error thrown there stops the caller before it
 * reads or changes anything.
 */
function openPart<Part extends { id: string; project_id: string }>(
  visit: Visitor,
  list: Part[],
  id: string,
  what: string,
) {
  const part = byId(list, id, what);
  openProject(visit, part.project_id);
  return part;
}

/** The issue that a call is about. */
export const openIssue = (visit: Visitor, id: string) => openPart(visit, visit.company.issues, id, 'issue');

function issuesOf({ company }: Visitor, project: string, query: URLSearchParams) {
  // A name that is missing from the query lets every issue pass, so empty URLSearchParams yield
  // the whole project.
  const wanted = (name: string, has: (value: string) => boolean) => {
    const values = query.getAll(name);
    return values.length === 0 || values.some(has);
  };
  return company.issues
    .filter((issue) => issue.project_id === project)
    .filter(
      (issue) =>
        wanted('state', (state) => issue.state === state) &&
        wanted('priority', (priority) => issue.priority === priority) &&
        wanted('assignee_id', (id) => issue.assignee_id === id) &&
        wanted('milestone_id', (id) => issue.milestone_id === id) &&
        wanted('label_id', (id) => issue.label_ids.includes(id)) &&
        wanted('repository_id', (id) => issue.repository_ids.includes(id)) &&
        wanted('by_agent_id', (id) => issue.author_agent?.id === id) &&
        wanted('q', (text) =>
          `${issue.ref} ${issue.title} ${issue.description}`.toLowerCase().includes(text.toLowerCase()),
        ),
    )
    .sort(ORDERS[(query.get('sort') ?? 'newest') as IssueSort]);
}

/**
 * Checks everything before the first write, so a refused change leaves the issue as it was. The
 * position is split off because it is not a field of the record: place turns it into ranks. A
 * title of 200 characters passes, one of 201 does not.
 */
function change(visit: MemberVisit, issue: IssueRecord, { position, ...changes }: IssueChange) {
  const { company, hub } = visit;
  const { assignee_id, milestone_id, label_ids, title } = changes;
  if (title !== undefined && (title.trim() === '' || title.length > 200)) {
    throw new HubError(422, 'bad_title', 'A title has 1 to 200 characters.');
  }
  // A null or a missing id skips the lookup. Null has to get through, since it is how a caller
  // clears the field.
  if (assignee_id) byId(company.members, assignee_id, 'member');
  if (milestone_id) byId(company.milestones, milestone_id, 'milestone');
  for (const label of label_ids ?? []) byId(company.labels, label, 'label');
  Object.assign(issue, changes, { updated_at: hub.now().toISOString() });
  // null clears a field. In the record such a field is missing.
  issue.assignee_id ??= undefined;
  issue.milestone_id ??= undefined;
  if (position) place(visit, issue, position);
}

/**
 * Puts the issue into its project's manual order and numbers that order anew. The issue itself is
 * taken out first, so the indexes below count the other issues only.
 */
function place(visit: Visitor, issue: IssueRecord, { after_id, before_id }: NonNullable<IssueChange['position']>) {
  const others = issuesOf(visit, issue.project_id, new URLSearchParams({ sort: 'manual' })).filter(
    (one) => one !== issue,
  );
  const after = others.findIndex(({ id }) => id === after_id);
  const before = others.findIndex(({ id }) => id === before_id);
  // An id that is not found has index -1. With A, B, C, after_id B gives 1 + 1 = 2 and before_id C
  // gives 2, so both put the issue between B and C. If both are given, after_id wins. If neither
  // is found, Math.max turns -1 into 0 and the issue goes to the top.
  others.splice(after >= 0 ? after + 1 : Math.max(before, 0), 0, issue);
  // The ranks of the project run from 0 without gaps or doubles afterwards. The other issues keep
  // their updated_at.
  others.forEach((one, rank) => (one.rank = rank));
}

function withProgress({ company }: Visitor, milestone: HubMilestone): MilestoneRecord {
  const { project_id: _, ...record } = milestone;
  const issues = company.issues.filter(
    ({ milestone_id, state }) => milestone_id === record.id && state !== 'cancelled',
  );
  return { ...record, progress: { done: issues.filter(({ state }) => state === 'done').length, total: issues.length } };
}

/**
 * The stored records carry the id of their parent for filtering. These two leave it out of the
 * answers and do not touch the record.
 */
const withoutProject = ({ project_id: _, ...label }: HubLabel): Label => label;
const withoutIssue = ({ issue_id: _, ...comment }: HubComment): Comment => comment;

function tell({ hub, company }: MemberVisit, type: string, project_id: string, id: string) {
  hub.announce(company, { type, project_id, data: { id } });
}

export const issueCalls: MemberCalls = {
  'GET /projects/{id}/issues': (visit) => ({
    issues: issuesOf(visit, openProject(visit, visit.path.id).id, visit.query),
  }),

  'POST /projects/{id}/issues': (visit) => {
    const { company, userId, hub, body } = visit;
    const project = openProject(visit, visit.path.id);
    requireTexts(body, 'title');
    // The next number follows the highest one in use, not the count: WEB-3 and WEB-7 lead to
    // WEB-8. The 0 in Math.max covers a project without issues, which starts at 1.
    const numbers = issuesOf(visit, project.id, new URLSearchParams()).map(({ ref }) => Number(ref.split('-')[1]));
    const ref = `${project.key}-${Math.max(0, ...numbers) + 1}`;
    const issue: IssueRecord = {
      id: crypto.randomUUID(),
      ref,
      project_id: project.id,
      title: body.title,
      description: '',
      state: 'todo',
      priority: 'none',
      label_ids: [],
      repository_ids: [],
      rank: 0,
      read_only: false,
      created_by: userId,
      created_at: hub.now().toISOString(),
      updated_at: '',
    };
    // This runs before the push, so a refused body leaves no half-made issue in the list. It also
    // replaces the empty updated_at.
    change(visit, issue, body);
    company.issues.push(issue);
    // An empty position puts the new issue at the top with rank 0 and moves the others down by
    // one.
    place(visit, issue, {});
    tell(visit, 'issue.created', project.id, issue.id);
    return issue;
  },

  'GET /projects/{id}/issues/{number}': (visit) => {
    const { id, key } = openProject(visit, visit.path.id);
    const ref = `${key}-${visit.path.number}`;
    return find(visit.company.issues, (issue) => issue.project_id === id && issue.ref === ref, 'issue');
  },

  'GET /issues/{id}': (visit) => openIssue(visit, visit.path.id),

  'PATCH /issues/{id}': (visit) => {
    const issue = openIssue(visit, visit.path.id);
    if (issue.read_only) throw new HubError(409, 'read_only', 'This issue can only be changed where it comes from.');
    // The copy is needed because change writes into the same object; without it, old and new would
    // be equal below. A shallow copy is enough, as a change replaces label_ids with another array
    // instead of editing it.
    const before = { ...issue };
    change(visit, issue, visit.body);
    noteChange(before, issue, visit.userId);
    tell(visit, 'issue.updated', issue.project_id, issue.id);
    // Clearing the assignee or sending the same one again wakes nobody.
    if (issue.assignee_id && issue.assignee_id !== before.assignee_id) {
      wakeAgents(visit, [issue.assignee_id], { issue_id: issue.id, ask_text: issue.title });
    }
    return issue;
  },

  'GET /issues/{id}/activity': (visit) => ({ activity: activityOf(openIssue(visit, visit.path.id)) }),

  'GET /issues/{id}/files': (visit) => {
    const { attachments, issueFiles } = visit.company;
    const ids = issueFiles[openIssue(visit, visit.path.id).id] ?? [];
    // The list describes the files but leaves out their content.
    return { files: attachments.filter(({ id }) => ids.includes(id)).map(({ content: _, ...file }) => file) };
  },

  'GET /issues/{id}/comments': (visit) => {
    const issue = openIssue(visit, visit.path.id);
    return { comments: visit.company.comments.filter(({ issue_id }) => issue_id === issue.id).map(withoutIssue) };
  },

  'POST /issues/{id}/comments': (visit) => {
    const { company, userId, hub, body } = visit;
    const issue = openIssue(visit, visit.path.id);
    requireTexts(body, 'body');
    const created_at = hub.now().toISOString();
    const comment = { id: crypto.randomUUID(), issue_id: issue.id, author_id: userId, created_at, body: body.body };
    company.comments.push(comment);
    // The message names the issue, not the comment.
    tell(visit, 'comment.created', issue.project_id, issue.id);
    // An agent is asked when its name follows an @ in the text, in the same upper and lower case.
    // Without a match the list is empty.
    const asked = company.agents.filter(({ name }) => body.body.includes(`@${name}`)).map(({ id }) => id);
    wakeAgents(visit, asked, { issue_id: issue.id, comment_id: comment.id, ask_text: comment.body });
    return withoutIssue(comment);
  },

  'GET /projects/{id}/milestones': (visit) => {
    const { id } = openProject(visit, visit.path.id);
    const milestones = visit.company.milestones.filter(({ project_id }) => project_id === id);
    return { milestones: milestones.map((milestone) => withProgress(visit, milestone)) };
  },

  'POST /projects/{id}/milestones': (visit) => {
    const { id: project_id } = openProject(visit, visit.path.id);
    requireTexts(visit.body, 'name');
    const { name, description = '', target_date } = visit.body;
    const milestone: HubMilestone = {
      id: crypto.randomUUID(),
      project_id,
      name,
      description,
      target_date,
      state: 'open',
    };
    visit.company.milestones.push(milestone);
    tell(visit, 'milestone.created', project_id, milestone.id);
    return withProgress(visit, milestone);
  },

  'GET /milestones/{id}': (visit) =>
    withProgress(visit, openPart(visit, visit.company.milestones, visit.path.id, 'milestone')),

  'PATCH /milestones/{id}': (visit) => {
    const milestone = openPart(visit, visit.company.milestones, visit.path.id, 'milestone');
    Object.assign(milestone, visit.body);
    tell(visit, 'milestone.updated', milestone.project_id, milestone.id);
    return withProgress(visit, milestone);
  },

  'GET /projects/{id}/labels': (visit) => {
    const { id } = openProject(visit, visit.path.id);
    return { labels: visit.company.labels.filter(({ project_id }) => project_id === id).map(withoutProject) };
  },

  'POST /projects/{id}/labels': (visit) => {
    const { id: project_id } = openProject(visit, visit.path.id);
    requireTexts(visit.body, 'name', 'color');
    const { name, color } = visit.body;
    const label = { id: crypto.randomUUID(), project_id, name, color };
    visit.company.labels.push(label);
    tell(visit, 'label.created', project_id, label.id);
    return withoutProject(label);
  },

  'PATCH /labels/{id}': (visit) => {
    // Object.assign returns the stored label itself, so the record in the company's list is what
    // changes.
    const label = Object.assign(openPart(visit, visit.company.labels, visit.path.id, 'label'), visit.body);
    tell(visit, 'label.updated', label.project_id, label.id);
    return withoutProject(label);
  },

  'DELETE /labels/{id}': (visit) => {
    const { company } = visit;
    const label = openPart(visit, company.labels, visit.path.id, 'label');
    company.labels = company.labels.filter((one) => one !== label);
    // The issues hold label ids, so the deleted id has to be taken out of them too. Otherwise they
    // would point to a label that no longer exists.
    for (const issue of company.issues) issue.label_ids = issue.label_ids.filter((id) => id !== label.id);
    tell(visit, 'label.deleted', label.project_id, label.id);
  },
};
