// How the hub is asked for what the person has done on GitHub, when the answer was lost.
import type { Arrival } from '@/core/hub/changes/arrival';
import { lasting, newIn } from '@/core/hub/changes/arrival';
import { meQuery } from '@/core/hub/people/queries';

import { pullActionsQuery } from './queries';
import type { PullAction, PullActionBody } from './records';

export const actionArrival = lasting(
  'pull action',
  (client, pull: string, body: PullActionBody): Arrival<PullAction, string[]> => {
    const event = body.action === 'review' ? body.event : undefined;
    const isOwn = ({ via, user_name }: PullAction) =>
      via !== 'agent' && user_name === client.getQueryData(meQuery.queryKey)?.user.name;
    const { find, ...arrival } = newIn(
      client,
      pullActionsQuery(pull),
      // What GitHub has refused can be tried again.
      (one) => one.action === body.action && one.details.event === event && one.status !== 'error' && isOwn(one),
    );
    return {
      ...arrival,
      async find(known) {
        const done = await find(known);
        if (done?.status === 'running') throw new Error('GitHub has not answered yet.');
        return done;
      },
    };
  },
);
