// The two ways in which a failure is told: a notice that stays in its place, and a toast.
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import type { ViewStyle } from 'react-native';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isFromElsewhere } from '@/core/hub/changes/own-mutation';
import { noteHeard } from '@/core/hub/changes/unheard-failures';
import { hasStatus, isGone, rootOf } from '@/core/hub/client/api-error';
import { isOfRead, isToldAsLoss, retryFailedReads } from '@/core/hub/reads/failed-reads';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { useKeyboardHeight } from '@/ui/components/pages/keyboard';
import { notePull, useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { HIT, SPACE } from '@/ui/theme/tokens';

import type { NoticeTone } from './notice';
import { Notice } from './notice';
import { showToast } from './toasts';

/** The phone's own errors name calls first. What they are about stands last. */
export const errorText = (error: unknown, otherwise = 'Something went wrong.') =>
  (error instanceof Error && error.message.split('→ Caused by: ').at(-1)) || otherwise;

/**
 * A read that failed because the hub is lost, while older data are on the screen, has no notice of its own: one line
 * tells the whole app.
 */
const isShown = (error: unknown) => !!error && !isToldAsLoss(rootOf(error));

interface ErrorNoticeProps {
  error: unknown;
  title?: string;
  /** Red is for a refusal. When only the connection is missing, the person has done nothing wrong. */
  tone?: NoticeTone;
}

/**
 * Draws nothing without an error. If the error is one of a read, all failed reads can be tried again here. Any other can be
 * put away.
 */
export const ErrorNotice = (props: ErrorNoticeProps) => (isShown(props.error) ? <Failure {...props} /> : null);

/** The same in a parent without margins, such as a list. */
export const InsetError = ({ error }: Pick<ErrorNoticeProps, 'error'>) =>
  isShown(error) ? <Failure error={error} style={styles.inset} /> : null;

function Failure({ error, title, tone, style }: ErrorNoticeProps & { style?: ViewStyle }) {
  const root = rootOf(error);
  const [putAway, setPutAway] = useState<unknown>();
  const focused = useFocused();
  const box = useRef<View>(null);
  const top = useSafeAreaInsets().top + HIT;
  const bottom = useWindowDimensions().height - useKeyboardHeight();
  useEffect(() => {
    if (!focused) return;
    noteHeard(root);
    // Under the keyboard, or scrolled away, the notice tells nobody.
    box.current?.measureInWindow((_x, y, _width, height) => noteHeard(root, y >= top && y + height <= bottom));
  }, [focused, root, top, bottom]);

  if (root === putAway) return null;
  const action = isOfRead(root) ? (
    !isGone(root) && <TryAgain />
  ) : (
    <IconKey icon="close" label="Put the message away" size={30} onPress={() => setPutAway(root)} />
  );
  return (
    <View ref={box} collapsable={false} style={style}>
      <Notice
        failed
        tone={tone ?? (hasStatus(root, 0) ? 'warning' : 'danger')}
        title={title}
        message={errorText(error)}
        action={action}
      />
    </View>
  );
}

/** The reads are also tried again without a press, and then no spinner shows. */
function TryAgain() {
  const client = useQueryClient();
  const [tryAgain, trying] = useOnce(() => retryFailedReads(client).then(notePull));
  return <Key testID="try-again" label="Try again" kind="ghost" size="sm" busy={trying} onPress={tryAgain} />;
}

const told = new WeakSet<object>();

/** Once for a failure, whoever asks for it, and never about a change that was begun under another account. */
function tell(error: unknown, text: string) {
  if (isFromElsewhere(error) || told.has(Object(error))) return;
  told.add(Object(error));
  noteHeard(error);
  showToast(text, 'danger');
}

export const toastError = (error: unknown) => tell(error, errorText(error));

/** The same, after what has come of it: "Not sent: …". */
export const toastFailure = (outcome: string, error: unknown) => tell(error, `${outcome}: ${errorText(error)}`);

const styles = StyleSheet.create({
  inset: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
});
