// The clock of a phone in a unit test: its time zone, and fake time that passes when the test says so.
import vm from 'node:vm';

/** Jest hands each test file a copy of the environment. The clock follows the real one, which other files share. */
const env = vm.runInThisContext('process.env') as NodeJS.ProcessEnv;
const { TZ } = env;

export function setTimeZone(zone: string | undefined) {
  if (zone === undefined) delete env.TZ;
  else env.TZ = zone;
}

afterAll(() => setTimeZone(TZ));

/** Lets fake time pass, with everything that happens meanwhile. `setImmediate` must be a real one. */
export async function pass(ms: number) {
  let over = false;
  setTimeout(() => (over = true), ms);
  await settle();
  while (!over) {
    jest.advanceTimersToNextTimer();
    await settle();
  }
}

/** Lets time pass until a promise has settled. */
export async function done<Result>(promise: Promise<Result>): Promise<Result> {
  let over = false;
  const end = () => void (over = true);
  promise.then(end, end);
  while (!over) await pass(20);
  return promise;
}

/** Plays something in fake time, which passes as soon as all wait for it. */
export async function inFakeTime<Result>(play: () => Promise<Result>): Promise<Result> {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask', 'performance'] });
  try {
    return await done(play());
  } finally {
    jest.useRealTimers();
  }
}

/** Waits for something that takes longer on a busy machine, without a time limit of its own. */
export async function until(isSo: () => boolean) {
  while (!isSo()) await settle();
}

/** Lets everything happen that needs no time to pass. */
async function settle() {
  for (let turn = 0; turn < 4; turn++) await new Promise((resolve) => setImmediate(resolve));
}

/** How many milliseconds of a processor some work takes: on a busy machine about as many as on an idle one. */
export function processorTime(work: () => void): number {
  const start = process.cpuUsage();
  work();
  const { user, system } = process.cpuUsage(start);
  return (user + system) / 1000;
}
