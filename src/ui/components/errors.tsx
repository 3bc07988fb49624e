// The two ways in which a failure is told: a notice that stays in its place, and a toast.
import { StyleSheet, View } from 'react-native';

import { isFromElsewhere } from '@/core/hub/shown-place';
import { SPACE } from '@/ui/theme/tokens';

import { Notice } from './notice';
import { showToast } from './toasts';

/** An error of the phone's own comes wrapped in the names of calls. What it is about stands last. */
export const errorText = (error: unknown, otherwise = 'Something went wrong.') =>
  (error instanceof Error && error.message.split('→ Caused by: ').at(-1)) || otherwise;

/** Draws nothing without an error. */
export const ErrorNotice = ({ error, title }: { error: unknown; title?: string }) =>
  error ? <Notice title={title} message={errorText(error)} /> : null;

/** The same in a parent without margins, such as a list. */
export const InsetError = ({ error }: { error: unknown }) =>
  error ? (
    <View style={styles.inset}>
      <ErrorNotice error={error} />
    </View>
  ) : null;

/** Keeps quiet about a change that was begun under another account. */
export function toastError(error: unknown) {
  if (!isFromElsewhere(error)) showToast(errorText(error), 'danger');
}

/** The same, after what has come of it: "Not sent: …". */
export function toastFailure(outcome: string, error: unknown) {
  if (!isFromElsewhere(error)) showToast(`${outcome}: ${errorText(error)}`, 'danger');
}

const styles = StyleSheet.create({
  inset: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
});
