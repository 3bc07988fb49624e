/*
 * Holds the question before a merge and the menu of a pull request that the hub keeps. Neither
 * changes anything itself: the merge and the new state go to the caller through onMerge and
 * onSetState. Opening the session and copying the branch are done right here.
 */
import { mergeQuestion } from '@/data/pulls/orvane/merge';
import type { OrvanePull } from '@/data/pulls/orvane/records';
import { go } from '@/shell/go';
import { copyText } from '@/ui/components/feedback/copy-text';
import { Key } from '@/ui/components/keys/key';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import type { SheetState } from '@/ui/components/sheets/sheet';
import { Sheet } from '@/ui/components/sheets/sheet';
import { Detail } from '@/ui/components/text/txt';

import { CLOSE, REOPEN } from '../pull-blocks';

interface PullSheetProps extends SheetState {
  pull: OrvanePull;
}

interface MergeQuestionProps extends PullSheetProps {
  merging: boolean;
  onMerge: () => void;
}

/**
 * The Merge key does not close the sheet, which leaves it open to show `merging`; closing it
 * afterwards is up to the caller. "Not now" closes it at once and stays usable during a merge.
 */
export function MergeQuestion({ pull: { head, base }, merging, onMerge, ...sheet }: MergeQuestionProps) {
  return (
    <Sheet {...sheet} testID="merge-sheet" title={`Merge ${head} into ${base}?`} titleLines={4}>
      <Detail>{mergeQuestion(head, base)}</Detail>
      <Key testID="merge-send" label="Merge" kind="primary" icon="check" wide busy={merging} onPress={onMerge} />
      <Key testID="merge-cancel" label="Not now" kind="quiet" wide onPress={sheet.onClose} />
    </Sheet>
  );
}

interface OrvanePullMenuProps extends PullSheetProps {
  /**
   * Close is offered for 'open' and Reopen for 'closed', so a merged pull request offers neither.
   */
  onSetState: (state: 'open' | 'closed') => void;
}

export function OrvanePullMenu({ pull, onSetState, ...menu }: OrvanePullMenuProps) {
  // The default turns a missing thread_id into '', so that go.session gets a string. The same
  // empty value hides the entry, so it is not offered without a session. It is also hidden when
  // the pull request is not the person's own.
  const { title, state, head, mine, thread_id = '' } = pull;
  return (
    <ActionMenu
      {...menu}
      title={title}
      actions={[
        {
          id: 'session',
          label: 'Open its session',
          icon: 'agent',
          hidden: !mine || !thread_id,
          onPress: () => go.session(thread_id),
        },
        { id: 'copy', label: 'Copy the branch', detail: head, icon: 'branch', onPress: () => copyText(head) },
        { ...CLOSE, hidden: state !== 'open', onPress: () => onSetState('closed') },
        { ...REOPEN, hidden: state !== 'closed', onPress: () => onSetState('open') },
      ]}
    />
  );
}
