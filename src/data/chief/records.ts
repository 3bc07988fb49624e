// A project's Chief: an agent of the company that keeps track of the project, talks with its people in one session and
// starts sessions for the work.
import type { ThreadState } from '@/core/session/thread';
import type { IssueRecord } from '@/data/issues/records';

export interface ChiefChatRecord {
  /** Missing for a project without one. */
  chief?: ProjectChief;
  /** The session of the chat, once it has begun. */
  thread_id?: string;
  /** The person is one of those whom the Chief answers to. */
  can_write: boolean;
  /** "running", "waiting_for_device", or any other word for idle. */
  state?: string;
  running_on?: { name: string };
  /** The Chief's last turn did not finish. `name` is the device on which it ran. */
  last_turn_lost?: { left?: string; name: string };
}

export interface ProjectChief {
  project_id: string;
  project_key: string;
  project_name: string;
  agent_id: string;
  agent_name: string;
  /** The Chief's role; may be empty. */
  agent_title: string;
  agent_avatar: string;
  agent_color: string;
  /** Whether it may start work without asking. */
  freedom: 'unrestricted' | 'restricted';
}

export interface ChiefWork {
  /** Any part may be missing or empty. */
  brief?: { goals?: string; running_work?: string; open_questions?: string };
  lanes: ChiefLane[];
  decisions: { id: string; title: string; short_id: string }[];
  /** The issues that the Chief is to do. */
  issues: Pick<IssueRecord, 'id' | 'ref' | 'title'>[];
}

/** A session that the Chief started for the project. */
export interface ChiefLane {
  thread_id: string;
  title: string;
  state: ThreadState;
  /** May be empty, as may the next two. */
  device_name: string;
  branch: string;
  /** What the session said last. */
  last_line: string;
  can_nudge: boolean;
  can_stop: boolean;
  updated_at: string;
}

export interface ChiefMessage {
  text: string;
  /** The ids of uploaded files. */
  attachments?: string[];
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /projects/{id}/chief/chat': { answer: ChiefChatRecord };
    'POST /projects/{id}/chief/chat': { body: ChiefMessage; answer: { thread_id: string } };
    'GET /projects/{id}/chief/work': { answer: ChiefWork };
    'POST /threads/{id}/nudge': { answer: void };
  }
}
