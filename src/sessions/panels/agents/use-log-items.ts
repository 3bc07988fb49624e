import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { threadLogQuery } from '@/core/hub/threads/log';
import { LogItemBuilder } from '@/core/session/log/log-item-builder';
import { useFocused } from '@/ui/hooks/use-on-screen';

/** The items of a session's log and what its helpers are doing. A streamed word changes neither. */
export function useLogItems(id: string) {
  const log = { ...threadLogQuery(useQueryClient(), id), subscribed: useFocused() };
  const { data: events, error } = useQuery({ ...log, select: ({ events }) => events });
  const { data: progress } = useQuery({ ...log, select: ({ progress }) => progress });
  const { data: hasOlder } = useQuery({ ...log, select: ({ hasOlder }) => hasOlder });
  const [builder] = useState(() => new LogItemBuilder());
  return { items: events && builder.update(events), progress, hasOlder, error };
}
