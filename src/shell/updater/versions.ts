// A version is three numbers, and perhaps a build label that is ignored: "1.4.0", "1.4.0+77".
const VERSION = /^(0|[1-9]\d{0,8})\.(0|[1-9]\d{0,8})\.(0|[1-9]\d{0,8})(?:\+[a-z\d.-]{1,64})?$/i;

const numbersOf = (version: string) => VERSION.exec(version)?.slice(1, 4).map(Number);

export const isVersion = (text: string) => VERSION.test(text);

/** The version without its build label. */
export const core = (version: string) => version.split('+', 1)[0]!;

/** Below 0, 0 or above 0, as sorting wants it. Invalid versions sort first. */
export function compareVersions(a: string, b: string): number {
  const left = numbersOf(a);
  const right = numbersOf(b);
  if (!left || !right) return Number(!!left) - Number(!!right);
  return Math.sign(left.map((number, place) => number - right[place]!).find(Boolean) ?? 0);
}

export const isNewer = (a: string, b: string) => isVersion(a) && isVersion(b) && compareVersions(a, b) > 0;
