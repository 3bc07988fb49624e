// The company's mail as the hub sends it. Times are ISO texts.

export interface MailAddress {
  /** May be empty. */
  name?: string;
  address: string;
}

export interface MailFolder {
  id: string;
  name: string;
  /** "inbox", "trash", "spam" and the like; empty for a folder that people made. */
  role: string;
  unread: number;
}

export interface Mailbox {
  id: string;
  /** The name that the company gave it; may be blank. */
  label: string;
  address: string;
  unread: number;
  /** Several people read it. */
  shared: boolean;
  state: 'new' | 'syncing' | 'ready' | 'failing' | 'paused';
  /** The person may send from it, not only read it. */
  can_send: boolean;
  folders: MailFolder[];
}

export interface Mailboxes {
  mailboxes: Mailbox[];
  /** The company lets the person add mailboxes. */
  can_connect: boolean;
}

/** A conversation in a list. */
export interface MailThread {
  id: string;
  /** May be empty. */
  subject: string;
  participants: string[];
  unread: boolean;
  starred: boolean;
  /** How many messages it has. */
  count: number;
  /** Set when it has files. */
  attachments?: unknown;
  last_at: string;
  /** The beginning of its latest message. */
  snippet: string;
  mailbox_id: string;
}

export interface MailFile {
  id: string;
  name: string;
  /** In bytes. */
  size: number;
}

export interface MailMessage {
  id: string;
  from: MailAddress;
  to: MailAddress[];
  cc: MailAddress[];
  date: string;
  snippet: string;
  /** Without it the plain text is shown. */
  html?: string;
  text: string;
  unread: boolean;
  starred: boolean;
  /** The HTML loads pictures from other servers. */
  remote_images: boolean;
  /** An `inline` one is a picture inside the HTML. */
  attachments: (MailFile & { inline: boolean })[];
  folder_id: string;
}

/** A whole conversation, the newest message last. */
export interface MailThreadRecord {
  subject: string;
  mailbox_id: string;
  messages: MailMessage[];
}

export type MailKind = 'new' | 'reply' | 'reply_all' | 'forward';

export interface DraftText {
  /** The mailbox that it is sent from. */
  mailbox_id: string;
  to: MailAddress[];
  cc: MailAddress[];
  bcc: MailAddress[];
  subject: string;
  /** Plain text. */
  body: string;
}

export interface MailDraft extends DraftText {
  id: string;
  kind: MailKind;
  /** "draft" while it is written, "failed" when it could not be sent; any other word while it is being sent. */
  state: string;
  error?: string;
  updated_at: string;
  attachments: MailFile[];
}

/** An answer names the message that it answers. */
export type NewDraft =
  { kind: 'new'; mailbox_id: string } | { kind: Exclude<MailKind, 'new'>; mailbox_id: string; message_id: string };

export interface MailFilter {
  view: 'inbox' | 'starred' | 'sent' | 'archive' | 'spam' | 'trash' | 'all';
  mailbox?: string;
  folder?: string;
  /** Words to search for. */
  q?: string;
  unread?: boolean;
}

/** "delete" is for ever; "move" needs a folder. */
export type MailAction =
  'read' | 'unread' | 'star' | 'unstar' | 'archive' | 'trash' | 'delete' | 'spam' | 'inbox' | 'move';

export interface MailIssue {
  id: string;
  project_key: string;
  number: number;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /mail/mailboxes': { answer: Mailboxes };
    'GET /mail/threads': { query: MailFilter; answer: { threads: MailThread[] } };
    'GET /mail/threads/{id}': { query: { images?: true }; answer: MailThreadRecord };
    'POST /mail/threads/{id}/actions': { body: { action: MailAction; folder_id?: string }; answer: void };
    'POST /mail/threads/{id}/issue': {
      body: { project_id: string; title?: string };
      answer: MailIssue;
    };
    'POST /mail/threads/{id}/share': { body: { channel_id: string; note?: string }; answer: void };
    'GET /mail/drafts': { answer: { drafts: MailDraft[] } };
    'POST /mail/drafts': { body: NewDraft; answer: MailDraft };
    'GET /mail/drafts/{id}': { answer: MailDraft };
    'PATCH /mail/drafts/{id}': { body: DraftText; answer: MailDraft };
    'DELETE /mail/drafts/{id}': { answer: void };
    'POST /mail/drafts/{id}/send': { body: { delay_seconds: number }; answer: void };
    'POST /mail/drafts/{id}/undo': { answer: void };
  }
}
