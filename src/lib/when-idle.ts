const AT_LATEST_MS = 1000;

/** Runs it when nothing more urgent waits. Gives the function that calls it off. */
export function whenIdle(run: () => void) {
  const wait = requestIdleCallback(run, { timeout: AT_LATEST_MS });
  return () => cancelIdleCallback(wait);
}
