/*
 * Shows a draft's attachments with a key that opens and closes the list of sources. The draft
 * lives outside the component and is found by `draftKey`, so adding and removing pass only keys
 * along. The component's own state is whether the sources are open. The line beside the key
 * carries the draft's hint.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { attachFrom, detach, retryUpload } from '@/common/attachments/attach';
import { AttachSources } from '@/common/attachments/attach-sources';
import { AttachmentStrip } from '@/common/attachments/attachment-strip';
import { FILES_FAILED, filesHint, useDraft } from '@/common/drafts/drafts';
import { Key } from '@/ui/components/keys/key';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

/** The files of a draft, and the key that adds more. */
export function AssistAttach({ draftKey }: { draftKey: string }) {
  const draft = useDraft(draftKey);
  const [open, setOpen] = useState(false);
  // The hint doubles as the state: the text `FILES_FAILED` itself turns the line red, and any
  // other stays faint.
  const hint = filesHint(draft);
  return (
    <View style={styles.column}>
      <AttachmentStrip
        testID="assist-files"
        files={draft.attachments}
        onRemove={(fileKey) => detach(draftKey, fileKey)}
        onRetry={retryUpload}
      />
      {open && (
        <AttachSources
          testID="assist"
          onPick={(source) => {
            // Closes the sources before the pick begins, without waiting for its outcome.
            setOpen(false);
            // The promise is deliberately not awaited.
            void attachFrom(draftKey, source);
          }}
        />
      )}
      <View style={styles.row}>
        <Key
          testID="assist-attach"
          label={open ? 'Close' : 'Attach'}
          icon={open ? 'close' : 'paperclip'}
          accessibilityLabel={open ? 'Close attach' : 'Attach screenshots or files'}
          kind="quiet"
          size="sm"
          onPress={() => setOpen(!open)}
        />
        <Txt variant="caption" tone={hint === FILES_FAILED ? 'danger' : 'faint'} numberOfLines={1} style={styles.hint}>
          {hint}
        </Txt>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: SPACE.sm },
  // The key has no background, so its icon stands at the margin.
  row: { flexDirection: 'row', alignItems: 'center', marginLeft: -SPACE.sm },
  hint: { flex: 1 },
});
