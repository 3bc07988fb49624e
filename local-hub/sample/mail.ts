// The company's mailboxes with what people out there write: harbour masters, suppliers, an auditor and machines.
import type { MailAddress, Mailbox, MailDraft, MailFolder, MailMessage } from '@/data/mail/records';

import { byId } from '../hub-error';
import type { CompanySeed } from '../seed';
import type { HubFile } from './attachments';
import { sampleAttachments } from './attachments';
import { TIDEWATER } from './people';
import { ago, DAY, HOUR } from './times';

/**
 * Builds the sample mail of one company: mailboxes, conversations, mails, drafts and the files
 * that they name. Short sketches refer to people, boxes, folders and files by key, and sampleMail
 * turns them into records whose ids are derived from those keys, so a key has to be spelt the same
 * way on both sides. A sketch becomes one thread plus a mail per letter, and a reply quotes the
 * mail before it. The mails of all threads are then sorted into one list by date. A company other
 * than Tidewater gets empty lists.
 */
export interface HubMailbox extends Omit<Mailbox, 'unread' | 'can_send' | 'folders'> {
  /**
   * Neither the box nor its folders carry an unread count; in this data, what is unread stands
   * only in the flags of the single mails. The right to send depends on who asks, so it is kept in
   * readers and not as one field of the box.
   */
  folders: Omit<MailFolder, 'unread'>[];
  /** For each reader, by user id, whether they may also send from it. */
  readers: Record<string, boolean>;
}

/**
 * A thread holds no list of its mails, so thread_id is the way from a conversation to its
 * messages.
 */
export interface HubMail extends MailMessage {
  thread_id: string;
}

/**
 * The folder is not a field of the thread, because mails of one conversation can lie in different
 * folders: a question in the inbox, its answer in sent.
 */
export interface HubMailThread {
  id: string;
  mailbox_id: string;
  subject: string;
}

/**
 * The sample drafts leave thread_id out, so none of them is tied to a conversation.
 */
export interface HubDraft extends MailDraft {
  /** Who writes it, by user id. */
  writer: string;
  /** The conversation that it answers. */
  thread_id?: string;
}

/**
 * The lists refer to each other by id: mails to threads and folders, threads to mailboxes,
 * attachments to mailFiles. An id that changes in one list has to change in the others too.
 */
interface MailData {
  mailboxes: HubMailbox[];
  mailThreads: HubMailThread[];
  /** The oldest first. */
  mails: HubMail[];
  drafts: HubDraft[];
  /** The files, under the ids by which mails name them. */
  mailFiles: HubFile[];
}

/**
 * Gives the same id that samplePeople gives a member of Tidewater: "mara" becomes
 * "tidewater-mara". In any other form, the readers of a box and the writer of a draft would match
 * no member.
 */
const member = (name: string) => `${TIDEWATER}-${name}`;

/**
 * The keys serve twice, as the role of a folder and as the end of its id, so the inbox of box-mara
 * is "box-mara-inbox". sampleMail builds ids with "inbox" and "sent" literally; rename a key here
 * and those mails point to no folder.
 */
const FOLDERS = { inbox: 'Inbox', sent: 'Sent', archive: 'Archive', spam: 'Spam', trash: 'Trash' };

/** The system folders, and those that people made. */
const folders = (box: string, ...own: string[]) => [
  ...Object.entries(FOLDERS).map(([role, name]) => ({ id: `${box}-${role}`, name, role })),
  ...own.map((name) => ({ id: `${box}-${name.toLowerCase().replaceAll(' ', '-')}`, name, role: '' })),
];

/**
 * An id must be "box-" and the value of box in a sketch, since sampleMail joins them that way. The
 * boxes differ on purpose-relevant points: a label can be empty or only blanks, the state can be
 * ready, syncing or failing, and both readers of the station reports may read but not send.
 */
