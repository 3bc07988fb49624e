import type { LogEvent } from '@/core/session/log/log-event';

/** The logs, by session. Each is written when somebody first reads it, as a test may start hundreds of hubs. */
export class LogShelf {
  readonly #logs = new Map<string, LogEvent[]>();
  readonly #writers = new Map<string, () => LogEvent[]>();

  add(session: string, write: () => LogEvent[]) {
    this.#writers.set(session, write);
  }

  get(session: string): LogEvent[] {
    const log = this.#logs.get(session) ?? this.#writers.get(session)?.() ?? [];
    this.#logs.set(session, log);
    return log;
  }
}
