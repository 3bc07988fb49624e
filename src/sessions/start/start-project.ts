// The project with which the form opens.
import type { Project } from '@/core/hub/projects/records';
import type { Thread } from '@/core/session/thread';
import type { ChoiceStore } from '@/lib/choice-file';
import { fileChoiceStore } from '@/lib/choice-file';

const KEY = 'orvane.start-project';

export const startProjectStore = fileChoiceStore('orvane-start-project.json');

export const rememberedStartProject = (store: ChoiceStore) => store.getItem(KEY);
export const rememberStartProject = (store: ChoiceStore, id: string) => store.setItem(KEY, id);

/**
 * For each project, by its id, whether the person may start sessions there. Projects of which that is not known yet are
 * missing.
 */
type StartAnswers = ReadonlyMap<string, boolean>;

export const startableProjects = (projects: readonly Project[], answers: StartAnswers) =>
  projects.filter(({ id }) => answers.get(id));

export const allAnswered = (projects: readonly Project[], answers: StartAnswers) =>
  projects.every(({ id }) => answers.has(id));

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