const MAILBOXES: HubMailbox[] = [
  {
    id: 'box-mara',
    label: '',
    address: 'mara@tidewater.example',
    shared: false,
    state: 'ready',
    folders: folders('box-mara', 'Certificates', 'Travel'),
    readers: { [member('mara')]: true },
  },
  {
    id: 'box-support',
    label: 'Harbour support',
    address: 'support@tidewater.example',
    shared: true,
    state: 'ready',
    folders: folders('box-support', 'Waiting for parts'),
    readers: { [member('mara')]: true, [member('jonas')]: true, [member('ines')]: true },
  },
  {
    id: 'box-stations',
    label: 'Station reports',
    address: 'stations@tidewater.example',
    shared: true,
    state: 'syncing',
    folders: folders('box-stations'),
    readers: { [member('mara')]: false, [member('yuki')]: false },
  },
  {
    id: 'box-orders',
    label: '  ',
    address: 'orders@tidewater.example',
    shared: true,
    state: 'failing',
    folders: folders('box-orders'),
    readers: { [member('mara')]: true, [member('tom')]: true },
  },
];

/**
 * Letters name their people by these keys. Where a key equals the name of a box, as with mara,
 * support and orders, sampleMail takes a letter from it in that box as an outgoing one. The key
 * station differs from the box stations, so reports count as received. The station also has no
 * name, which makes quoted fall back to its address.
 */
const WORLD = {
  siobhan: { name: 'Siobhán Keane', address: 'siobhan.keane@portofcork.example' },
  pieter: { name: 'Pieter van der Meulen', address: 'havenmeester@denhelder.example' },
  luc: { name: 'Luc Bonnafous', address: 'l.bonnafous@port-sete.example' },
  auditor: { name: 'Dr. Annegret Wolff', address: 'wolff@measuring-body.example' },
  seals: { name: 'Brightwater Seals & Gaskets', address: 'sales@brightwater-seals.example' },
  ferry: { name: 'Celtic Crossing', address: 'no-reply@celtic-crossing.example' },
  letter: { name: 'Harbour Technology Weekly', address: 'hello@harbour-weekly.example' },
  prize: { name: 'PRIZE DEPARTMENT', address: 'winner@you-won-a-yacht.example' },
  station: { address: 'gauge@stations.tidewater.example' },
  mara: { name: 'Mara Lindqvist', address: 'mara@tidewater.example' },
  jonas: { name: 'Jonas Okafor', address: 'jonas@tidewater.example' },
  ines: { name: 'Inês Carvalho', address: 'ines@tidewater.example' },
  orders: { name: 'Tidewater orders', address: 'orders@tidewater.example' },
  support: { name: 'Tidewater support', address: 'support@tidewater.example' },
} satisfies Record<string, MailAddress>;

/**
 * WORLD is checked with satisfies and not annotated, so its keys stay literal, and a letter from
 * somebody who is not listed does not compile.
 */
type Who = keyof typeof WORLD;

/**
 * The text holds only what this letter adds; sampleMail appends the quotation of the letter
 * before. Flags that are left out become false in the finished mail.
 */
interface Letter {
  from: Who;
  to: Who[];
  cc?: Who[];
  /** Minutes ago. */
  at: number;
  text: string;
  /**
   * Passed on unchanged: the quotation of earlier letters goes into the plain text only.
   */
  html?: string;
  /**
   * Set by hand. Nothing here searches the HTML for pictures from other servers, so a letter with
   * such HTML has to say so itself.
   */
  remoteImages?: true;
  /** Ids of sample files. */
  files?: string[];
  unread?: true;
  starred?: true;
}

/**
 * The folder is written as folders forms its ids, in lower case with hyphens: "Waiting for parts"
 * is "waiting-for-parts" here. It is a plain string that the compiler does not compare with the
 * folders of the box, so a misspelt one yields a folder_id that no folder has.
 */
interface Sketch {
  box: 'mara' | 'support' | 'stations' | 'orders';
  subject: string;
  /** The end of the folder's id; the inbox unless told. */
  folder?: string;
  /**
   * The oldest first. A reply quotes its predecessor by the place in this list and not by time;
   * since at counts minutes back from now, its values fall from one letter to the next.
   */
  letters: Letter[];
}

/**
 * The position of a name becomes the last twelve digits of its id: file-flood is at 1, so its id
 * ends in 000000000001. Changing the order changes the ids. A name that is not listed has the
 * position -1, and its id would end in 0000000000-1, the same for each such file.
 */
