// What was said on the pull requests that the hub keeps itself.
import type { OrvanePullComment } from '@/data/pulls/orvane/records';

import type { CompanySeed } from '../seed';
import { authorOf } from './people';
import { ago, DAY, HOUR } from './times';

/**
 * The same two conversations come back for whichever company is passed; it only sets the moment
 * that the times are counted back from.
 */
export function samplePullComments(company: CompanySeed) {
  // `at` is how long ago the comment was written, not a date. `fields` is spread last, so it can
  // replace a default: comment 4 becomes imported that way.
  const comment = (number: number, at: number, author_name: string, body: string, fields = {}): OrvanePullComment => ({
    id: `pull-comment-${number}`,
    author_name,
    body,
    imported: false,
    created_at: ago(company, at),
    ...fields,
  });
  // Keyed by the pull request's id, with the oldest comment first. Numbers run on across both
  // lists, which keeps the comment ids unique.
  const pullComments: Record<string, OrvanePullComment[]> = {
    'orvane-pull-gauge-42': [
      comment(1, 5 * HOUR, 'Yuki Tanabe', 'Is there still enough charge at **−20 °C**?', authorOf('yuki')),
      comment(2, 4 * HOUR, 'Jonas Okafor', '@Scout can you find that in last winter’s readings?', authorOf('jonas')),
      comment(
        3,
        3 * HOUR,
        'Scout',
        'The coldest gauge held its voltage for 41 ms. One page takes 9.',
        authorOf('scout'),
      ),
    ],
    'orvane-pull-harbour-11': [
      comment(4, 8 * DAY, 'fogbank-sailor', 'Our alarm rang four minutes late in the last storm.', { imported: true }),
      comment(5, 7 * DAY, '', 'The queue was full.'),
    ],
  };
  return { pullComments };
}
