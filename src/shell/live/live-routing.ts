// Most live messages only say what has changed on the hub. Here stands which data each of them makes stale, beside the
// records that are read by themselves (`changed-records.ts`).
import type { QueryKey } from '@tanstack/react-query';

import { readLiveMessage } from '@/core/hub/live-message';
import { queryKeys } from '@/core/hub/query-keys';
import { threadKeys } from '@/core/hub/threads/queries';
import { accessKeys } from '@/data/access/queries';
import { agentWakeKeys } from '@/data/agent-wakes/queries';
import { calendarKeys } from '@/data/calendar/queries';
import { DEVICE_LINKS, PORT_SHARES } from '@/data/devices/queries';
import { issueActivityKey } from '@/data/issues/queries';
import { mailKeys } from '@/data/mail/queries';
import { NOTICE_CHANGED, noticeKeys } from '@/data/notices/queries';
import { profileKeys } from '@/data/profiles/queries';
import { planKey, sessionGraphKeys, sideChatKey, sideChatsKey } from '@/data/sessions/queries';
import { pullKeys } from '@/data/pulls/github/queries';
import { vitalsKeys } from '@/data/vitals/queries';
import { isRecord } from '@/lib/wire-data';

/**
 * What parseLiveEvent lets through. The type and data.id are certain to be strings; the other
 * fields are undefined when the hub left them out or sent something else.
 */
export interface LiveMessage {
  type: string;
  /**
   * When it is missing, projectOf falls back on data.id.
   */
  project_id?: string;
  data: {
    /** The id of what changed: a project, an issue, a conversation or a session. */
    id: string;
    /**
     * With it, readChanged reads a chat message by itself; without it, chatMessage names the wider
     * lists.
     */
    channel_id?: string;
    user_id?: string;
    issue_id?: string;
  };
}

/** Reads a message of the live socket; null when it names nothing that changed. */
export function parseLiveEvent(frame: unknown): LiveMessage | null {
  // The empty object lets a frame that could not be read take the same way out as one without a
  // type.
  const { type, project_id, data } = readLiveMessage(frame) ?? {};
  // An id of 7 is refused and not turned into "7".
  if (typeof type !== 'string' || !isRecord(data) || typeof data.id !== 'string') return null;
  // Only the known fields are copied, so nothing else from the frame reaches the code that builds
  // keys.
  return {
    type,
    project_id: textOrNone(project_id),
    data: {
      id: data.id,
      channel_id: textOrNone(data.channel_id),
      user_id: textOrNone(data.user_id),
      issue_id: textOrNone(data.issue_id),
    },
  };
}

/**
 * A wrong value in an optional field costs that field, not the whole message.
 */
const textOrNone = (value: unknown) => (typeof value === 'string' ? value : undefined);

/**
 * Builds keys from the message alone, without looking at the cache.
 */
type KeysOf = (message: LiveMessage) => QueryKey[];

/**
 * In messages about a project, data.id is the project's own id and can stand in for a missing
 * project_id. In others it is the id of the thing that changed: an issue "x" without a project
 * gives "issues/x".
 */
const projectOf = ({ project_id, data }: LiveMessage) => project_id ?? data.id;

/**
 * The first two keys go by project and the last by the issue itself, so both ids of the message
 * are used.
 */
const issue: KeysOf = (message) => [
  queryKeys.issues(projectOf(message)),
  queryKeys.milestones(projectOf(message)),
  queryKeys.inbox,
  issueActivityKey(message.data.id),
];

/**
 * Milestones and issues make each other stale: a change to either names both lists of the project.
 */
const milestone: KeysOf = (message) => [queryKeys.milestones(projectOf(message)), queryKeys.issues(projectOf(message))];

const label: KeysOf = (message) => [queryKeys.labels(projectOf(message)), queryKeys.issues(projectOf(message))];

/**
 * When the channel is known, readMessage finds out which channel lists and whether the inbox are
 * stale, so channel "c" leaves only the searches here. Without a channel readChanged does nothing,
 * and all channels and the inbox must be named.
 */
