// What several parts of the screen read from the log, worked out once for all of them.
import { backgroundTasks } from '@/core/session/log/background-jobs';
import { currentTodos } from '@/core/session/log/todo-tracker';
import { turnStartedAt } from '@/core/session/log/turn-tally';
import { eventsFact } from '@/data/sessions/use-log';

export const todosIn = eventsFact(currentTodos);
export const jobsIn = eventsFact(backgroundTasks);
export const turnStartIn = eventsFact(turnStartedAt);
