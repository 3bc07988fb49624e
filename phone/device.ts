// What the phone keeps, whether or not the app runs.
import { Disk } from './app/disk';

export class Device {
  readonly disk = new Disk();
  /** What it keeps encrypted for the app. */
  readonly secrets = new Map<string, string>();
  clipboard = '';
}