const chatMessage: KeysOf = ({ data: { channel_id } }) => [
  ...(channel_id ? [] : [queryKeys.channels, queryKeys.inbox]),
  queryKeys.messageSearches,
];

/**
 * The session's own record and the session lists are left out on purpose of cost: readSession
 * reads the one and names the others only when needed. Here stands what hangs on the session's id,
 * and the searches, which may show any session.
 */
const session: KeysOf = ({ data: { id } }) => [
  planKey(id),
  threadKeys.copy(id),
  sideChatKey(id),
  pullKeys.thread(id),
  threadKeys.searches,
];

/**
 * Here data.id is the channel itself, unlike in chat messages, where it is the message and
 * channel_id names the channel.
 */
const channel: KeysOf = ({ data }) => [
  queryKeys.channels,
  queryKeys.channelMembers(data.id),
  queryKeys.inbox,
  queryKeys.messageSearches,
];

/**
 * The message names a repository and not the projects that use it, so the issues of all projects
 * go stale.
 */
const repository: KeysOf = ({ data }) => [
  queryKeys.repositories,
  queryKeys.repositoryContent(data.id),
  queryKeys.allIssues,
];

/**
 * A wake can belong to a channel, an issue or both, and each one named gets its own key: "c" and
 * "i" together give two.
 */
function agentWake({ data: { channel_id, issue_id } }: LiveMessage): QueryKey[] {
  // With neither named, the wake is counted among those of pull requests. An empty string counts
  // as not named.
  if (!channel_id && !issue_id) return [agentWakeKeys.pulls];
  return [
    ...(channel_id ? [agentWakeKeys.channel(channel_id)] : []),
    ...(issue_id ? [agentWakeKeys.issue(issue_id)] : []),
  ];
}

/** This is a map, not an object, so that a message of the type "constructor" finds nothing. */
const KEYS = new Map<string, KeysOf>([
  ['project.created', () => [queryKeys.projects]],
  ['project.updated', (message) => [queryKeys.projects, queryKeys.project(projectOf(message))]],
  [
    'project.members_changed',
    (message) => [queryKeys.projects, queryKeys.projectMembers(projectOf(message)), queryKeys.inbox, accessKeys.all],
  ],
  ['member.changed', () => [queryKeys.members, queryKeys.invites, queryKeys.me, accessKeys.all, profileKeys.looks]],
  ['issue.created', issue],
  ['issue.updated', issue],
  ['comment.created', ({ data }) => [queryKeys.comments(data.id)]],
  ['milestone.created', milestone],
  ['milestone.updated', milestone],
  ['label.created', label],
  ['label.updated', label],
  ['label.deleted', label],
  ['message.created', chatMessage],
  ['message.updated', chatMessage],
  ['message.deleted', chatMessage],
  ['channel.created', channel],
  ['channel.updated', channel],
  ['channel.members_changed', channel],
  ['channel.sessions_changed', ({ data }) => [queryKeys.messages(data.id)]],
  ['repository.created', repository],
  ['repository.updated', repository],
  ['repository.removed', repository],
  ['thread.updated', session],
  ['thread.plan', session],
  [
    'thread.graph',
    ({ project_id, data }) => [
      sessionGraphKeys.thread(data.id),
      ...(project_id ? [sessionGraphKeys.project(project_id)] : []),
    ],
  ],
  ['side_chat.updated', ({ data }) => [sideChatsKey(data.id)]],
  ['agent.wake', agentWake],
  ['device_links.changed', () => [[DEVICE_LINKS]]],
  ['port_shares.changed', () => [[PORT_SHARES]]],
  [
    'machine.updated',
    () => [threadKeys.machines, threadKeys.threads, ['machine-share'], ['machine-activity'], vitalsKeys.all],
  ],
  [NOTICE_CHANGED, () => [noticeKeys.all]],
  ['mail.changed', () => [mailKeys.all]],
  ['calendar.changed', () => [calendarKeys.all]],
]);

/** The data that the message makes stale, each key with all that begins with it. */
export const keysForEvent = (message: LiveMessage): QueryKey[] => KEYS.get(message.type)?.(message) ?? [];
