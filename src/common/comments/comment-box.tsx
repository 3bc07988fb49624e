import { StyleSheet, View } from 'react-native';

import { fillDraft, useDraft } from '@/common/drafts/drafts';
import { sendDraft, useSending } from '@/common/drafts/send-draft';
import { hideKeyboard } from '@/platform/typing';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { TextBox } from '@/ui/components/fields/text-box';
import { IconKey } from '@/ui/components/keys/icon-key';
import { useBottomInset } from '@/ui/components/pages/keyboard';
import { HIT, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface CommentBoxProps {
  /** Where the text is kept among the drafts. */
  draftKey: string;
  placeholder: string;
  /** Something other than this box's own post keeps the person from sending. */
  busy?: boolean;
  error?: Error | null;
  /** Gets the trimmed text. When its promise is rejected the text stays. */
  onSend: (text: string) => Promise<unknown>;
}

/** The bar at the foot of a `KeyboardScreen` in which a comment is written. It clears the system's bar by itself. */
export function CommentBox({ draftKey, placeholder, busy = false, error, onSend }: CommentBoxProps) {
  const { c } = useTheme();
  const { text } = useDraft(draftKey);
  const sending = useSending(draftKey);
  const bottom = useBottomInset() + SPACE.sm;

  function post() {
    // The keyboard closes at the press. When the answer comes, the next comment may have been begun.
    hideKeyboard();
    return sendDraft(draftKey, ({ text: written }) => onSend(written));
  }

  return (
    <View style={[styles.bar, { paddingBottom: bottom, borderTopColor: c['color-hairline'] }]}>
      <ErrorNotice error={error} />
      <View style={styles.row}>
        <View style={styles.field}>
          <TextBox
            testID="comment-input"
            grows
            placeholder={placeholder}
            value={text}
            onChangeText={(typed) => fillDraft(draftKey, typed)}
            style={styles.box}
          />
        </View>
        <IconKey
          testID="comment-send"
          icon="send"
          label="Post comment"
          kind="glass"
          busy={sending}
          disabled={busy || text.trim() === ''}
          onPress={post}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingTop: SPACE.sm, borderTopWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: SPACE.sm },
  field: { flex: 1 },
  box: { minHeight: HIT, maxHeight: 140 },
});
