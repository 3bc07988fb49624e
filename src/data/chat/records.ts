// Conversations with their messages, and the inbox. Times are ISO texts.
import type { ByAgent } from '@/core/hub/people/records';
import type { Attachment } from '@/core/session/attachment';
import type { LogEvent } from '@/core/session/log/log-event';
import type { IssueRecord } from '@/data/issues/records';

export interface Channel {
  id: string;
  kind: 'dm' | 'group' | 'private' | 'open';
  /** Missing for a direct conversation. */
  name?: string;
  member_ids?: string[];
  /** Missing for a conversation of the whole company. */
  project_id?: string;
  created_at: string;
  unread: number;
}

export interface ChatMessage extends ByAgent {
  id: string;
  channel_id: string;
  /** The message that opened the thread which this one replies in. */
  thread_root_id?: string;
  author_id: string;
  /** The tool through which it was posted. */
  via?: string;
  /** Markdown; may be empty. */
  body: string;
  created_at: string;
  edited_at?: string;
  edited_by?: string;
  /** A deleted message keeps its place and shows no words. */
  deleted: boolean;
  mention_ids: string[];
  reactions?: Reaction[];
  files?: Attachment[];
  cards?: MessageCard[];
  reply_count: number;
}

export interface Reaction {
  emoji: string;
  /** In the order in which they reacted. */
  user_ids: string[];
}

/** What a message can name with "#". */
export interface MessageRef {
  kind: 'session' | 'issue' | 'pull' | 'event';
  id: string;
}

export interface MessageCard extends MessageRef {
  /** The person may open it. */
  access: boolean;
  title?: string;
  state?: string;
  updated_at?: string;
  /** The person's own session. */
  own?: boolean;
  /** The session is shared in this conversation. */
  shared_here?: boolean;
  owner_name?: string;
  project_key?: string;
  /** Of the issue or the pull request. */
  number?: number;
}

export interface NewChatMessage {
  body: string;
  thread_root_id?: string;
  mention_ids?: string[];
  attachment_ids?: string[];
  refs?: MessageRef[];
  /** Share the person's own sessions among the refs in the conversation. */
  share_sessions?: true;
}

export interface Mention {
  message: Pick<ChatMessage, 'id' | 'author_id' | 'body' | 'created_at'>;
  channel: Pick<Channel, 'id' | 'name' | 'project_id'>;
}

export interface InboxRecord {
  /** The mentions that the person has not read. */
  mentions: Mention[];
  /** Only when asked for. */
  read_mentions?: Mention[];
  assigned: IssueRecord[];
}

export interface NewChannel {
  name: string;
  private: boolean;
  /** Left out for a channel of the whole company. */
  project_id?: string;
}

/** A session that its owner shared in a conversation, as the members there may read it. */
export interface SharedSession {
  title: string;
  /** Empty when unknown, as is the model. */
  owner_name: string;
  project_name: string;
  model: string;
  branch: string;
  events: LogEvent[];
}

export interface NewGroupChat {
  user_ids: string[];
  name?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /channels': { query: { project_id?: string }; answer: { channels: Channel[] } };
    'POST /channels': { body: NewChannel; answer: Channel };
    'POST /dms': { body: { user_ids: string[] }; answer: Channel };
    'PUT /channels/{id}/read': { body: { message_id: string }; answer: void };
    'GET /channels/{id}/members': { answer: { user_ids: string[] } };
    'PUT /channels/{id}/members/{user_id}': { answer: void };
    'DELETE /channels/{id}/members/{user_id}': { answer: void };
    'GET /channels/{id}/messages': {
      query: { before?: string; limit: number };
      answer: { messages: ChatMessage[] };
    };
    'POST /channels/{id}/messages': { body: NewChatMessage; answer: ChatMessage };
    'GET /messages/search': { query: { q: string; by_agent_id?: string }; answer: { messages: ChatMessage[] } };
    'GET /messages/{id}': { answer: ChatMessage };
    'PATCH /messages/{id}': { body: { body: string }; answer: ChatMessage };
    'DELETE /messages/{id}': { answer: void };
    'GET /messages/{id}/replies': { answer: { messages: ChatMessage[] } };
    'GET /inbox': { query: { project_id?: string; read_mentions?: boolean }; answer: InboxRecord };
    'POST /messages/{id}/reactions': { body: { emoji: string; on: boolean }; answer: void };
    'POST /groups': { body: NewGroupChat; answer: Channel };
    'PATCH /channels/{id}': { body: { name: string }; answer: Channel };
    'POST /channels/{id}/leave': { answer: void };
    'POST /channels/{id}/typing': { body: { thread_root_id?: string }; answer: void };
    'GET /channels/{id}/cards/{kind}/{ref_id}': { answer: MessageCard };
    'GET /channels/{id}/ref-candidates': { query: { q: string }; answer: { cards: MessageCard[] } };
    'GET /channels/{id}/sessions/{thread_id}': { answer: SharedSession };
    'PUT /channels/{id}/sessions/{thread_id}': { answer: void };
    'DELETE /channels/{id}/sessions/{thread_id}': { answer: void };
  }
}
