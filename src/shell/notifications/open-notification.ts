import type { QueryClient } from '@tanstack/react-query';

import { keptAccounts } from '@/core/hub/account/kept-accounts';
import { meQuery } from '@/core/hub/people/queries';
import { quietly } from '@/lib/quietly';
import { openPath } from '@/shell/open-path';
import { showToast } from '@/ui/components/toasts';

import type { PushData } from './notification-routes';
import { pathFor } from './notification-routes';

/**
 * Opens what was tapped, unless it is for another account: it would open under the wrong name. The tap may have started
 * the app, so the hub is asked who is shown.
 */
export const openNotification = (client: QueryClient, data: PushData) =>
  quietly('open a notification', async () => {
    const path = pathFor(data);
    if (path === null) return;
    const { person_id: person } = data;
    if (person !== undefined && person !== (await client.ensureQueryData(meQuery)).person_id) {
      const owner = (await keptAccounts()).find(({ personId }) => personId === person);
      const whose = owner && `${owner.name || owner.email}. Switch to that account first.`;
      return showToast(`This is for ${whose ?? 'an account that has signed out.'}`);
    }
    openPath(path);
  });
