// The project with which the form opens.
import type { Thread } from '@/core/session/thread';
import { fileChoiceStore } from '@/lib/choice-file';

const KEY = 'orvane.start-project';
const store = fileChoiceStore('orvane-start-project.json');

export const rememberedStartProject = () => store.getItem(KEY);
export const rememberStartProject = (id: string) => store.setItem(KEY, id);

/** The project that was chosen last, else that of the latest session, else the first. */
export function defaultStartProject<Startable extends { id: string }>(
  projects: readonly Startable[],
  rememberedId: string | null,
  sessions: readonly Pick<Thread, 'project_id' | 'updated_at' | 'created_at'>[],
): Startable | undefined {
  const byId = new Map(projects.map((project) => [project.id, project]));
  let latest = projects[0];
  let latestAt = -Infinity;
  for (const { project_id, updated_at, created_at } of sessions) {
    const at = Date.parse(updated_at || created_at);
    const project = at > latestAt && byId.get(project_id ?? '');
    if (project) [latest, latestAt] = [project, at];
  }
  return byId.get(rememberedId ?? '') ?? latest;
}
