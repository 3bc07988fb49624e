// The pull requests that the hub keeps itself, of repositories that live on it.
import type { OrvanePull } from '@/data/pulls/orvane/records';

import type { CompanySeed } from '../seed';
import type { Author } from './people';
import { TIDEWATER, userId } from './people';
import { ago, DAY, HOUR } from './times';

/**
 * Provides the pull requests of Tidewater's repositories, and none for other companies. The
 * sketches state what is particular to each one, and sampleOrvanePulls adds defaults, an id, an
 * age and the links to author and session. The field mine is left out because it depends on who is
 * looking.
 */
export type HubOrvanePull = Omit<OrvanePull, 'mine'>;

/**
 * Any field of a pull request may be given to replace a default; those named here without a
 * question mark have none and must be given.
 */
interface Sketch extends Partial<HubOrvanePull> {
  project_id: string;
  /**
   * Has to be unique within its project, since project and number alone form the id. The
   * repository is not part of it.
   */
  number: number;
  title: string;
  head: string;
  /** Nobody: the author has left. */
  by?: Author;
  /** The number of its session. */
  session?: number;
  /** Minutes since its last change. */
  quiet: number;
}

/**
 * Between them they cover open, merged and closed ones, with and without a session, and one
 * without an author.
 */
const sketches: Sketch[] = [
  {
    project_id: 'gauge',
    number: 42,
    title: 'Save the last samples when the power goes',
    by: 'mara',
    session: 14,
    head: 'orvane/save-the-last-samples-when-the-p',
    quiet: 48,
    body: 'A night without power left a gap of up to four minutes.\n\nThe page is written as soon as the voltage drops. There is enough charge for **three** pages.',
  },
  {
    project_id: 'gauge',
    number: 43,
    title:
      'Move the bubbler driver to the new bus interface, and keep the eleven boards of the first series working, which have no DMA',
    by: 'mara',
    // The computer of this session is away.
    session: 28,
    head: 'orvane/move-the-bubbler-driver-to-the-n',
    quiet: 15 * HOUR,
  },
  {
    project_id: 'gauge',
    number: 39,
    title: 'Filter waves out of the float gauge',
    by: 'mara',
    session: 38,
    head: 'orvane/filter-waves-out-of-the-float-ga',
    quiet: 12 * DAY,
    state: 'merged',
    merged_sha: '9e3779b97f4a7c15f39cc0605cedc834',
  },
  {
    project_id: 'gauge',
    number: 31,
    title: 'Say which sensor has failed',
    head: 'sensor-names',
    quiet: 90 * DAY,
    state: 'closed',
  },
  {
    project_id: 'harbour',
    number: 12,
    title: 'Answer station pages from the nearest harbour',
    by: 'mara',
    session: 24,
    repo: 'harbour-api',
    head: 'orvane/slow-station-page-on-phones',
    quiet: DAY + 4 * HOUR,
  },
  {
    project_id: 'harbour',
    number: 11,
    title: 'Ring alarms within a second',
    by: 'mara',
    repo: 'harbour-api',
    head: 'quick-alarms',
    quiet: 6 * DAY,
  },
  {
    project_id: 'relay',
    number: 5,
    title: 'Keep raw waveforms for two years',
    by: 'jonas',
    session: 16,
    head: 'orvane/cost-of-keeping-raw-waveforms-of',
    quiet: 2 * HOUR,
  },
];

/**
 * Defaults come first and the sketch last, so number 39 stays "merged" although "open" stands
 * above. Number 42 of gauge becomes "orvane-pull-gauge-42" with the thread "t-tidewater-14".
 * Without an author or a session, author_id or thread_id is undefined, and no id is made up.
 */
export const sampleOrvanePulls = (company: CompanySeed): { orvanePulls: HubOrvanePull[] } => ({
  orvanePulls:
    company.id !== TIDEWATER
      ? []
      : sketches.map(({ by, session, quiet, ...pull }) => ({
          id: `orvane-pull-${pull.project_id}-${pull.number}`,
          state: 'open',
          author_id: by && userId(by),
          updated_at: ago(company, quiet),
          repo: '',
          base: 'main',
          body: '',
          merged_sha: '',
          thread_id: session === undefined ? undefined : `t-${company.id}-${session}`,
          ...pull,
        })),
});
