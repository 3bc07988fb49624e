// How the command palette of the platform's web page reaches a session's panel: by an event of the window.
import { useEffect, useEffectEvent } from 'react';

import type { SessionGitCommand } from '@/data/sessions/web-page/git-commands';
import { recordOf } from '@/lib/wire-data';

export const SESSION_GIT_EVENT = 'orvane:session-git';

export const askSessionGit = (threadId: string, command: SessionGitCommand) =>
  void window.dispatchEvent(new CustomEvent(SESSION_GIT_EVENT, { detail: { threadId, command } }));

export function useSessionGitCommand(threadId: string, handler: (command: SessionGitCommand) => void) {
  const handle = useEffectEvent(handler);
  useEffect(() => {
    function hear(event: Event) {
      const asked = recordOf((event as CustomEvent).detail);
      if (asked.threadId === threadId && asked.command) handle(asked.command as SessionGitCommand);
    }
    window.addEventListener(SESSION_GIT_EVENT, hear);
    return () => window.removeEventListener(SESSION_GIT_EVENT, hear);
  }, [threadId]);
}
