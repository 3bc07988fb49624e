/*
 * Takes the message that begins a chat, or says that the person may only read. The text lives in
 * the draft store under the key the parent gives, not in this component, so the parent can follow
 * the same draft. A letter goes to the parent and then to the store; a press on send hands the
 * draft to sendDraft, which is given the parent's onSend to call.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { fillDraft, useDraft } from '@/common/drafts/drafts';
import { sendDraft, useSending } from '@/common/drafts/send-draft';
import { CHIEF_TEXT } from '@/data/chief/chief-text';
import { GROWS_WITH_TEXT } from '@/platform/typing';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { TextBox } from '@/ui/components/fields/text-box';
import { IconKey } from '@/ui/components/keys/icon-key';
import { useBottomInset } from '@/ui/components/pages/keyboard';
import { Detail } from '@/ui/components/text/txt';
import { HIT, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface FirstMessageProps {
  /** The Chief's name. */
  name: string;
  /**
   * When false, the box and the send key give way to one line of text, but an error still shows
   * above it.
   */
  canWrite: boolean;
  /** Where the text is kept among the drafts. */
  draftKey: string;
  error: Error | null;
  /**
   * Runs on each change of the text, deletions too; the parent times the pause in typing by it.
   */
  onType: () => void;
  onSend: (message: { text: string }) => Promise<unknown>;
}

export function FirstMessage({ name, canWrite, draftKey, error, onType, onSend }: FirstMessageProps) {
  const { c } = useTheme();
  const { text } = useDraft(draftKey);
  // Read by the draft's key, as the parent does, so both agree on whether a message is on its way.
  // The spinner then takes the key's place, which also rules out a second press.
  const sending = useSending(draftKey);
  const bottom = useBottomInset(SPACE.md);
  return (
    <View style={[styles.block, { paddingBottom: bottom }]}>
      <ErrorNotice error={error} />
      {canWrite ? (
        <View style={styles.row}>
          <View style={styles.box}>
            <TextBox
              testID="chief-chat-text"
              placeholder={CHIEF_TEXT.placeholder(name)}
              value={text}
              onChangeText={(typed) => {
                // The parent hears of the letter before the draft changes. Emptying the box can
                // make it move on to a chat that somebody else began, and the note of fresh typing
                // holds that back.
                onType();
                fillDraft(draftKey, typed);
              }}
              multiline
              style={[styles.text, GROWS_WITH_TEXT]}
            />
          </View>
          {sending ? (
            <ActivityIndicator accessibilityLabel="Loading" color={c['color-accent']} style={styles.key} />
          ) : (
            <IconKey
              testID="chief-chat-send"
              icon="send"
              label={CHIEF_TEXT.send}
              kind="primary"
              size={HIT}
              disabled={text.trim() === ''}
              onPress={() => sendDraft(draftKey, (message) => onSend({ text: message.text }))}
            />
          )}
        </View>
      ) : (
        <Detail style={styles.readOnly}>{CHIEF_TEXT.readOnly(name)}</Detail>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: SPACE.sm, paddingHorizontal: SPACE.md, paddingTop: SPACE.sm },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: SPACE.sm },
  box: { flex: 1 },
  text: { minHeight: HIT, maxHeight: 140, paddingVertical: SPACE.sm + 2 },
  key: { width: HIT, height: HIT },
  readOnly: { textAlign: 'center' },
});
