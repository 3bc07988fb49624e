// The two ways in which a failure is told: a notice that stays in its place, and a toast.
import { useQueryClient } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { canBeReadAgain, isToldAsLoss, retryFailedReads } from '@/core/hub/failed-reads';
import { isFromElsewhere } from '@/core/hub/shown-place';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

import { Key } from './key';
import { Notice } from './notice';
import { showToast } from './toasts';

/** The phone's own errors name calls first. What they are about stands last. */
export const errorText = (error: unknown, otherwise = 'Something went wrong.') =>
  (error instanceof Error && error.message.split('→ Caused by: ').at(-1)) || otherwise;

const isShown = (error: unknown) => !!error && !isToldAsLoss(error);

/** Draws nothing without an error. The error of a read can be tried again here, whichever query it comes from. */
export const ErrorNotice = ({ error, title }: { error: unknown; title?: string }) =>
  isShown(error) ? (
    <Notice title={title} message={errorText(error)} action={canBeReadAgain(error) && <TryAgain />} />
  ) : null;

/** The reads are also tried again by themselves, and nothing turns for that. */
function TryAgain() {
  const client = useQueryClient();
  const [tryAgain, trying] = useOnce(() => retryFailedReads(client));
  return <Key testID="try-again" label="Try again" kind="ghost" size="sm" busy={trying} onPress={tryAgain} />;
}

/** The same in a parent without margins, such as a list. */
export const InsetError = ({ error }: { error: unknown }) =>
  isShown(error) ? (
    <View style={styles.inset}>
      <ErrorNotice error={error} />
    </View>
  ) : null;

const told = new WeakSet<object>();

/** Once for a failure, whoever asks for it, and never about a change that was begun under another account. */
function tell(error: unknown, text: string) {
  if (isFromElsewhere(error) || told.has(Object(error))) return;
  told.add(Object(error));
  showToast(text, 'danger');
}

export const toastError = (error: unknown) => tell(error, errorText(error));

/** The same, after what has come of it: "Not sent: …". */
export const toastFailure = (outcome: string, error: unknown) => tell(error, `${outcome}: ${errorText(error)}`);

const styles = StyleSheet.create({
  inset: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
});
