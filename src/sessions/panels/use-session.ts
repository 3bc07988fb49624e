import { useQuery } from '@tanstack/react-query';

import { machinesQuery, threadQuery } from '@/core/hub/threads/queries';
import type { Thread } from '@/core/session/thread';
import { useProjectKey } from '@/data/projects/use-project-key';
import { useFocused } from '@/ui/hooks/use-on-screen';

export const GIT_WAIT = {
  offline: "The session's device is offline. Git and files show again when it is back.",
  notStarted: 'Changes and files show once the session has started.',
  archived: 'This session is archived: its working copy may be gone.',
};

/** Why the working copy cannot be shown now, or null when it can. */
function awayText({ state, work_dir }: Thread) {
  if (state === 'offline' || state === 'archived') return GIT_WAIT[state];
  return work_dir ? null : GIT_WAIT.notStarted;
}

/** A session that lists no repositories has one working copy, whose name is empty. */
export const panelRepos = ({ repos }: Thread) => (repos.length > 0 ? repos.map(({ name }) => name) : ['']);

export function pickRepo(thread: Thread, wanted?: string) {
  const repos = panelRepos(thread);
  return repos.find((repo) => repo === wanted) ?? repos[0] ?? '';
}

/** What every panel needs of its session. */
export function useSession(id: string) {
  const subscribed = useFocused();
  const thread = useQuery({ ...threadQuery(id), subscribed });
  const machines = useQuery({ ...machinesQuery, subscribed }).data;
  const t = thread.data;
  const away = t ? awayText(t) : null;
  return {
    thread,
    t,
    machine: machines?.find((machine) => machine.id === t?.machine_id),
    projectKey: useProjectKey()(t?.project_id),
    repos: t ? panelRepos(t) : [],
    away,
    live: t !== undefined && away === null,
  };
}
