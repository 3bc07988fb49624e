// What several parts of the screen read from the log, worked out once for all of them.
import { backgroundTasks } from '@/core/session/log/background-jobs';
import type { TodoItem } from '@/core/session/log/log-item';
import { currentTodos } from '@/core/session/log/todo-tracker';
import { turnStartedAt } from '@/core/session/log/turn-tally';
import { eventsFact } from '@/data/sessions/use-log';

export const NO_TODOS: TodoItem[] = [];

export const todosIn = eventsFact(currentTodos);
export const jobsIn = eventsFact(backgroundTasks);
export const turnStartIn = eventsFact(turnStartedAt);
