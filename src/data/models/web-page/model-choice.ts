import type { Options } from '../model-choice';
import { defaultEffortOf, effortsOf } from '../model-choice';

/** The efforts to offer, with an empty one for the agent's default where that is not one of them. */
export function effortLevels(options: Options, value: string, effort: string, force = false): string[] {
  const efforts = effortsOf(options, value);
  const offersDefault = efforts.length > 0 && !defaultEffortOf(options, value) && (effort === '' || force);
  return offersDefault ? ['', ...efforts] : efforts;
}
