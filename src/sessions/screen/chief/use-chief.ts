// The chat with a project's Chief is an ordinary session. Here is what sets it apart, and how a message reaches a Chief
// that no device can run.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import type { CallState } from '@/core/hub/changes/latest-failure';
import type { Thread } from '@/core/session/thread';
import { useStartProjectChiefChat } from '@/data/chief/changes';
import { projectChiefChatQuery } from '@/data/chief/queries';
import type { ChiefChatRecord } from '@/data/chief/records';
import { useFocused } from '@/ui/hooks/use-on-screen';

export interface Chief extends CallState {
  /** Undefined when the session is no Chief's chat. */
  project: string | undefined;
  chat: ChiefChatRecord | undefined;
  /** What was sent while the chat waited for a device, oldest first. */
  queued: string[];
  /** Sends the message to a Chief that no device can run. Gives nothing when the message can be sent like any other. */
  send: (text: string, attachments: string[], offline: boolean) => Promise<void> | undefined;
}

/** `named` is the project by whose Chief the person has opened this screen. */
export function useChief(thread: Thread | undefined, named: string | undefined): Chief {
  const asked = named || thread?.project_id || '';
  const { data: record } = useQuery({
    ...projectChiefChatQuery(asked),
    enabled: asked !== '',
    // Most projects have no Chief, so a failed read is neither told nor tried again.
    retry: false,
    subscribed: useFocused(),
  });
  const isChiefs = named || thread?.chief_chat || (thread && record?.thread_id === thread.id);
  const project = (isChiefs && asked) || undefined;
  const chat = project && record?.chief ? record : undefined;
  const { mutateAsync, error, isPending, submittedAt } = useStartProjectChiefChat(asked);

  const state = chat?.state;
  const waiting = state === 'waiting_for_device';
  const [queued, setQueued] = useState<string[]>([]);
  const [seen, setSeen] = useState(state);
  if (seen !== state) {
    setSeen(state);
    if (state && !waiting) setQueued([]);
  }

  function send(text: string, attachments: string[], offline: boolean) {
    if (!waiting && !offline) return undefined;
    return mutateAsync({ text, attachments }).then(() => setQueued((texts) => [...texts, text]));
  }

  return { project, chat, queued, error, isPending, submittedAt, send };
}
