/*
 * Offers a banked reset as a key, asks before spending it and then says how it went. The key opens
 * the question, and its confirmation runs `spend`, which closes the question, sends the request
 * and reports by haptic, toast and a text that stays. The idempotency of a try rests on
 * resetKeyFor and settleResetKey: the same key is sent until an outcome counts as settled. That
 * bookkeeping is outside the component, so it outlives an unmount.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useResetLimits } from '@/core/hub/usage/changes';
import type { LimitsCard } from '@/core/hub/usage/records';
import { cardKey } from '@/data/usage/limits-cards';
import { resetKeyFor, SETTLED_RESETS, settleResetKey } from '@/data/usage/reset-keys';
import type { ResetOffer, ResetOutcome } from '@/data/usage/reset-words';
import { resetButton, resetOutcome, resetQuestion } from '@/data/usage/reset-words';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { haptic } from '@/ui/components/keys/haptic';
import { Key } from '@/ui/components/keys/key';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Detail, Txt } from '@/ui/components/text/txt';
import { useLinkedState } from '@/ui/hooks/use-linked-state';
import { SPACE } from '@/ui/theme/tokens';

interface ResetKeyProps {
  account: LimitsCard;
  /** Opens the question without a press, also when it turns true later. */
  asking?: boolean;
}

/** Spends one of a login's banked resets, after a question, and tells what became of it. */
export function ResetKey({ account, asking = false }: ResetKeyProps) {
  const { mutateAsync: reset, isPending } = useResetLimits();
  const [open, setOpen] = useLinkedState(asking);
  // The last outcome, cleared when the next try starts. It is shown even when no offer is left, so
  // the answer to the last reset does not vanish with the button.
  const [said, setSaid] = useState<ResetOutcome>();

  const offer = resetButton(account);
  const testID = `reset-${account.machine_id}-${account.provider}-${account.account}`;

  // The question closes before the request is sent, so its confirm key cannot be pressed again for
  // this try.
  function spend({ provider }: ResetOffer) {
    setOpen(false);
    setSaid(undefined);
    const card = cardKey(account);
    const { machine_id, account: login } = account;
    // What follows is no callback of the mutation: those are dropped when the person leaves, and the key of a settled
    // reset must not be used again.
    reset({ machine_id, provider, ...(login && { account: login }), key: resetKeyFor(card) }).then(
      ({ outcome }) => {
        const told = resetOutcome(outcome);
        // An outcome outside SETTLED_RESETS keeps the key, so another try counts as the same reset
        // and not as a second one.
        if (SETTLED_RESETS.has(outcome)) settleResetKey(card);
        haptic(told.tone === 'success' ? 'success' : 'warning');
        showToast(told.text, told.tone);
        setSaid(told);
      },
      (error: Error) => {
        // A failed request settles nothing either: it may have reached the hub, and the next try
        // must carry the same key.
        toastError(error);
        setSaid({ text: error.message, tone: 'danger' });
      },
    );
  }

  // Being open is not enough: if the offer goes away while the question stands, the question goes
  // with it.
  if (open && offer) {
    return (
      <Surface kind="inset" style={styles.question} testID={`${testID}-ask`}>
        <Txt variant="strong">Use a banked reset?</Txt>
        <Detail>{resetQuestion(account, offer.available, account.extras?.reset_credits?.next_expires_at)}</Detail>
        <View style={styles.answers}>
          <View style={styles.answer}>
            <Key
              label="Cancel"
              kind="quiet"
              size="sm"
              wide
              onPress={() => setOpen(false)}
              testID={`${testID}-cancel`}
            />
          </View>
          <View style={styles.answer}>
            <Key
              label="Use one reset"
              kind="primary"
              size="sm"
              icon="refresh"
              haptic="warning"
              wide
              onPress={() => spend(offer)}
              testID={`${testID}-confirm`}
            />
          </View>
        </View>
      </Surface>
    );
  }
  // Nothing is drawn for a login without an offer, unless there is an outcome still to tell.
  if (!offer && !said) return null;
  // An offer can be there and yet be disabled; its `why` is then shown below the key. While a
  // request runs, the key is busy and its label changes.
  return (
    <View style={styles.column}>
      {offer && (
        <Key
          label={isPending ? 'Resetting…' : 'Use a reset'}
          size="sm"
          icon="refresh"
          busy={isPending}
          disabled={offer.disabled}
          onPress={() => setOpen(true)}
          testID={testID}
        />
      )}
      {said && (
        <Txt variant="small" tone={said.tone === 'info' ? 'muted' : said.tone} testID={`${testID}-said`}>
          {said.text}
        </Txt>
      )}
      <Line variant="caption" tone="faint" text={offer?.why} />
    </View>
  );
}

const styles = StyleSheet.create({
  question: { padding: SPACE.md, gap: SPACE.sm },
  answers: { flexDirection: 'row', gap: SPACE.sm },
  answer: { flex: 1 },
  column: { alignItems: 'flex-start', gap: SPACE.xs },
});
