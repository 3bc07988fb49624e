/*
 * Serves the mailboxes that a person may read, with their conversations and files. Access hangs on
 * the readers of a mailbox, and a conversation is reached through the mailbox it lies in. Folder,
 * unread mark and star are kept on the single mails, so what a conversation shows is worked out
 * from its mails for each request. Actions change those mails and then notify the readers. Turning
 * a mail into an issue or a channel message hands the work to the handlers of those areas.
 */
import type { Mailbox, MailAddress, MailFilter, MailThread } from '@/data/mail/records';

import type { MemberCalls, MemberVisit, Visitor } from '../calls';
import { byId, find, requireTexts } from '../hub-error';
import type { HubMail, HubMailbox, HubMailThread } from '../sample/mail';
import { channelCalls } from './channels';
import { issueCalls } from './issues';
import { isAdmin } from './people';
import { openProject } from './projects';

/**
 * Adds the type of the file download to the shared call list, with a raw Response as its answer.
 * It has no effect at run time.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /mail/attachments/{id}': { query: { inline?: 1 }; answer: Response };
  }
}

const MOST_THREADS = 100;

// Mailboxes

const isReader = ({ userId }: Visitor, { readers }: HubMailbox) => Object.hasOwn(readers, userId);

/**
 * A mailbox that the person may not read gives the same error as one that does not exist.
 */
export const openMailbox = (visit: Visitor, id: string) =>
  find(visit.company.mailboxes, (box) => box.id === id && isReader(visit, box), 'mailbox');

/**
 * The list of readers is left out of the answer; the person learns only whether they may send.
 */
function shownMailbox({ company, userId }: Visitor, { readers, ...box }: HubMailbox): Mailbox {
  const unreadIn = (folder: string) =>
    company.mails.filter(({ folder_id, unread }) => unread && folder_id === folder).length;
  return {
    ...box,
    unread: unreadIn(folderWith(box, 'inbox')),
    can_send: readers[userId] ?? false,
    folders: box.folders.map((folder) => ({ ...folder, unread: unreadIn(folder.id) })),
  };
}

export const folderWith = ({ folders }: Pick<HubMailbox, 'folders'>, role: string) =>
  find(folders, (folder) => folder.role === role, 'folder').id;

export function tellMail({ hub, company }: MemberVisit, { id, readers }: HubMailbox) {
  // Readers are stored by member id, but announce asks about person ids, so they are translated
  // first.
  const people = company.members.flatMap((member) => (Object.hasOwn(readers, member.id) ? [member.personId] : []));
  hub.announce(company, { type: 'mail.changed', data: { id } }, (personId) => people.includes(personId));
}

// Conversations

export function openMailThread(visit: Visitor, id: string) {
  const thread = byId(visit.company.mailThreads, id, 'conversation');
  const mails = visit.company.mails.filter(({ thread_id }) => thread_id === id);
  // Opening the mailbox is also the access check: if it throws, neither the conversation nor its
  // mails reach the caller.
  return { thread, mails, box: openMailbox(visit, thread.mailbox_id) };
}

const nameOf = ({ name, address }: MailAddress) => name || address;

/**
 * Sums up a conversation from the mails given. They must come oldest first, as the last one
 * supplies the date and the snippet. Inline files do not count as attachments, and without others
 * the field is undefined, not false.
 */
function listed({ id, subject, mailbox_id }: HubMailThread, mails: HubMail[]): MailThread {
  const last = mails.at(-1);
  return {
    id,
    subject,
    mailbox_id,
    participants: [...new Set(mails.map(({ from }) => nameOf(from)))],
    unread: mails.some(({ unread }) => unread),
    starred: mails.some(({ starred }) => starred),
    count: mails.length,
    attachments: mails.some(({ attachments }) => attachments.some(({ inline }) => !inline)) || undefined,
    last_at: last?.date ?? '',
    snippet: last?.snippet ?? '',
  };
}

/**
 * Collects the readable mailboxes, groups their mails by conversation, then filters, sorts by the
 * latest mail and cuts the list. The cut comes last, so it keeps the newest of those that fit.
 */
function threadsIn(visit: Visitor, query: URLSearchParams): MailThread[] {
  const { company } = visit;
  const asked = (name: keyof MailFilter) => query.get(name);
  const view = asked('view') ?? 'inbox';
  const words = asked('q')?.toLowerCase();
  const boxes = company.mailboxes.filter(
    (box) => isReader(visit, box) && (!asked('mailbox') || box.id === asked('mailbox')),
  );
  const folders = boxes.flatMap((box) => box.folders);
  // A given folder id takes the place of the view. Otherwise the view is read as a folder role,
  // with the inbox as default.
  const wanted = folders.filter(({ id, role }) => (asked('folder') ? id === asked('folder') : role === view));
  const inFolders = (list: { id: string }[]) => (mail: HubMail) => list.some(({ id }) => id === mail.folder_id);

  const byThread = new Map<string, HubMail[]>();
  // Only mails in folders of the chosen mailboxes are grouped, so conversations elsewhere end up
  // with no mails and drop out below. The order of company.mails is kept, which listed depends on.
  for (const mail of company.mails.filter(inFolders(folders))) {
    byThread.set(mail.thread_id, [...(byThread.get(mail.thread_id) ?? []), mail]);
  }
  return company.mailThreads
    .flatMap((thread) => {
      const mails = byThread.get(thread.id) ?? [];
      // One fitting mail is enough to show the whole conversation: with one mail in the inbox and
      // one in "Sent", the inbox view lists it with a count of 2. Stars are marks on mails and not
      // a folder, so that view is tested separately.
      const fits = view === 'starred' ? mails.some(({ starred }) => starred) : mails.some(inFolders(wanted));
      const text = [thread.subject, ...mails.flatMap((mail) => [nameOf(mail.from), mail.text])].join('\n');
      return fits && (!words || text.toLowerCase().includes(words)) ? listed(thread, mails) : [];
    })
    .filter(({ unread }) => unread || asked('unread') !== 'true')
    .sort((a, b) => b.last_at.localeCompare(a.last_at))
    .slice(0, MOST_THREADS);
}

