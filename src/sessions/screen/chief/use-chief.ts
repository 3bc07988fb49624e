// The chat with a project's Chief is an ordinary session. Here is what sets it apart, and how a message reaches a Chief
// that no device can run.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import type { Thread } from '@/core/session/thread';
import { useStartProjectChiefChat } from '@/data/chief/changes';
import { projectChiefChatQuery } from '@/data/chief/queries';
import type { ChiefChatRecord } from '@/data/chief/records';
import { useFocused } from '@/ui/hooks/use-on-screen';

export interface ChiefSend {
  chat: ChiefChatRecord | undefined;
  waiting: boolean;
  /** What was sent while the chat waited for a device, oldest first. */
  queued: string[];
  error: Error | null;
  isPending: boolean;
  submittedAt: number;
  /** Sends the message to a Chief that no device can run. Gives nothing when the message can be sent like any other. */
  send: (text: string, attachments?: string[], offline?: boolean) => Promise<void> | undefined;
}

export interface Chief extends ChiefSend {
  /** Undefined when the session is no Chief's chat. */
  project: string | undefined;
  /** This is a Chief's chat, whose record is still on its way. */
  loading: boolean;
}

/** `named` is the project by whose Chief the person has opened this screen. */
export function useChief(thread: Thread | undefined, named: string | undefined): Chief {
  const candidate = named || (thread?.chief_chat ? thread.project_id : undefined);
  const { data: record, isPending } = useChiefChat(candidate ?? thread?.project_id ?? '');
  const project = candidate ?? (thread && record?.thread_id === thread.id ? record.chief?.project_id : undefined);
  const sender = useChiefSend(project ?? '');
  const chat = project && sender.chat?.chief?.project_id === project ? sender.chat : undefined;
  return { ...sender, project, chat, loading: candidate !== undefined && isPending };
}

/** Most projects have no Chief, so a failed read is neither told nor tried again. */
const useChiefChat = (project: string) =>
  useQuery({ ...projectChiefChatQuery(project), enabled: project !== '', retry: false, subscribed: useFocused() });

export function useChiefSend(project: string): ChiefSend {
  const { data: chat } = useChiefChat(project);
  const { mutateAsync, error, isPending, submittedAt } = useStartProjectChiefChat(project);
  const state = chat?.state;
  const waiting = state === 'waiting_for_device';

  const [queued, setQueued] = useState<string[]>([]);
  const [seen, setSeen] = useState(state);
  if (seen !== state) {
    setSeen(state);
    if (state && !waiting) setQueued([]);
  }

  function send(text: string, attachments: string[] = [], offline = false) {
    if (!waiting && !offline) return undefined;
    return mutateAsync({ text, attachments }).then(() => setQueued((texts) => [...texts, text]));
  }

  return { chat, waiting, queued, error, isPending, submittedAt, send };
}
