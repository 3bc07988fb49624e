import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { chiefMessageArrival, nudgeArrival } from './arrivals';
import { chiefKeys } from './queries';
import type { ChiefMessage } from './records';

/** Writes to the Chief outside a session: the first message, or one that waits for a device. */
export const useStartProjectChiefChat = (project: string) =>
  useChange({
    send: (body: ChiefMessage) => api.POST('/projects/{id}/chief/chat', { ...pathOf(project), body }),
    arrival: (client, message) => chiefMessageArrival(client, project, message),
    failure: 'Not sent',
    refresh: [chiefKeys.chat(project)],
    wait: false,
  });

/** Tells the session of a lane to carry on. */
export const useNudgeLane = (project: string) =>
  useChange({
    send: (thread: string) => api.POST('/threads/{id}/nudge', pathOf(thread)),
    arrival: nudgeArrival,
    failure: 'Not told to carry on',
    refresh: [chiefKeys.work(project)],
  });
