import { keptAccounts } from '@/core/hub/account/kept-accounts';
import { shownPlace } from '@/core/hub/shown-place';
import { openPath } from '@/shell/open-path';
import { showToast } from '@/ui/components/toasts';

import type { PushData } from './notification-routes';
import { pathFor } from './notification-routes';

/** Opens what was tapped, unless it is for another account: it would open under the wrong name. */
export async function openNotification(data: PushData) {
  const path = pathFor(data);
  if (path === null) return;
  const { person_id: person } = data;
  const shown = shownPlace()?.person;
  if (person !== undefined && person !== shown) {
    const owner = (await keptAccounts()).find(({ personId }) => personId === person);
    if (owner) return showToast(`This is for ${owner.name || owner.email}. Switch to that account first.`);
    if (shown !== undefined) return showToast('This is for an account that has signed out.');
  }
  openPath(path);
}
