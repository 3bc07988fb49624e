// The product's own release notes.
import type { WhatsNewNote } from '@/data/whats-new/records';

import type { CompanySeed } from '../seed';
import { people } from './people';
import { dayIn } from './times';

/**
 * `unseen` is left out because it can hold the state of one reader only, while `seenBy` lets one
 * note serve the whole company.
 */
export interface PublishedNote extends Omit<WhatsNewNote, 'unseen'> {
  /** The ids of the members who have seen it. */
  seenBy: string[];
}

/**
 * The offsets run -2, -23, -61, so a newer note belongs at the top. The first has an empty
 * `seenBy` and is new to everybody.
 */
export function sampleWhatsNew(company: CompanySeed): { whatsNew: PublishedNote[] } {
  // Swaps the first two characters of a person's id for the company's: `p-ann` in `acme` becomes
  // `acme-ann`. Both older notes share this one array, so changing it through one changes the
  // other.
  const everybody = people.map(({ id }) => `${company.id}-${id.slice(2)}`);
  return {
    whatsNew: [
      {
        id: 'note-4-2',
        date: dayIn(company, -2),
        title: 'Let a computer in with your phone',
        items: [
          'Choose “Sign in with your phone” on any computer, type its code in the app and tap the number.',
          'Accounts on one phone now show how much waits in each of them.',
        ],
        seenBy: [],
      },
      {
        id: 'note-4-1',
        date: dayIn(company, -23),
        title: 'Sessions say why they stopped',
        items: ['A session that waits for a limit names the time at which it goes on.'],
        seenBy: everybody,
      },
      {
        id: 'note-4-0',
        date: dayIn(company, -61),
        title: 'Computers of the company',
        items: [
          'Servers that belong to the company run sessions for everybody who may start them.',
          'A computer can say in which permission modes others work on it.',
          'Runners update themselves while no session is at work.',
        ],
        seenBy: everybody,
      },
    ],
  };
}
