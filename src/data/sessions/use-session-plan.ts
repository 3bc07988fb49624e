import { useQuery } from '@tanstack/react-query';

import type { ThreadLog } from '@/core/session/log/log-event';
import { planMark } from '@/core/session/log/todo-tracker';
import { useKept } from '@/ui/hooks/use-kept';
import { useListening } from '@/ui/hooks/use-on-screen';

import { threadPlanQuery } from './queries';
import type { ThreadPlan } from './records';
import { useLog } from './use-log';

const markOf = ({ events }: ThreadLog) => planMark(events);

/**
 * The agent's plan, read again whenever the log tells of a change. Until that has come, the plan before it stays. If there
 * was none, nobody knows yet whether there is one now.
 */
export function useSessionPlan(thread: string): ThreadPlan | undefined {
  const mark = useLog(thread, markOf);
  const { data } = useQuery({
    ...threadPlanQuery(thread, mark ?? 0),
    enabled: mark !== undefined,
    subscribed: useListening(),
  });
  const before = useKept(data).value;
  return data ?? (before?.current ? before : undefined);
}
