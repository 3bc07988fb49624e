import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { machinesQuery, threadsQuery } from '@/core/hub/threads/queries';
import { startBranchesQuery } from '@/data/devices/start-branches';
import { issueByIdQuery } from '@/data/issues/queries';
import { defaultMachine } from '@/data/models/prefill';
import { modelCatalogQuery } from '@/data/models/queries';
import { setChoiceStore } from '@/data/models/remembered-choice';
import { repositoriesQuery } from '@/data/repositories/queries';
import { fileChoiceStore } from '@/lib/choice-file';

import type { Chosen } from './start-form';
import { NOTHING_CHOSEN, startForm } from './start-form';
import { useStartProjects } from './use-start-projects';

setChoiceStore(fileChoiceStore('orvane-session-choices.json'));

/** The ids with which the form is opened. */
export interface StartParams {
  project?: string;
  issue?: string;
  machine?: string;
}

export type Choose = (change: Partial<Chosen>) => void;

/**
 * Holds the person's choices and reads what they depend on. It gives no form while it loads, or when there is no
 * device.
 */
export function useStartForm(params: StartParams) {
  const [chosen, setChosen] = useState<Chosen>({ ...NOTHING_CHOSEN, deviceId: params.machine });
  const choose: Choose = (change) => setChosen((before) => ({ ...before, ...change }));

  const machines = useQuery(machinesQuery);
  const sessions = useQuery(threadsQuery());
  const wantedIssue = useQuery({
    ...issueByIdQuery(params.project ?? '', params.issue ?? ''),
    enabled: !!params.issue,
  });
  const models = useQuery(modelCatalogQuery);

  const projects = useStartProjects(params.project ?? wantedIssue.data?.project_id, sessions.data);
  const devices = machines.data ?? [];
  const { projectId = '' } = chosen;
  const likely = projectId || projects.likelyId;
  const ofProject = useQuery({ ...repositoriesQuery(likely), enabled: !!likely, retry: false });
  const { data: repositories = [] } = ofProject;

  // What the form opens with depends on all of these reads, so it waits for them. After that it stays as it is: no late
  // answer, no lost right and no device that goes offline takes away the text under the person's fingers, or changes the
  // project, the device or the model.
  const reads = [sessions, wantedIssue, models, ...(projectId ? [] : [ofProject])];
  const loaded = projects.known && !!machines.data && !reads.some(awaited);
  if (loaded && !projectId && projects.firstId) choose({ projectId: projects.firstId });
  const device = devices.find(({ id }) => id === chosen.deviceId);
  const usual = device ?? defaultMachine(devices, sessions.data ?? []);
  if (loaded && usual !== device) choose({ deviceId: usual?.id });

  const issue = wantedIssue.data?.project_id === projectId ? wantedIssue.data : undefined;
  const { data: facts } = useQuery({
    ...startBranchesQuery(device?.id ?? '', projectId, chosen.scope),
    enabled: !!device?.online && repositories.length > 0,
  });

  return {
    loaded,
    error: machines.error ?? projects.error,
    issueError: wantedIssue.data ? null : wantedIssue.error,
    projects,
    project: projects.all?.find(({ id }) => id === projectId),
    devices,
    issue: wantedIssue.data,
    form:
      device && projectId
        ? startForm({ projectId, device, issue, catalogue: models.data?.models ?? [], repositories, facts }, chosen)
        : undefined,
    choose,
  };
}

/**
 * Whether the first try of a read is still on its way. The form can do without the answer, and does not wait for
 * further tries.
 */
const awaited = (read: { isLoading: boolean; failureCount: number; errorUpdateCount: number }) =>
  read.isLoading && read.failureCount + read.errorUpdateCount === 0;
