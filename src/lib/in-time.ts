/** Some calls of the phone may never end. This stops waiting for one, but does not stop the call. */
export async function inTime<Result>(promise: Promise<Result>, ms = 10_000): Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(new Error('This took too long.')), ms);
  });
  try {
    return await Promise.race([promise, late]);
  } finally {
    clearTimeout(timer);
  }
}
