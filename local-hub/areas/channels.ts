/*
 * Answers the calls about conversations: channels, direct messages, members, messages, search and
 * the inbox. Reading rights come from readersOf, which decides both who may open a channel and who
 * hears of a change in it. The records live in arrays of the company and are changed in place, so
 * a handler normally stores first and tells afterwards, and turns that round when somebody is
 * removed. Stored records carry fields that are not for readers, so answers pass through
 * shownChannel and shownMessage. Posting takes the longest path: store, mark as read, tell, wake
 * the agents, let them answer.
 */
import type { Channel, ChatMessage, Mention, MessageCard, MessageRef } from '@/data/chat/records';

import { wakeAgents } from '../agent-wakes';
import type { MemberCalls, MemberVisit, Visitor } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import type { HubChannel, HubMessage } from '../sample/channels';
import { eventCard } from './calendar';
import { openPulls } from './orvane-pulls';
import { isAdmin } from './people';
import { openProject } from './projects';

const PAGE = 50;

/** Who may read the channel, by user id. */
export function readersOf({ company }: Pick<Visitor, 'company'>, { member_ids, project_id }: HubChannel): string[] {
  // A list of members on the channel wins over its project, even when the list is empty. Without
  // one, a restricted project lends its own members, and otherwise the whole company reads. The
  // first two cases hand back the stored array itself, so callers must not change the result.
  if (member_ids) return member_ids;
  const project = company.projects.find(({ id }) => id === project_id);
  const restricted = project?.visibility === 'restricted';
  return restricted ? project.memberIds : company.members.map(({ id }) => id);
}

/** The channel that a call is about. */
export function openChannel(visit: Visitor, id: string): HubChannel {
  // The right to read is part of the search, so a channel that is closed to the caller gives the
  // same error as one that does not exist.
  return find(
    visit.company.channels,
    (one) => one.id === id && readersOf(visit, one).includes(visit.userId),
    'conversation',
  );
}

/**
 * A message has no readers of its own. Opening its channel is done for the check alone, and calls
 * that take a message id rely on it.
 */
export function openMessage(visit: Visitor, id: string): HubMessage {
  const message = byId(visit.company.messages, id, 'message');
  openChannel(visit, message.channel_id);
  return message;
}

const notAllowed = () => new HubError(403, 'not_allowed', 'This is somebody else’s message.');

/**
 * The times are ISO strings in UTC, which sort as text in the order of time. Somebody who has read
 * nothing yet has no mark, and the empty string sorts before any time, so everything by others
 * counts as unread.
 */
const isUnread = ({ userId }: Visitor, { readUntil }: HubChannel, { author_id, created_at, deleted }: HubMessage) =>
  author_id !== userId && !deleted && created_at > (readUntil[userId] ?? '');

/**
 * The reading marks of other people and the list of shared sessions stay in the hub. Replies in a
 * thread do not add to the unread count; the inbox does look at them when they mention the reader.
 */
export function shownChannel(visit: Visitor, channel: HubChannel): Channel {
  const { readUntil: _, sharedSessions: __, ...shown } = channel;
  const unread = visit.company.messages.filter(
    (one) => one.channel_id === channel.id && !one.thread_root_id && isUnread(visit, channel, one),
  );
  return { ...shown, unread: unread.length };
}

/** A session, an issue, or what else a message names, as the reader may see it. */
export function cardOf(visit: Visitor, channel: HubChannel, ref: MessageRef): MessageCard {
  if (ref.kind === 'event') return eventCard(visit, ref);
  const { company, userId } = visit;
  // Used for sessions, issues and pulls alike; without a project id there is no key.
  const projectKey = (id?: string) => company.projects.find((project) => project.id === id)?.key;
  if (ref.kind === 'session') {
    const thread = company.threads.find(({ id }) => id === ref.id);
    const machine = company.machines.find(({ id }) => id === thread?.machine_id);
    // Members without a personId exist, and a machine that is not found has no ownerId. Without
    // the first test those two undefined values would match and name the wrong owner.
    const owner = company.members.find(({ personId }) => personId !== undefined && personId === machine?.ownerId);
    const own = owner?.id === userId;
    const shared_here = channel.sharedSessions.includes(ref.id);
    // A session shows its details to its owner anywhere, and to other readers just in a channel
    // where it has been shared. Otherwise the card keeps the bare reference, so the reader can see
    // that something is there but not what.
    if (!thread || !(own || shared_here)) return { ...ref, access: false };
    const { title, state, updated_at, project_id } = thread;
    const project_key = projectKey(project_id);
    return { ...ref, access: true, title, state, updated_at, own, shared_here, owner_name: owner?.name, project_key };
  }
  const named = ref.kind === 'pull' ? openPulls(visit) : company.issues;
  const found = named.find(({ id }) => id === ref.id);
  if (!found) return { ...ref, access: false };
  const { title, state, updated_at, project_id } = found;
  // Pulls carry a number, while issues have it inside their ref: "AB-12" splits into "AB" and "12"
  // and gives 12.
  const number = 'number' in found ? found.number : Number(found.ref.split('-')[1]);
  return { ...ref, access: true, title, state, updated_at, project_key: projectKey(project_id), number };
}

