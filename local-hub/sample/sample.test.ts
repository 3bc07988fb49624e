/*
 * Builds a whole hub and checks that the sample data of its first company hangs together. It pools
 * the ids of the things that can be pointed at, gathers the ids that other records point with, and
 * expects no pointer without a target. All kinds share one pool, so the test shows that an id
 * exists somewhere, not that it belongs to the right kind of thing.
 */
import { createHub } from '../create-hub';
import { VITALS } from './vitals';

/**
 * Takes the first company by position, so the order in which the hub lists its companies matters
 * here. If there were none, the test would fail at its first destructuring.
 */
const [tidewater] = createHub().companies;

test('what the sample data names is there', () => {
  const { channels, messages, issues, comments, milestones, labels, attachments } = tidewater!;
  const { projects, repositories, threads, members, baseBranches, preferences } = tidewater!;
  const { githubPulls, orvanePulls, designs } = tidewater!;
  const { machines, testDevices, deviceShares, deviceAsks, deviceLinks } = tidewater!;
  const { agents, wakes, chiefs, questions } = tidewater!;
  const { mailboxes, mailThreads, mails, drafts, calendars, events, timeOff, issueDays } = tidewater!;
  // Folders live inside their mailboxes, but mails name them by id, so they are lifted out to join
  // the known ids.
  const folders = mailboxes.flatMap((box) => box.folders);
  // A new kind of record that others refer to has to be added here, or every reference to it is
  // reported. Agents are not in the list although their ids are checked below, so each agent must
  // also be found among the listed kinds.
  const known = new Set(
    [
      ...[channels, messages, issues, milestones, labels, attachments, projects, repositories, threads, members],
      ...[mailboxes, folders, mailThreads, calendars, orvanePulls, comments, machines, testDevices],
    ].flatMap((list) => list.map(({ id }) => id)),
  );
  // Optional references may be undefined and are filtered out at the end. Null is not, which is
  // why a design's `thread_id` is turned into undefined first. Keys of `baseBranches` are split,
  // so "harbour/harbour-web" checks both the project and the repository. VITALS is imported
  // directly and not taken from the company, hence the one machine left out by name.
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
    ...githubPulls.flatMap((one) => [
      one.pull_request.author_id,
      one.repository_id,
      ...one.reviewer_ids,
      ...one.session_ids,
    ]),
    ...orvanePulls.flatMap((one) => [one.author_id, one.project_id, one.thread_id]),
    ...agents.flatMap((one) => [one.id, ...one.answer_user_ids, ...one.answer_project_ids]),
    ...[...agents.flatMap(({ runs }) => runs), ...questions].map(({ thread_id }) => thread_id),
    ...wakes.flatMap((one) => [one.agent_id, one.asker_id, one.channel_id, one.message_id]),
    ...wakes.flatMap((one) => [one.issue_id, one.comment_id, one.thread_id]),
    ...chiefs.flatMap((one) => [one.project_id, one.agent_id, ...one.lanes]),
    ...designs.flatMap((one) => [one.project_id, one.thread_id ?? undefined]),
    ...testDevices.flatMap(({ machine_id, holder, watchers }) => [
      machine_id,
      ...[holder, ...watchers].flatMap((one) => [one?.person, one?.session]),
    ]),
    ...deviceShares.flatMap((one) => [one.machine_id, one.device_id, one.project_id, ...one.people]),
    ...deviceAsks.flatMap((one) => [one.thread_id, one.machine_id]),
    ...deviceLinks.flatMap((one) => [one.from_id, one.to_id]),
    ...Object.keys(VITALS).filter((id) => id !== 'm-lantern'),
    ...mailboxes.flatMap(({ readers }) => Object.keys(readers)),
    ...mails.flatMap((one) => [one.thread_id, one.folder_id]),
    ...[...mailThreads, ...drafts].map(({ mailbox_id }) => mailbox_id),
    ...calendars.flatMap((one) => [one.owner, one.project_id, ...one.hiddenFor]),
    ...events.flatMap((one) => [one.calendar_id, one.organiser, one.link?.id]),
    ...events.flatMap(({ attendees }) => attendees.map(({ user_id }) => user_id)),
    ...timeOff.map(({ user_id }) => user_id),
    ...Object.keys(issueDays),
    ...Object.values(preferences).flatMap((set) => set.preferences.pinned_projects ?? []),
  ].filter((id) => id !== undefined);
  // Guards the next check, which an empty or nearly empty list would pass without proving
  // anything.
  expect(named.length).toBeGreaterThan(500);
  // Compares the list itself and not its length, so that a failure prints the ids that lead
  // nowhere.
  expect(named.filter((id) => !known.has(id))).toEqual([]);
});
