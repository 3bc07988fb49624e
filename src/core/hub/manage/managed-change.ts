import type { QueryKey } from '@tanstack/react-query';

import { useChange } from '@/core/hub/changes/use-change';
import type { CallResult } from '@/core/hub/client/api';

/** A change that no screen makes yet, and what it makes stale. Nothing looks for it when its answer is lost. */
export const useManagedChange = <Answer, Call = void>(
  refresh: QueryKey[] | ((call: Call) => QueryKey[]),
  send: (call: Call) => Promise<CallResult<Answer>>,
) => useChange({ send, arrival: 'No screen does it yet.', refresh });
