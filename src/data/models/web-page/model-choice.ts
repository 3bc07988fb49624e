import type { Options } from '../model-choice';
import { defaultEffortOf, effortsOf } from '../model-choice';

/** The efforts to offer. Where the agent's default is none of them, an empty one stands for it. */
export function effortLevels(options: Options, value: string, effort: string, force = false): string[] {
  const efforts = effortsOf(options, value);
  const offersDefault = efforts.length > 0 && !defaultEffortOf(options, value) && (effort === '' || force);
  return offersDefault ? ['', ...efforts] : efforts;
}
