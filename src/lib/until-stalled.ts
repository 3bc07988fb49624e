export const STALLED_AFTER_MS = 60_000;

/**
 * A large file may take as long as it needs, but not stand still. The transfer calls `moved` as it goes, and its signal
 * aborts when it has not for a minute, or when `cancel` does.
 */
export async function untilStalled<Result>(
  transfer: (signal: AbortSignal, moved: () => void) => Promise<Result>,
  cancel?: AbortSignal,
): Promise<Result> {
  const controller = new AbortController();
  const stop = () => controller.abort();
  cancel?.addEventListener('abort', stop);
  let timer = setTimeout(stop, STALLED_AFTER_MS);
  try {
    return await transfer(controller.signal, () => {
      clearTimeout(timer);
      timer = setTimeout(stop, STALLED_AFTER_MS);
    });
  } finally {
    clearTimeout(timer);
  }
}