const FILES = ['file-quay', 'file-flood', 'file-gauge', 'file-readings', 'file-tides'];

/** The id under which mails name a sample file. The app finds pictures in a mail's HTML by the form of their ids. */
const fileId = (file: string) => `f11e0000-0000-4000-8000-${String(FILES.indexOf(file)).padStart(12, '0')}`;

/**
 * Both pictures come from another server, one of them a single pixel with a reader's number in its
 * address, which is why the letter with this HTML sets remoteImages. The layout is fixed at a
 * width of 720, in two columns of 360.
 */
const NEWSLETTER = `<table width="720" cellpadding="0" cellspacing="0" style="font-family:Georgia,serif;border:1px solid #ccd">
<tr><td colspan="2" style="background:#0b3954;color:#fff;padding:24px"><h1 style="margin:0">Harbour Technology Weekly</h1>
<img src="https://pictures.harbour-weekly.example/masthead.png" width="680" height="80" alt="A quay at dawn"></td></tr>
<tr><td width="360" style="padding:16px;vertical-align:top"><h2>Who owns the tide?</h2>
<p>Three ports have published their water levels, and a fourth asks whether it may.</p>
<p><a href="https://harbour-weekly.example/tide">Read on</a></p></td>
<td width="360" style="padding:16px;vertical-align:top"><h2>Radar or float?</h2>
<p>We left both in a storm for eleven days. One of them sank.</p></td></tr>
</table><img src="https://count.harbour-weekly.example/open.gif?reader=4711" width="1" height="1" alt="">`;

/**
 * sampleMail compares a letter's HTML with this very constant to decide whether to add file-quay
 * as an inline attachment, so a letter must use it unaltered. It calls fileId while the module
 * loads and therefore has to stand below FILES and fileId.
 */
const PICTURE_MAIL = `<div dir="ltr"><p>Dear Mara,</p><p>this is what the quay looked like at <b>04:12</b>. The alarm came at 04:16.</p>
<p><img src="/api/v1/mail/attachments/${fileId('file-quay')}?inline=1" alt="The quay under water" width="960"></p>
<p>Four minutes are two steps of the stairs, as you know.</p><p>Siobhán</p></div>`;

/**
 * The position decides the id of a thread. A conversation that is inserted in the middle renumbers
 * those after it, the argument and the reports included, so a new one is least disruptive at the
 * end.
 */