function act(visit: MemberVisit<'POST /mail/threads/{id}/actions'>) {
  const { company, path, body } = visit;
  requireTexts(body, 'action');
  const { thread, mails, box } = openMailThread(visit, path.id);
  const move = (role: string) => {
    for (const mail of mails) {
      // A mail that the person has sent stays in "Sent", unless it is thrown away.
      const own = mail.from.address === box.address && role !== 'trash';
      // Moving a conversation to the inbox thus puts the received mails there and the mailbox's
      // own mails into "Sent".
      mail.folder_id = folderWith(box, own ? 'sent' : role);
    }
  };
  switch (body.action) {
    case 'read':
    case 'unread':
      // "unread" marks just the last mail and sets the earlier ones to read, while "read" clears
      // them all. Stars work the same way below.
      for (const mail of mails) mail.unread = body.action === 'unread' && mail === mails.at(-1);
      break;
    case 'star':
    case 'unstar':
      for (const mail of mails) mail.starred = body.action === 'star' && mail === mails.at(-1);
      break;
    case 'delete':
      // This removes the conversation and its mails from the data altogether. Moving it to the
      // trash is a different action.
      company.mails = company.mails.filter((mail) => !mails.includes(mail));
      company.mailThreads = company.mailThreads.filter((one) => one !== thread);
      break;
    case 'move': {
      // The folder is looked up in this conversation's mailbox, so mails can't be moved into a
      // folder of another one.
      const folder = byId(box.folders, body.folder_id, 'folder');
      for (const mail of mails) mail.folder_id = folder.id;
      break;
    }
    default:
      // Any other action is taken as the role of the target folder, so "trash" moves the mails to
      // the folder with that role.
      move(body.action);
  }
  tellMail(visit, box);
}

export const mailCalls: MemberCalls = {
  'GET /mail/mailboxes': (visit) => ({
    mailboxes: visit.company.mailboxes.filter((box) => isReader(visit, box)).map((box) => shownMailbox(visit, box)),
    can_connect: isAdmin(visit),
  }),

  'GET /mail/threads': (visit) => ({ threads: threadsIn(visit, visit.query) }),

  'GET /mail/threads/{id}': (visit) => {
    const { thread, mails } = openMailThread(visit, visit.path.id);
    const { subject, mailbox_id } = thread;
    return { subject, mailbox_id, messages: mails.map(({ thread_id: _, ...mail }) => mail) };
  },

  'POST /mail/threads/{id}/actions': act,

  'POST /mail/threads/{id}/issue': async (visit) => {
    const { path, body } = visit;
    const { thread, mails } = openMailThread(visit, path.id);
    const { key } = openProject(visit, body.project_id);
    // A missing title falls back to the subject, and an empty subject to the fixed text. An empty
    // title in the body is kept and then refused by the issue call.
    const title = body.title ?? (thread.subject || 'Mail without a subject');
    // Calling the normal handler with another path and body gives the issue its number, rank and
    // announcement like any other. The description is the text of the first mail.
    const issue = await issueCalls['POST /projects/{id}/issues']!({
      ...visit,
      path: { id: body.project_id },
      body: { title, description: mails[0]?.text },
    });
    return { id: issue.id, project_key: key, number: Number(issue.ref.split('-').at(-1)) };
  },

  'POST /mail/threads/{id}/share': async (visit) => {
    const { path, body } = visit;
    const { thread, mails } = openMailThread(visit, path.id);
    // The message shows the snippet of the latest mail, whereas an issue takes the text of the
    // first.
    const mail = `**${thread.subject || 'Mail without a subject'}**\n${mails.at(-1)?.snippet ?? ''}`;
    await channelCalls['POST /channels/{id}/messages']!({
      ...visit,
      path: { id: body.channel_id },
      body: { body: body.note ? `${body.note}\n\n${mail}` : mail },
    });
  },

  'GET /mail/attachments/{id}': ({ company, path }) => {
    const { content, content_type } = byId(company.mailFiles, path.id, 'file');
    // The content is a function and is called only when the file is downloaded.
    return new Response(content(), { headers: { 'Content-Type': content_type } });
  },
};
