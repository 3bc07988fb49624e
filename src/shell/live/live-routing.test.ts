/*
 * Checks which query keys each type of live message makes stale, and that malformed messages are
 * turned away. Each object goes through parseLiveEvent as JSON text and then through keysForEvent,
 * so the two are tested as they work together. Keys are compared as joined text, and their order
 * counts.
 */
import { keysForEvent, parseLiveEvent } from './live-routing';

/**
 * Null means that the message could not be read. A readable message of a type without an entry
 * gives an empty list instead.
 */
const keysOf = (message: object) => {
  const event = parseLiveEvent(JSON.stringify(message));
  return event && keysForEvent(event).map((key) => key.join('/'));
};

/**
 * The two ids differ, so a key shows which was used: an issue gives "issues/p" with this project
 * id and "issues/x" without one.
 */
const PROJECT = { project_id: 'p', data: { id: 'x' } };
/**
 * A chat message that names its channel leaves the channel lists and the inbox to
 * changed-records.ts, so only the searches are expected.
 */
const IN_CHANNEL = { data: { id: 'x', channel_id: 'c' } };
const SEARCHES = ['inbox', 'message-search'];

// The first column may hold several types with spaces between them. Each is sent by itself and
// must give the same keys.
test.each<[types: string, message: object, keys: string[]]>([
  ['project.created', PROJECT, ['projects']],
  ['project.updated', PROJECT, ['projects', 'project/p']],
  ['project.members_changed', PROJECT, ['projects', 'project-members/p', 'inbox', 'access']],
  ['member.changed', PROJECT, ['members', 'invites', 'me', 'access', 'people-looks']],
  ['issue.created issue.updated', PROJECT, ['issues/p', 'milestones/p', 'inbox', 'issue-activity/x']],
  ['issue.updated', { data: { id: 'x' } }, ['issues/x', 'milestones/x', 'inbox', 'issue-activity/x']],
  ['comment.created', PROJECT, ['comments/x']],
  ['milestone.created milestone.updated', PROJECT, ['milestones/p', 'issues/p']],
  ['label.created label.updated label.deleted', PROJECT, ['labels/p', 'issues/p']],
  ['message.created message.updated message.deleted', IN_CHANNEL, ['message-search']],
  ['message.created', PROJECT, ['channels', ...SEARCHES]],
  ['channel.created channel.updated channel.members_changed', PROJECT, ['channels', 'channel-members/x', ...SEARCHES]],
  ['channel.sessions_changed', PROJECT, ['messages/x']],
  [
    'repository.created repository.updated repository.removed',
    PROJECT,
    ['repositories', 'repository-content/x', 'issues'],
  ],
  [
    'thread.updated thread.plan',
    PROJECT,
    ['threads/one/x/plan', 'thread-copy/x', 'threads/x/side-chat', 'threads/pulls/x', 'threads/search'],
  ],
  ['thread.graph', PROJECT, ['session-graph/thread/x', 'session-graph/project/p']],
  ['thread.graph', { data: { id: 'x' } }, ['session-graph/thread/x']],
  ['side_chat.updated', PROJECT, ['threads/x/side-chats']],
  [
    'agent.wake',
    { data: { id: 'x', channel_id: 'c', issue_id: 'i' } },
    ['agent-wakes/channel/c', 'agent-wakes/issue/i'],
  ],
  ['agent.wake', PROJECT, ['agent-wakes/pull']],
  ['device_links.changed', PROJECT, ['device-links']],
  ['port_shares.changed', PROJECT, ['port-shares']],
  ['machine.updated', PROJECT, ['machines', 'threads', 'machine-share', 'machine-activity', 'vitals']],
  ['notice.changed', PROJECT, ['notices']],
  ['mail.changed', PROJECT, ['mail']],
  ['calendar.changed', PROJECT, ['calendar']],
  ['channel.typing constructor', PROJECT, []],
])('%s makes stale what it changed', (types, message, keys) => {
  for (const type of types.split(' ')) expect(keysOf({ ...message, type })).toEqual(keys);
});

// Each case lacks a usable type, data or id, the three things that a message cannot do without.
test.each([
  ['no type', PROJECT],
  ['no data', { type: 'issue.updated', project_id: 'p' }],
  ['a number as id', { type: 'issue.updated', data: { id: 7 } }],
  ['a list', []],
])('a message with %s names nothing', (_name, message) => expect(keysOf(message)).toBeNull());