const sketches: Sketch[] = [
  {
    box: 'support',
    subject: 'Alarm came four minutes after the water',
    letters: [
      {
        from: 'siobhan',
        to: ['support'],
        cc: ['mara'],
        at: 4 * DAY,
        text: 'Good morning,\n\nthe alarm for high water came late again last night. I have attached the readings and the tide table we go by.\n\nCan you tell me what happened? The pilots ask me every day.\n\nKind regards\nSiobhán Keane\nHarbour master, Port of Cork',
        files: ['file-readings', 'file-tides'],
      },
      {
        from: 'support',
        to: ['siobhan'],
        at: 4 * DAY - 95,
        text: 'Hello Siobhán,\n\nthank you for the readings. Alarms wait for a batch that runs every five minutes. We are changing that now.\n\nInês',
      },
      { from: 'siobhan', to: ['support'], at: 3 * DAY, text: 'Before the equinox, please.' },
      {
        from: 'support',
        to: ['siobhan'],
        cc: ['mara', 'jonas'],
        at: 2 * DAY,
        text: 'Before the equinox. Jonas and Mara are on it, both in copy.',
      },
      {
        from: 'siobhan',
        to: ['support'],
        cc: ['mara'],
        at: 52,
        text: 'Dear Mara,\n\nthis is what the quay looked like at 04:12. The alarm came at 04:16.\n\nFour minutes are two steps of the stairs, as you know.\n\nSiobhán',
        html: PICTURE_MAIL,
        files: ['file-gauge'],
        unread: true,
        starred: true,
      },
    ],
  },
  {
    box: 'mara',
    subject: 'Your visit on the 12th: what we would like to see',
    letters: [
      {
        from: 'auditor',
        to: ['mara'],
        at: 26 * HOUR,
        text: 'Dear Ms Lindqvist,\r\n\r\nfor the type approval I would like to see, in this order:\r\n\r\n1. the test bench at work, not tidied up\r\n2. the temperature test at -25 °C\r\n3. proof that nobody can change a reading unseen\r\n\r\nPlease plan two full days.\r\n\r\nAnnegret Wolff',
        unread: true,
      },
    ],
  },
  {
    box: 'mara',
    subject: '',
    letters: [{ from: 'jonas', to: ['mara'], at: 31 * HOUR, text: 'Forgot the subject. Also forgot the attachment.' }],
  },
  {
    box: 'mara',
    subject: 'Harbour Technology Weekly: Who owns the tide?',
    letters: [
      {
        from: 'letter',
        to: ['mara'],
        at: 2 * DAY,
        text: 'Who owns the tide?\nThree ports have published their water levels.\n\nRadar or float?\nWe left both in a storm for eleven days. One of them sank.',
        html: NEWSLETTER,
        remoteImages: true,
      },
    ],
  },
  {
    box: 'mara',
    subject: 'Booking C-88213: Roscoff to Cork, 2 adults, 1 car with a gauge on the roof',
    folder: 'travel',
    letters: [
      {
        from: 'ferry',
        to: ['mara'],
        at: 3 * DAY,
        text: 'Your booking is confirmed.\n\nPlease be at the gate 90 minutes before departure. Loads on the roof must not be higher than 2.10 m.',
        files: ['file-tides'],
      },
    ],
  },
  {
    box: 'orders',
    subject: 'Re: 400 gaskets, sea blue',
    letters: [
      {
        from: 'seals',
        to: ['orders'],
        at: 6 * DAY,
        text: 'We have 360 in black and 40 in blue. Shall we send both?',
      },
      { from: 'orders', to: ['seals'], at: 6 * DAY - 30, text: 'Yes, both. The colour does not matter under water.' },
    ],
  },
  {
    box: 'support',
    subject: 'Station Sète reports 1,900 km from the sea',
    folder: 'waiting-for-parts',
    letters: [
      {
        from: 'luc',
        to: ['support'],
        at: 8 * DAY,
        text: 'Bonjour,\n\nyour map shows our gauge in the Alps. It is quite wet here, so I think it is not.\n\nLuc',
        files: ['file-flood'],
        unread: true,
      },
    ],
  },
  {
    box: 'mara',
    subject: 'Certificate of calibration, bench 3',
    folder: 'certificates',
    letters: [
      {
        from: 'auditor',
        to: ['mara'],
        at: 20 * DAY,
        text: 'Please find the certificate attached.',
        files: ['file-tides'],
      },
    ],
  },
  {
    box: 'mara',
    subject: 'YOU HAVE WON A YACHT (42 FEET)',
    folder: 'spam',
    letters: [
      { from: 'prize', to: ['mara'], at: 5 * HOUR, text: 'Reply with your bank details to claim it.', unread: true },
    ],
  },
  {
    box: 'mara',
    subject: 'Lunch menu, last week',
    folder: 'trash',
    letters: [{ from: 'ines', to: ['mara'], at: 9 * DAY, text: 'Soup, soup, soup, fish, soup.' }],
  },
  {
    box: 'mara',
    subject: 'Tide table for the spring',
    folder: 'archive',
    letters: [
      {
        from: 'mara',
        to: ['pieter'],
        at: 15 * DAY,
        text: 'Here is the new one. The old one had the moon in it twice.',
      },
      { from: 'pieter', to: ['mara'], at: 14 * DAY, text: 'Dank je! I did wonder.' },
    ],
  },
];

/**
 * Speakers alternate by position: the first line and every second one after it are Pieter's, the
 * others come from support. Inserting a line swaps the speakers of those below it.
 */
const ARGUMENT = [
  'The new gauge stands too close to the fog horn. Every time it sounds, the water rises by 2 cm.',
  'It can’t be the horn. Radar does not hear.',
  'Then explain the 2 cm.',
  'The horn stands on the same pole. The pole shakes.',
  'So it is the horn.',
  'It is the pole.',
  'I shall have a second pole put up. Who pays for it?',
  'We do, if we may put a gauge on the old one as well.',
  'Agreed. What would you measure there?',
  'The horn.',
];

