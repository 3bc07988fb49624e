// Time as it passes on the phone.
import fs from 'node:fs';

/** Linux tells here how long this process has waited for a processor, in nanoseconds. */
const WAITED = '/proc/self/schedstat';
const tells = fs.existsSync(WAITED);

/** In ms, without those in which the machine was busy with something else: a phone is no slower for that. */
export function now(): number {
  const waited = tells ? Number(fs.readFileSync(WAITED, 'utf8').split(' ')[1]) : 0;
  return performance.now() - waited / 1e6;
}
