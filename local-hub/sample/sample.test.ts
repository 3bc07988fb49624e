import { Hub } from '../hub';

const [tidewater] = new Hub().companies;

test('what the sample data names is there', () => {
  const { channels, messages, issues, comments, milestones, labels, attachments } = tidewater!;
  const { projects, repositories, threads, members, baseBranches, preferences } = tidewater!;
  const known = new Set(
    [channels, messages, issues, milestones, labels, attachments, projects, repositories, threads, members].flatMap(
      (list) => list.map(({ id }) => id),
    ),
  );
  const named = [
    ...projects.flatMap(({ memberIds }) => memberIds),
    ...issues.flatMap((one) => [one.project_id, one.assignee_id, one.created_by, one.milestone_id]),
    ...issues.flatMap((one) => [...one.label_ids, ...one.repository_ids]),
    ...comments.flatMap((one) => [one.issue_id, one.author_id, one.on_behalf_of]),
    ...channels.flatMap(({ project_id, member_ids = [], sharedSessions }) => [
      project_id,
      ...member_ids,
      ...sharedSessions,
    ]),
    ...messages.flatMap((one) => [
      one.channel_id,
      one.thread_root_id,
      one.author_id,
      ...one.mention_ids,
      ...one.file_ids,
    ]),
    ...messages.flatMap(({ refs, reactions = [] }) => [
      ...refs.map(({ id }) => id),
      ...reactions.flatMap((one) => one.user_ids),
    ]),
    ...threads.flatMap(({ project_id }) => project_id),
    ...repositories.flatMap(({ project_ids }) => project_ids),
    ...Object.keys(baseBranches).flatMap((key) => key.split('/')),
    ...Object.values(preferences).flatMap((set) => set.preferences.pinned_projects ?? []),
  ].filter((id) => id !== undefined);
  expect(named.length).toBeGreaterThan(500);
  expect(named.filter((id) => !known.has(id))).toEqual([]);
});
