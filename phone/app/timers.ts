// Timers and frames of the app. They end with the phone, and what fails in them is the app's fault and not this one's.
import timers from 'node:timers';

type Timer = NodeJS.Timeout | NodeJS.Immediate;

/** What the app puts off for no longer belongs to what it does just now, like the opening of a screen after a sheet. */
const A_MOMENT_MS = 400;

export class Timers {
  private readonly running = new Map<number, Timer>();
  private readonly moments = new Set<number>();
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

  /** The app's own way to put something off. */
  putOff = (callback: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) => {
    const id = this.after(callback, delay, ...args);
    if (delay > 0 && delay <= A_MOMENT_MS) this.moments.add(id);
    return id;
  };

  /** Whether the app has put something off for a moment. */
  isWaiting() {
    for (const id of this.moments) if (!this.running.has(id)) this.moments.delete(id);
    return this.moments.size > 0;
  }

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
