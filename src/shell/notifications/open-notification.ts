import type { QueryClient } from '@tanstack/react-query';

import { keptAccounts } from '@/core/hub/account/kept-accounts';
import { meQuery } from '@/core/hub/people/queries';
import { quietly } from '@/lib/quietly';
import { openPath } from '@/shell/open-path';
import { showToast } from '@/ui/components/feedback/toasts';

import type { PushData } from './notification-routes';
import { pathFor } from './notification-routes';

/**
 * Opens what was tapped, unless it is for another account or company than the one that is shown. The tap may have
 * started the app, so the hub is asked.
 */
export const openNotification = (client: QueryClient, data: PushData) =>
  quietly('open a notification', async () => {
    const path = pathFor(data);
    if (path === null) return;
    const { person_id: person, company_id: company } = data;
    const me = person === undefined ? undefined : await client.ensureQueryData(meQuery);
    if (me && person !== me.person_id) {
      const owner = (await keptAccounts()).find(({ personId }) => personId === person);
      const whose = owner && `${owner.name || owner.email}. Switch to that account first.`;
      return showToast(`This is for ${whose ?? 'an account that has signed out.'}`, 'danger');
    }
    if (me && company !== undefined && company !== me.workspace.id)
      return showToast('This is from another of your companies. Switch to that company first.', 'danger');
    openPath(path);
  });
