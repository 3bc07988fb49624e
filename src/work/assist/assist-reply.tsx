/*
 * Lets the person answer the assistant with text, files or both, and stop it while it works. Text
 * and files live in a draft store under a key made from the assist id, which the text box, the
 * file picker and the sending all share. That is why nothing typed is held in this component.
 */
import { StyleSheet, View } from 'react-native';

import type { Draft } from '@/common/drafts/draft';
import { filesHint, useDraftFact } from '@/common/drafts/drafts';
import { sendDraft, useSending } from '@/common/drafts/send-draft';
import type { AssistMessageBody } from '@/data/assists/records';
import { hideKeyboard } from '@/platform/typing';
import { Key } from '@/ui/components/keys/key';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { HIT, SPACE } from '@/ui/theme/tokens';

import { AssistAttach } from './assist-attach';
import { ASSIST_DRAFTS, withDraftFiles } from './assist-drafts';
import { useStopIssueAssist } from './changes';
import { DraftBox } from './draft-box';

/**
 * `working` decides which key is shown: "Stop" while it is true, "Send" otherwise. The text box
 * stays in both cases, so an answer can be prepared in the meantime.
 */
interface AssistReplyProps {
  assistId: string;
  working: boolean;
  /** Sends the message, and tells its own failure. */
  onSend: (body: AssistMessageBody) => Promise<unknown>;
}

/** Files alone are an answer too. */
const canReply = (draft: Draft) => (draft.text.trim() !== '' || draft.attachments.length > 0) && !filesHint(draft);

export function AssistReply({ assistId, working, onSend }: AssistReplyProps) {
  const draftKey = ASSIST_DRAFTS.reply(assistId);
  // Takes just a yes or no from the draft and not its text, so a typed letter need not redraw the
  // whole row.
  const ready = useDraftFact(draftKey, canReply);
  const sending = useSending(draftKey);
  const stop = useStopIssueAssist(assistId);

  // The order counts: taps are held before the message goes out, since the switch to "Stop" can
  // follow from sending.
  function send() {
    // "Stop" is about to appear in the place of this key, and must not get the second tap.
    holdTaps();
    // The answer comes where the keyboard is.
    hideKeyboard();
    // The tokens are made from the files in the stored draft, looked up by its key, so this has to
    // run while the draft still holds them. Files without an id get no token. An empty list of
    // attachments is left out of the body altogether.
    void sendDraft(draftKey, ({ text, attachments }) =>
      onSend({ text: withDraftFiles(text, draftKey), ...(attachments.length > 0 && { attachments }) }),
    );
  }

  // Both keys share one cell of fixed height at the bottom of the row, so the row does not jump
  // when they change places or the box grows.
  return (
    <View style={styles.column}>
      <View style={styles.row}>
        <View style={styles.grow}>
          <DraftBox
            testID="assist-reply"
            draftKey={draftKey}
            accessibilityLabel="Message to the assistant"
            placeholder="Answer, or ask for changes…"
            style={styles.box}
          />
        </View>
        <View style={styles.key}>
          {working ? (
            <Key testID="assist-stop" label="Stop" icon="stop" size="sm" onPress={() => stop.mutate()} />
          ) : (
            <Key
              testID="assist-send"
              label="Send"
              icon="send"
              size="sm"
              busy={sending}
              disabled={!ready}
              onPress={send}
            />
          )}
        </View>
      </View>
      <AssistAttach draftKey={draftKey} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: SPACE.xs },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: SPACE.sm },
  grow: { flex: 1 },
  box: { minHeight: HIT, maxHeight: 160 },
  key: { justifyContent: 'center', height: HIT },
});