/** Two people who answer each other above the whole conversation so far. */
const argument: Sketch = {
  box: 'support',
  subject: 'Re: Re: The horn and the gauge',
  letters: ARGUMENT.map((text, at) => {
    // Here at is the position in ARGUMENT, not a time. Without "as const" the names would widen to
    // string and no longer fit Who.
    const [from, to] = at % 2 === 0 ? (['pieter', 'support'] as const) : (['support', 'pieter'] as const);
    // The first letter is twelve days old and each further one seven hours younger. The tenth
    // comes 63 hours after the first, so it still lies more than nine days back.
    return { from, to: [to], at: 12 * DAY - at * 7 * HOUR, text };
  }),
};

/** What the stations send every morning, enough for a list that scrolls. */
const reports: Sketch[] = Array.from({ length: 45 }, (_, n) => {
  // Five places in turn make nine reports for each of them among the 45.
  const place = ['Cork', 'Den Helder', 'Sète', 'Kiel', 'Leith'][n % 5];
  // The values follow from n, so they are the same on each run. The battery runs from 98 down to
  // 92 and starts again. The highest water stays between 3.10 and 3.99: n = 1 gives 3.47, n = 2
  // gives 3.84, and n = 3 wraps round to 3.31.
  const text = `Station ${place}\nReadings: 1440 of 1440\nBattery: ${98 - (n % 7)} %\nHighest water: ${(3.1 + ((n * 37) % 90) / 100).toFixed(2)} m`;
  // The newest is four hours old, and each further one is five hours older, up to 224 hours for
  // the last.
  const letter: Letter = { from: 'station', to: ['mara'], at: 4 * HOUR + n * 5 * HOUR, text };
  // Letter allows only true for unread, so the three newest get the flag by a spread and the rest
  // go without it.
  return { box: 'stations', subject: `Daily report ${place}`, letters: [n < 3 ? { ...letter, unread: true } : letter] };
});

/**
 * Holds just what differs between drafts; sampleMail adds the writer, the mailbox and the empty cc
 * and bcc. The last one has no subject, text or recipient, so code that shows drafts must cope
 * with all three missing.
 */
const DRAFTS: (Pick<HubDraft, 'id' | 'subject' | 'body' | 'state' | 'error'> & {
  to: Who[];
  at: number;
  files?: string[];
})[] = [
  {
    id: 'draft-audit',
    subject: 'Re: Your visit on the 12th',
    body: 'Dear Dr. Wolff,\n\nthe bench will look exactly as',
    state: 'draft',
    to: ['auditor'],
    at: 3 * HOUR,
    files: ['file-gauge'],
  },
  {
    id: 'draft-failed',
    subject: 'Invoice 2291',
    body: 'Please find it attached.',
    state: 'failed',
    error: 'The server of brightwater-seals.example does not take mail from us.',
    to: ['seals'],
    at: 2 * DAY,
  },
  { id: 'draft-empty', subject: '', body: '', state: 'draft', to: [], at: 16 * DAY },
];

/** A plain text as mail programs quote it. */
export function quoted({ from, date, text }: Pick<MailMessage, 'from' | 'date' | 'text'>): string {
  // A line that is already quoted gets a bare ">", a new one "> " with a space. "Agreed." thus
  // becomes "> Agreed." and, one reply later, ">> Agreed.", so the number of signs tells the
  // depth. Splitting at \r?\n also drops the carriage returns of mails that have them.
  const lines = text.split(/\r?\n/).map((line) => (line.startsWith('>') ? `>${line}` : `> ${line}`));
  // Taking ten characters relies on a date that begins with the day, in the form 2030-01-31. The
  // address steps in only where the name is missing; an empty name would stay empty.
  return `On ${date.slice(0, 10)}, ${from.name ?? from.address} wrote:\n${lines.join('\n')}`;
}

/**
 * Line breaks and other runs of white space become one space before the cut, so they do not use up
 * the 140 characters: "Bonjour,\n\nyour map" gives "Bonjour, your map". The cut may fall within a
 * word.
 */
