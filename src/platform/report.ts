// What fails without a word to the person is written to the phone's log (`adb logcat -s ReactNativeJS`). To send it
// somewhere else as well, begin here.

/**
 * The engine's own messages name only code. Any other message may hold a secret or somebody's words, and is left out.
 */
const ABOUT_CODE = /^(Cannot (read|set) propert|[\w.$()]+ is not (a function|iterable|an object|defined))/;
const FRAME = /^\s+at .*:\d+:\d+\)?$/;
const FRAMES_MAX = 3;

interface Failure {
  name: string;
  message: string;
  stack: string;
  /** The code of a refusal by the hub, or of a failure in one of the phone's modules. */
  code: string;
  status: number;
}

/** `where` is a place in the app, such as "keep the colours": never anything that a person or the hub has said. */
export function report(error: unknown, where: string) {
  const { name = 'Error', message = '', stack = '', code, status }: Partial<Failure> = Object(error);
  const what = [name, status, code, ABOUT_CODE.test(message) && message].filter(Boolean).join(' ');
  const frames = stack.split('\n').filter((line) => FRAME.test(line));
  const line = [`${where}: ${what}`, ...frames.slice(0, FRAMES_MAX)].join('\n');
  // The hub and the network fail now and then. That is no fault of the app, and not worth a warning.
  if (status === undefined) console.warn(line);
  else console.info(line);
}

/** For a failure that changes nothing for the person: `promise.catch(reported('forget the kept sign-in'))`. */
export const reported = (where: string) => (error: unknown) => report(error, where);

const told = new Set<string>();

/** An answer of the hub that lacked a field, or had one of another type. Each such field is told once. */
export function reportMended(call: string, field: string) {
  const line = `${call}: the hub's answer was mended at "${field}"`;
  if (told.has(line)) return;
  told.add(line);
  console.info(line);
}
