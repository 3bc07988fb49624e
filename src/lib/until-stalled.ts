export const STALLED_AFTER_MS = 60_000;

/**
 * Lets a transfer take as long as it needs, but not stand still. The transfer calls `moved` as it goes on. Its signal
 * aborts when it has not moved for a minute, or when `cancel` aborts.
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
