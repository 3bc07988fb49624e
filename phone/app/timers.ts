// Timers and frames of the app. They end with the phone, and what fails in them is the app's fault and not this one's.
export class Timers {
  private readonly running = new Map<number, NodeJS.Timeout | NodeJS.Immediate>();
  private last = 0;
  private ended = false;

  constructor(private readonly onError: (error: unknown) => void) {}

  private start(begin: (run: () => void) => NodeJS.Timeout | NodeJS.Immediate, callback: () => void, again = false) {
    if (this.ended) return 0;
    const id = ++this.last;
    const run = () => {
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
      (run) => setTimeout(run, delay),
      () => callback(...args),
    );

  every = (callback: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) =>
    this.start(
      (run) => setInterval(run, delay),
      () => callback(...args),
      true,
    );

  soon = (callback: (...args: unknown[]) => void, ...args: unknown[]) =>
    this.start(
      (run) => setImmediate(run),
      () => callback(...args),
    );

  clear = (id: number) => {
    const timer = this.running.get(id);
    this.running.delete(id);
    // Node tells the two kinds apart, the phone does not.
    clearTimeout(timer as NodeJS.Timeout);
    clearImmediate(timer as NodeJS.Immediate);
  };

  end() {
    this.ended = true;
    for (const id of [...this.running.keys()]) this.clear(id);
  }
}
