// The time zone of a phone in a unit test.
import vm from 'node:vm';

/** Jest hands each test file a copy of the environment. The clock follows the real one, which other files share. */
const env = vm.runInThisContext('process.env') as NodeJS.ProcessEnv;
const { TZ } = env;

export function setTimeZone(zone: string | undefined) {
  if (zone === undefined) delete env.TZ;
  else env.TZ = zone;
}

afterAll(() => setTimeZone(TZ));
