import type { BackgroundJob } from '@/core/session/log/background-jobs';
import type { TodoItem } from '@/core/session/log/log-item';

export function planProgress(todos: TodoItem[]) {
  const first = (wanted: TodoItem['status']) => todos.find(({ status }) => status === wanted);
  const done = todos.filter(({ status }) => status === 'completed').length;
  return {
    done,
    total: todos.length,
    current: (first('in_progress') ?? first('pending'))?.text ?? '',
    finished: done > 0 && done === todos.length,
  };
}

/** The start of the job that has run longest. */
export const longestSince = (jobs: BackgroundJob[]): string | undefined =>
  jobs
    .flatMap(({ since = '' }) => (Number.isNaN(Date.parse(since)) ? [] : since))
    .sort((a, b) => Date.parse(a) - Date.parse(b))[0];
