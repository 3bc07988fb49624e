const AT_LATEST_MS = 1000;

/** Calls `run` when nothing more urgent waits. Gives the function that cancels this. */
export function whenIdle(run: () => void) {
  const wait = requestIdleCallback(run, { timeout: AT_LATEST_MS });
  return () => cancelIdleCallback(wait);
}