/**
 * Builds the cards anew for the one who asks, so the same message can show a session to its owner
 * and hide it from somebody else. File contents are left out, and replies are counted from the
 * stored messages instead of being kept as a number.
 */
export function shownMessage(visit: Visitor, { file_ids, refs, ...message }: HubMessage): ChatMessage {
  const { company } = visit;
  const channel = byId(company.channels, message.channel_id, 'conversation');
  return {
    ...message,
    files: company.attachments.filter(({ id }) => file_ids.includes(id)).map(({ content: _, ...file }) => file),
    cards: refs.map((ref) => cardOf(visit, channel, ref)),
    reply_count: company.messages.filter(({ thread_root_id }) => thread_root_id === message.id).length,
  };
}

/** Tells everyone who may read the channel. */
export function tellChannel({ hub, company }: MemberVisit, channel: HubChannel, type: string, data: object = {}) {
  // Channels list member ids, but the hub addresses people by personId, so the readers are
  // translated first; members without a personId drop out. The list is settled here, before the
  // announcement, so whoever is still a member at the time of the call is told.
  const readers = new Set(readersOf({ company }, channel));
  const inside = company.members.flatMap(({ id, personId }) => (personId && readers.has(id) ? [personId] : []));
  // The data come last and may replace the id. For a message event the id is therefore that of the
  // message, and channel_id names the channel.
  const message = { type, project_id: channel.project_id, data: { id: channel.id, ...data } };
  hub.announce(company, message, (personId) => inside.includes(personId));
}

/**
 * Goes through openChannel, so the visitor must still be able to read the channel when the event
 * is sent.
 */
export function tellMessage(
  visit: MemberVisit,
  type: 'created' | 'updated' | 'deleted',
  { id, channel_id }: HubMessage,
) {
  tellChannel(visit, openChannel(visit, channel_id), `message.${type}`, { id, channel_id });
}

/**
 * Stores the channel but tells nobody. The handlers announce it themselves once they have it.
 */
export function addChannel({ company, hub }: MemberVisit, channel: Omit<Channel, 'id' | 'created_at' | 'unread'>) {
  const created_at = hub.now().toISOString();
  const added = { ...channel, id: crypto.randomUUID(), created_at, readUntil: {}, sharedSessions: [] };
  company.channels.push(added);
  return added;
}

/** Each agent that the message woke says so where it was asked. */
function answerAsAgents(visit: MemberVisit, { id, channel_id, thread_root_id, created_at }: HubMessage) {
  const { company, userId } = visit;
  // Wakes without a thread_id are passed over, as the answer points to a session. The wakes for
  // this message must have been recorded before, so this runs after wakeAgents.
  for (const wake of company.wakes.filter(({ message_id, thread_id }) => message_id === id && thread_id)) {
    const { name, avatar, color } = byId(company.agents, wake.agent_id, 'agent');
    const answer: HubMessage = {
      id: crypto.randomUUID(),
      channel_id,
      thread_root_id,
      author_id: wake.agent_id,
      author_agent: { id: wake.agent_id, kind: 'custom', name, avatar, color },
      on_behalf_of: userId,
      body: 'I am looking into it. You will find what I do in my session.',
      created_at: new Date(Date.parse(created_at) + 1).toISOString(),
      deleted: false,
      mention_ids: [],
      file_ids: [],
      refs: [],
    };
    company.messages.push(answer);
    tellMessage(visit, 'created', answer);
  }
}

