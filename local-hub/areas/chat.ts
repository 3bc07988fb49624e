// What people do in conversations beside writing: reacting, typing, naming things and showing each other their sessions.
import { refLabel } from '@/data/chat/chat-tokens';
import type { MessageCard, MessageRef } from '@/data/chat/records';

import type { MemberCalls, MemberVisit } from '../calls';
import { sharedLog } from '../shared-log';
import { byId, find, HubError, requireTexts } from '../hub-error';
import type { HubChannel } from '../sample/channels';
import { addChannel, cardOf, openChannel, openMessage, shownChannel, tellChannel, tellMessage } from './channels';
import { threadIn } from './sessions';

const MOST_CANDIDATES = 20;

/**
 * Runs each possible reference through cardOf, so the choices follow the same rights as the cards
 * in messages: a session that is neither the person's own nor shared here does not appear. An
 * empty text matches whatever has a title. The cut to the limit comes after sorting, so the latest
 * changes survive it, and cards without a time go last.
 */
function candidates(visit: MemberVisit, channel: HubChannel, text: string): MessageCard[] {
  const { threads, issues, orvanePulls, events } = visit.company;
  const refs: MessageRef[] = [
    ...threads.map(({ id }) => ({ kind: 'session' as const, id })),
    ...issues.map(({ id }) => ({ kind: 'issue' as const, id })),
    ...orvanePulls.map(({ id }) => ({ kind: 'pull' as const, id })),
    ...events.map(({ id }) => ({ kind: 'event' as const, id })),
  ];
  return refs
    .map((ref) => cardOf(visit, channel, ref))
    .filter(
      (card) =>
        card.access && card.title && `${refLabel(card)} ${card.title}`.toLowerCase().includes(text.toLowerCase()),
    )
    .sort((a, b) => (b.updated_at ?? '').localeCompare(a.updated_at ?? ''))
    .slice(0, MOST_CANDIDATES);
}

/** The person's own session, to show or hide in the conversation. */
function ownSession(visit: MemberVisit<'PUT /channels/{id}/sessions/{thread_id}'>) {
  const channel = openChannel(visit, visit.path.id);
  // A session that others shared here gives a card with access but without ownership, and an
  // unknown one gives no ownership at all. Both are refused, so being able to see a session is not
  // enough to show or hide it.
  const { id, own } = cardOf(visit, channel, { kind: 'session', id: visit.path.thread_id });
  if (!own) throw new HubError(403, 'not_allowed', 'This is somebody else’s session.');
  return { channel, id };
}

export const chatCalls: MemberCalls = {
  'POST /messages/{id}/reactions': (visit) => {
    const { body, userId } = visit;
    requireTexts(body, 'emoji');
    const message = openMessage(visit, visit.path.id);
    // Takes the person out of this emoji first and puts them back below if it is switched on, so
    // sending the same reaction twice does not count twice. With [a, b] on an emoji, b switching
    // on gives [a, b] again and switching off gives [a].
    const reactions = (message.reactions ?? []).map(({ emoji, user_ids }) => ({
      emoji,
      user_ids: emoji === body.emoji ? user_ids.filter((id) => id !== userId) : user_ids,
    }));
    const same = reactions.find(({ emoji }) => emoji === body.emoji);
    if (body.on && same) same.user_ids.push(userId);
    else if (body.on) reactions.push({ emoji: body.emoji, user_ids: [userId] });
    // Emptied emojis go only now. Had they gone earlier, somebody renewing the sole reaction would
    // move it to the end of the row.
    message.reactions = reactions.filter(({ user_ids }) => user_ids.length > 0);
    tellMessage(visit, 'updated', message);
  },

  'POST /groups': (visit) => {
    const { company, userId, body } = visit;
    // The maker always belongs to the group and may be alone in it. Unlike a direct message, a
    // group with the same people is not looked up, so each call makes a new one.
    const members = new Set([userId, ...(body?.user_ids ?? [])]);
    for (const member of members) byId(company.members, member, 'member');
    const channel = addChannel(visit, { kind: 'group', name: body.name, member_ids: [...members] });
    tellChannel(visit, channel, 'channel.created');
    return shownChannel(visit, channel);
  },

  'PATCH /channels/{id}': (visit) => {
    const channel = openChannel(visit, visit.path.id);
    // A group without a name goes by its people.
    if (channel.kind !== 'group') requireTexts(visit.body, 'name');
    if (channel.kind === 'dm') throw new HubError(409, 'no_name', 'A direct message has no name.');
    // An emptied name is stored as none, which the check above lets through for groups alone.
    channel.name = visit.body.name || undefined;
    tellChannel(visit, channel, 'channel.updated');
    return shownChannel(visit, channel);
  },

  'POST /channels/{id}/leave': (visit) => {
    const channel = openChannel(visit, visit.path.id);
    if (channel.kind !== 'private' && channel.kind !== 'group') {
      throw new HubError(409, 'cannot_leave', 'Nobody can leave this conversation.');
    }
    // The one who leaves is still a reader at this point and so hears of it on their other devices
    // as well.
    tellChannel(visit, channel, 'channel.members_changed');
    channel.member_ids = channel.member_ids?.filter((id) => id !== visit.userId);
  },

  'POST /channels/{id}/typing': (visit) => {
    // Nothing is stored: the event is the whole effect, and it reaches the one who types too.
    tellChannel(visit, openChannel(visit, visit.path.id), 'channel.typing', { user_id: visit.userId });
  },

  'GET /channels/{id}/cards/{kind}/{ref_id}': (visit) => {
    const { id, kind, ref_id } = visit.path;
    // A thing that the reader may not see is no error here; the card comes back with access false.
    return cardOf(visit, openChannel(visit, id), { kind: kind as MessageRef['kind'], id: ref_id });
  },

  'GET /channels/{id}/ref-candidates': (visit) => ({
    cards: candidates(visit, openChannel(visit, visit.path.id), visit.query.get('q') ?? ''),
  }),

  'GET /channels/{id}/sessions/{thread_id}': (visit) => {
    const { company, path } = visit;
    const { sharedSessions } = openChannel(visit, path.id);
    // Sharing is what opens a session here, so even its owner gets nothing by this path until it
    // is shared in this channel.
    const id = find(sharedSessions, (one) => one === path.thread_id, 'session here');
    const thread = threadIn(company, id);
    const machine = company.machines.find((one) => one.id === thread.machine_id);
    // The log passes through sharedLog rather than going out as stored. Names that cannot be found
    // become empty strings.
    return {
      title: thread.title,
      owner_name: company.members.find(({ personId }) => personId && personId === machine?.ownerId)?.name ?? '',
      project_name: company.projects.find((project) => project.id === thread.project_id)?.name ?? '',
      model: thread.model,
      branch: thread.branch,
      events: sharedLog(thread, company.logs.get(thread.id)),
    };
  },

  'PUT /channels/{id}/sessions/{thread_id}': (visit) => {
    const { channel, id } = ownSession(visit);
    // Sharing again adds no second entry, though the channel is told all the same.
    if (!channel.sharedSessions.includes(id)) channel.sharedSessions.push(id);
    tellChannel(visit, channel, 'channel.sessions_changed');
  },

  'DELETE /channels/{id}/sessions/{thread_id}': (visit) => {
    const { channel, id } = ownSession(visit);
    channel.sharedSessions = channel.sharedSessions.filter((one) => one !== id);
    tellChannel(visit, channel, 'channel.sessions_changed');
  },
};
