/*
 * Builds the menu of a pull request on GitHub. The link to GitHub is there in every case;
 * updating, closing and reopening follow what `can` allows and go out through onAct, each with the
 * words to say once it is done.
 */
import { ON_GITHUB } from '@/data/issues/github-words';
import type { AbilityEntries } from '@/data/pulls/github/abilities';
import type { CompanyPull } from '@/data/pulls/github/records';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import type { SheetState } from '@/ui/components/sheets/sheet';
import { openAddress } from '@/ui/richtext/open-address';

import { CLOSE, REOPEN } from '../pull-blocks';

import type { Act } from './pull-keys';

interface PullMenuProps extends SheetState {
  item: CompanyPull;
  /** Missing while the hub has not said what the person may do. */
  can?: AbilityEntries;
  onAct: Act;
}

export function PullMenu({ item: { pull_request, head_sha }, can, onAct, ...menu }: PullMenuProps) {
  // Without `can` all three are undefined, which makes each `hidden` below true. Close and Reopen
  // need both `shown` and `may`, so a barred one disappears, while a barred update stays and gives
  // its reason as the detail.
  const { update, close, reopen } = can ?? {};
  return (
    <ActionMenu
      {...menu}
      title={pull_request.title}
      actions={[
        { id: 'github', label: ON_GITHUB, icon: 'external', onPress: () => openAddress(pull_request.url) },
        {
          id: 'update',
          label: 'Update the branch',
          detail: update?.may ? `Brings ${pull_request.base_ref} into it.` : update?.why,
          icon: 'refresh',
          hidden: !update?.shown,
          onPress: () => {
            // A barred update can still be pressed, since the entry is hidden by `shown` and not
            // by `may`.
            if (!update?.may) return;
            // An empty head_sha is sent as undefined, so that no empty commit name goes out.
            onAct({ action: 'update_branch', sha: head_sha || undefined }, 'Updating the branch: the checks run again');
          },
        },
        { ...CLOSE, hidden: !(close?.shown && close.may), onPress: () => onAct({ action: 'close' }, 'Closed') },
        { ...REOPEN, hidden: !(reopen?.shown && reopen.may), onPress: () => onAct({ action: 'reopen' }, 'Reopened') },
      ]}
    />
  );
}