export const channelCalls: MemberCalls = {
  'GET /channels': (visit) => {
    // Channels outside a project have an undefined project_id, so the null of a missing parameter
    // must become undefined for the comparison below to find them.
    const project = visit.query.get('project_id') ?? undefined;
    if (project) openProject(visit, project);
    const channels = visit.company.channels.filter(
      (channel) => channel.project_id === project && readersOf(visit, channel).includes(visit.userId),
    );
    return { channels: channels.map((channel) => shownChannel(visit, channel)) };
  },

  'POST /channels': (visit) => {
    const { userId, body } = visit;
    requireTexts(body, 'name');
    if (body.project_id) openProject(visit, body.project_id);
    // The name becomes lower case with hyphens: " Night  Shift " is stored as "night-shift". A
    // private channel starts with its maker as the sole member, while an open one has no list and
    // follows the project or the company.
    const channel = addChannel(visit, {
      name: body.name.trim().toLowerCase().replace(/\s+/g, '-'),
      project_id: body.project_id,
      kind: body.private ? 'private' : 'open',
      member_ids: body.private ? [userId] : undefined,
    });
    tellChannel(visit, channel, 'channel.created');
    return shownChannel(visit, channel);
  },

  'POST /dms': (visit) => {
    const { company, userId, body } = visit;
    // The set takes in the caller and drops repeated ids, so writing to yourself alone leaves one
    // member and is refused.
    const members = new Set([userId, ...(body?.user_ids ?? [])]);
    if (members.size < 2) throw new HubError(422, 'missing_field', 'Choose somebody to write to.');
    for (const member of members) byId(company.members, member, 'member');
    // Equal length and every id in the set together mean the same people in any order: a chat of
    // [a, b] is found again when b writes to a. It is returned without an announcement, since
    // nothing was added.
    const old = company.channels.find(
      ({ kind, member_ids = [] }) =>
        kind === 'dm' && member_ids.length === members.size && member_ids.every((id) => members.has(id)),
    );
    if (old) return shownChannel(visit, old);
    const channel = addChannel(visit, { kind: 'dm', member_ids: [...members] });
    tellChannel(visit, channel, 'channel.created');
    return shownChannel(visit, channel);
  },

  'PUT /channels/{id}/read': (visit) => {
    const { readUntil } = openChannel(visit, visit.path.id);
    const { created_at } = openMessage(visit, visit.body.message_id);
    // The mark moves forward only. Reporting an older message as read leaves the later mark in
    // place, so messages do not turn unread again.
    if (created_at > (readUntil[visit.userId] ?? '')) readUntil[visit.userId] = created_at;
  },

  'GET /channels/{id}/members': (visit) => ({ user_ids: readersOf(visit, openChannel(visit, visit.path.id)) }),

  'PUT /channels/{id}/members/{user_id}': (visit) => {
    const channel = openChannel(visit, visit.path.id);
    const { id } = byId(visit.company.members, visit.path.user_id, 'member');
    if (!channel.member_ids) throw new HubError(409, 'open_channel', 'Everyone can read this channel already.');
    // Adding somebody twice changes nothing. The member is added before the announcement, so the
    // newcomer hears of it too.
    if (!channel.member_ids.includes(id)) channel.member_ids.push(id);
    tellChannel(visit, channel, 'channel.members_changed');
  },

  'DELETE /channels/{id}/members/{user_id}': (visit) => {
    const channel = openChannel(visit, visit.path.id);
    find(channel.member_ids ?? [], (id) => id === visit.path.user_id, 'member');
    // Told before the member is taken off the list; the other way round, the one removed would
    // never hear of it.
    tellChannel(visit, channel, 'channel.members_changed');
    channel.member_ids = channel.member_ids?.filter((id) => id !== visit.path.user_id);
  },

  'GET /channels/{id}/messages': (visit) => {
    const { id } = openChannel(visit, visit.path.id);
    const before = visit.query.get('before');
    const all = visit.company.messages.filter(({ channel_id, thread_root_id }) => channel_id === id && !thread_root_id);
    // Replies are not in this list, so a reply's id cannot serve as the start of a page. The
    // message named by before is itself left out.
    const end = before === null ? all.length : all.indexOf(byId(all, before, 'message'));
    // With 120 messages the first page is 70 to 119, and asking before number 70 gives 20 to 69.
    // Before number 20 the start would be -30, which slice counts from the end and answers with
    // nothing; the limit at 0 gives 0 to 19 instead.
    const page = all.slice(Math.max(0, end - Number(visit.query.get('limit') ?? PAGE)), end);
    return { messages: page.map((message) => shownMessage(visit, message)) };
  },

  'POST /channels/{id}/messages': (visit) => {
    const { company, userId, hub, body } = visit;
    const channel = openChannel(visit, visit.path.id);
    const { thread_root_id, mention_ids = [], attachment_ids = [], refs = [], share_sessions } = body;
    if (body.body.trim() === '' && attachment_ids.length + refs.length === 0) {
      throw new HubError(422, 'empty_message', 'A message needs a text, a file or a card.');
    }
    if (thread_root_id) openMessage(visit, thread_root_id);
    for (const file of attachment_ids) byId(company.attachments, file, 'file');
    // Somebody else's session does not come back as own, so nobody can share it for them. This
    // happens before the message is announced, so readers who fetch it then find the card open.
    if (share_sessions) {
      channel.sharedSessions.push(...refs.filter((ref) => cardOf(visit, channel, ref).own).map(({ id }) => id));
    }
    const message: HubMessage = {
      id: crypto.randomUUID(),
      channel_id: channel.id,
      thread_root_id,
      author_id: userId,
      body: body.body,
      created_at: hub.now().toISOString(),
      deleted: false,
      mention_ids,
      file_ids: attachment_ids,
      refs,
    };
    company.messages.push(message);
    // Whoever writes has seen what came before, so their own message moves their mark. It must be
    // set before the agents answer.
    channel.readUntil[userId] = message.created_at;
    tellMessage(visit, 'created', message);
    // In a conversation of two, every message is meant for the agent.
    const asked = channel.kind === 'dm' ? (channel.member_ids ?? []) : mention_ids;
    wakeAgents(visit, asked, { channel_id: channel.id, message_id: message.id, ask_text: message.body });
    answerAsAgents(visit, message);
    return shownMessage(visit, message);
  },

  'GET /messages/search': (visit) => {
    const text = (visit.query.get('q') ?? '').toLowerCase();
    const agent = visit.query.get('by_agent_id');
    const readable = new Set(
      visit.company.channels.filter((one) => readersOf(visit, one).includes(visit.userId)).map(({ id }) => id),
    );
    // An empty text is contained in any body, so a search without words gives the latest messages,
    // or those of one agent. Of the matches, the last 50 are kept and turned round to put the
    // newest first.
    const found = visit.company.messages.filter(
      ({ channel_id, deleted, body, author_agent }) =>
        readable.has(channel_id) &&
        !deleted &&
        body.toLowerCase().includes(text) &&
        (!agent || author_agent?.id === agent),
    );
    return {
      messages: found
        .slice(-PAGE)
        .reverse()
        .map((message) => shownMessage(visit, message)),
    };
  },

  'GET /messages/{id}': (visit) => shownMessage(visit, openMessage(visit, visit.path.id)),

  'PATCH /messages/{id}': (visit) => {
    requireTexts(visit.body, 'body');
    const message = openMessage(visit, visit.path.id);
    if (message.author_id !== visit.userId) throw notAllowed();
    const edited_at = visit.hub.now().toISOString();
    Object.assign(message, { body: visit.body.body, edited_at, edited_by: visit.userId });
    tellMessage(visit, 'updated', message);
    return shownMessage(visit, message);
  },

  'DELETE /messages/{id}': (visit) => {
    const message = openMessage(visit, visit.path.id);
    if (message.author_id !== visit.userId && !isAdmin(visit)) throw notAllowed();
    // The record stays in the list, emptied and marked. Replies keep their root, and pages that
    // start at this message still find their place.
    Object.assign(message, { body: '', deleted: true, file_ids: [], refs: [], reactions: [] });
    tellMessage(visit, 'deleted', message);
  },

  'GET /messages/{id}/replies': (visit) => {
    const { id } = openMessage(visit, visit.path.id);
    const replies = visit.company.messages.filter(({ thread_root_id }) => thread_root_id === id);
    return { messages: replies.map((message) => shownMessage(visit, message)) };
  },

  'GET /inbox': (visit) => {
    const { company, userId, query } = visit;
    const project = query.get('project_id');
    const mentions = { unread: [] as Mention[], read: [] as Mention[] };
    // The filter makes a new array, so turning it round leaves the stored order alone.
    for (const message of company.messages.filter(({ mention_ids }) => mention_ids.includes(userId)).reverse()) {
      const channel = byId(company.channels, message.channel_id, 'conversation');
      if (project && channel.project_id !== project) continue;
      const { id, author_id, body, created_at } = message;
      // A deleted message is never unread, so a mention in one moves to the read ones.
      mentions[isUnread(visit, channel, message) ? 'unread' : 'read'].push({
        message: { id, author_id, body, created_at },
        channel: { id: channel.id, name: channel.name, project_id: channel.project_id },
      });
    }
    return {
      mentions: mentions.unread,
      read_mentions: query.get('read_mentions') === 'true' ? mentions.read : undefined,
      assigned: company.issues.filter(
        ({ assignee_id, state, project_id }) =>
          assignee_id === userId && !['done', 'cancelled'].includes(state) && (!project || project_id === project),
      ),
    };
  },
};
