import { useQuery } from '@tanstack/react-query';

import { machinesQuery } from '@/core/hub/threads/queries';
import type { Thread } from '@/core/session/thread';

/** The computer on which a session runs, when the person may know of it. */
export const useMachineOf = ({ machine_id }: Thread) =>
  useQuery({ ...machinesQuery, select: (machines) => machines.find(({ id }) => id === machine_id) }).data;
