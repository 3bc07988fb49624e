/*
 * Draws the keys for merging, marking ready and reviewing from entries that say whether each is
 * shown and may be used. Merge and Review just ask the caller for a sheet through onOpen, while
 * "Ready for review" acts at once through onAct. One notice below the keys gives a reason.
 */
import type { AbilityEntries } from '@/data/pulls/github/abilities';
import type { PullActionBody } from '@/data/pulls/github/records';
import { Notice } from '@/ui/components/feedback/notice';
import { Key } from '@/ui/components/keys/key';
import { Wrap } from '@/ui/components/pages/wrap';

/** Sends an action, and says `done` when the hub has carried it out. */
export type Act = (body: PullActionBody, done: string) => void;

interface PullKeysProps {
  can: AbilityEntries;
  acting: boolean;
  onAct: Act;
  onOpen: (sheet: 'merge' | 'review') => void;
}

/** The next steps, and the reason why the most important one cannot be taken. */
export function PullKeys({ can, acting, onAct, onOpen }: PullKeysProps) {
  const { merge, ready, review } = can;
  // Ties the test name, the disabled state and the sheet of a key to one word, so that they cannot
  // drift apart.
  const opens = (sheet: 'merge' | 'review') => ({
    testID: `pull-${sheet}`,
    disabled: !can[sheet].may,
    onPress: () => onOpen(sheet),
  });
  // A merge that is shown but barred explains itself first; in every other case the reason of the
  // review is used. The notice does not depend on review.shown, so it can stand alone where the
  // keys are hidden.
  const why = merge.shown && !merge.may ? merge.why : review.why;
  return (
    <>
      {review.shown && (
        <Wrap>
          {merge.shown && <Key label="Merge…" kind="primary" icon="pullRequest" {...opens('merge')} />}
          {ready.shown && (
            <Key
              testID="pull-ready"
              label="Ready for review"
              kind="primary"
              icon="checkCircle"
              disabled={!ready.may}
              busy={acting}
              onPress={() => onAct({ action: 'ready' }, 'Marked ready for review')}
            />
          )}
          <Key label="Review" icon="edit" {...opens('review')} />
        </Wrap>
      )}
      {!!why && <Notice tone="info" message={why} />}
    </>
  );
}
