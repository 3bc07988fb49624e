// Timers and frames of the app. They end with the phone, and what fails in them is the app's fault and not this one's.
import timers from 'node:timers';

type Timer = NodeJS.Timeout | NodeJS.Immediate;

export class Timers {
  private readonly running = new Map<number, Timer>();
  private last = 0;
  private ended = false;
  private paused = false;
  /** What has come due meanwhile. */
  private readonly due = new Map<number, () => void>();

  constructor(private readonly onError: (error: unknown) => void) {}

  private start(begin: (run: () => void) => Timer, callback: () => void, { again = false, waits = true } = {}) {
    if (this.ended) return 0;
    const id = ++this.last;
    const run = () => {
      if (!this.running.has(id)) return;
      if (this.paused && waits) return void this.due.set(id, run);
      if (!again) this.running.delete(id);
      try {
        callback();
      } catch (error) {
        this.onError(error);
      }
    };
    this.running.set(id, begin(run));
    return id;
  }

  after = (callback: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) =>
    this.start(
      (run) => timers.setTimeout(run, delay),
      () => callback(...args),
    );

  every = (callback: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) =>
    this.start(
      (run) => timers.setInterval(run, delay),
      () => callback(...args),
      { again: true },
    );

  soon = (callback: (...args: unknown[]) => void, ...args: unknown[]) =>
    this.start(
      (run) => timers.setImmediate(run),
      () => callback(...args),
      { waits: false },
    );

  clear = (id: number) => {
    const timer = this.running.get(id);
    this.running.delete(id);
    // Node tells the two kinds apart, the phone does not.
    timers.clearTimeout(timer as NodeJS.Timeout);
    timers.clearImmediate(timer as NodeJS.Immediate);
  };

  /** Android holds the timers and frames of an app that nobody sees. */
  pause() {
    this.paused = true;
  }

  resume() {
    this.paused = false;
    const due = [...this.due.values()];
    this.due.clear();
    for (const run of due) run();
  }

  end() {
    this.ended = true;
    for (const id of [...this.running.keys()]) this.clear(id);
  }
}