export const snippetOf = (text: string) => text.replace(/\s+/g, ' ').trim().slice(0, 140);

/**
 * The order of the steps matters: the files come first because attach looks them up, and the
 * sorting comes after the last thread has added its mails.
 */
export function sampleMail(company: CompanySeed): MailData {
  const data: MailData = { mailboxes: [], mailThreads: [], mails: [], drafts: [], mailFiles: [] };
  if (company.id !== TIDEWATER) return data;
  // Copies each box one level deep. A new label or state stays within this result, while folders
  // and readers are still the objects in MAILBOXES.
  data.mailboxes = MAILBOXES.map((box) => ({ ...box }));

  // Attachments go by short names such as "file-quay", but mails need ids of the form that fileId
  // makes, so each file is copied under its new id.
  data.mailFiles = sampleAttachments().attachments.map((file) => ({ ...file, id: fileId(file.id) }));
  const attach = (names: string[]) =>
    names.map((name) => {
      // Picks the three fields that a mail shows of a file. The file's name is called title for a
      // moment because name already stands for the short name.
      const { id, name: title, size } = byId(data.mailFiles, fileId(name), 'file');
      return { id, name: title, size };
    });

  // In this callback at is the position of the conversation; the age of a letter is letter.at
  // further down.
  [...sketches, argument, ...reports].forEach(({ box, subject, folder = 'inbox', letters }, at) => {
    // Counts from 1 across the joined list: the eleven sketches are mail-1 to mail-11, the
    // argument is mail-12, and the reports are mail-13 to mail-57.
    const thread_id = `mail-${at + 1}`;
    const mailbox_id = `box-${box}`;
    data.mailThreads.push({ id: thread_id, mailbox_id, subject });
    // Declared anew for each conversation, so that its first letter quotes nothing.
    let before: MailMessage | undefined;
    letters.forEach(({ from, to, cc = [], text, html, files: names = [], ...letter }, number) => {
      // The snippet is taken from the letter's own text, so a list shows the new words and not the
      // quotation. Only where the folder is the inbox does a letter from the box itself go to
      // sent: the answers from support lie in "box-support-sent", whereas Mara's letter in the
      // archived thread stays in "box-mara-archive".
      const mail: HubMail = {
        id: `${thread_id}-${number + 1}`,
        thread_id,
        from: WORLD[from],
        to: to.map((who) => WORLD[who]),
        cc: cc.map((who) => WORLD[who]),
        date: ago(company, letter.at),
        snippet: snippetOf(text),
        html,
        text: before ? `${text}\n\n${quoted(before)}` : text,
        unread: letter.unread ?? false,
        starred: letter.starred ?? false,
        remote_images: letter.remoteImages ?? false,
        attachments: [
          ...attach(names).map((file) => ({ ...file, inline: false })),
          ...attach(html === PICTURE_MAIL ? ['file-quay'] : []).map((file) => ({ ...file, inline: true })),
        ],
        folder_id: `${mailbox_id}-${folder === 'inbox' && from === box ? 'sent' : folder}`,
      };
      data.mails.push(mail);
      // Keeps the finished mail with its quotations, not the bare letter. The next reply therefore
      // quotes the whole history, and the first line of the argument ends up nine signs deep in
      // the tenth mail.
      before = mail;
    });
  });
  // Threads were added one after another, so their mails are not yet in order of time. Comparing
  // dates as text is right as long as they share one format in which earlier days sort first.
  data.mails.sort((a, b) => a.date.localeCompare(b.date));

  // The drafts are all Mara's and lie in her own box. Their people and files are resolved through
  // WORLD and attach, as for mails, and an absent list of files becomes an empty one.
  data.drafts = DRAFTS.map(({ to, at, files: names = [], ...draft }) => ({
    ...draft,
    writer: member('mara'),
    kind: 'new',
    mailbox_id: 'box-mara',
    to: to.map((who) => WORLD[who]),
    cc: [],
    bcc: [],
    updated_at: ago(company, at),
    attachments: attach(names),
  }));
  return data;
}
