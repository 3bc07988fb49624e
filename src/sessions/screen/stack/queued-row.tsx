import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeyboardEvents } from 'react-native-keyboard-controller';

import { DRAFT_KEYS, draftOf, fillDraft, useDraftFact } from '@/common/drafts/drafts';
import type { QueuedMessage } from '@/core/session/send-queue';
import { counted } from '@/lib/counted';
import { appInFront } from '@/platform/app-in-front';
import { TextField } from '@/platform/text-field';
import { GROWS_WITH_TEXT, KEEPS_FOCUS } from '@/platform/typing';
import { inputColours } from '@/ui/components/fields/input-colours';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { Press } from '@/ui/components/keys/press';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { Icon } from '@/ui/components/marks/icon';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { FONT, ICON, RADIUS, SPACE, TYPE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const EDIT_LABEL = 'Edit the queued message';

interface QueuedRowProps {
  item: QueuedMessage;
  /** The person begins to rewrite it. */
  onBegin: () => void;
  onEdit: (text: string) => void;
  onRemove: () => void;
  onRelease: () => void;
  onRetry: () => void;
  onSteer?: () => void;
}

export function QueuedRow({ item, onBegin, onEdit, onRemove, onRelease, onRetry, onSteer }: QueuedRowProps) {
  const { c } = useTheme();
  const { id, attachments = [], editing, held, sending, refused, steerRefused } = item;
  const draftKey = DRAFT_KEYS.queued(id);
  const text = useDraftFact(draftKey, (draft) => draft.text);

  function begin() {
    fillDraft(draftKey, item.text);
    onBegin();
  }
  const store = () => onEdit(draftOf(draftKey).text.trim());

  // Whoever leaves the screen is done. A question of the agent takes the place of the row, and the app may end: the words
  // then wait for the person.
  const isFocused = useStillFocused();
  const close = useEffectEvent(() => editing && !isFocused() && store());
  // The words may be gone when the app has crashed. An empty box would take the message out.
  const open = useEffectEvent(() => editing && text === '' && fillDraft(draftKey, item.text));
  // Android's Back puts the keyboard away, but leaves the focus in the box. Another app in front may only be a look aside.
  const typed = useEffectEvent(() => appInFront() && store());
  useEffect(() => {
    open();
    const keyboard = KeyboardEvents.addListener('keyboardDidHide', () => void typed());
    return () => {
      keyboard.remove();
      close();
    };
  }, []);

  // The next message moves to where the finger is, and must not get the second tap.
  function remove() {
    holdTaps();
    onRemove();
  }
  function steer() {
    holdTaps();
    if (editing) store();
    onSteer?.();
  }

  const keys = [
    editing && { testID: `queued-save-${id}`, label: 'Save', onPress: store },
    held && { testID: `queued-release-${id}`, label: 'Queue it again', onPress: onRelease },
    refused && { testID: `queued-retry-${id}`, label: 'Try again', onPress: onRetry },
    onSteer && { testID: `queued-steer-${id}`, label: 'Steer now', icon: 'forward' as const, onPress: steer },
  ].filter((key) => !!key);

  return (
    <View
      testID={`queued-${id}`}
      style={[
        styles.card,
        { backgroundColor: c['color-fill'], borderColor: c[held ? 'color-warning' : 'color-border'] },
      ]}
    >
      <View style={styles.line}>
        <Icon name="list" size={ICON.sm} color={c['color-faint']} />
        {editing ? (
          <TextField
            testID={`queued-edit-${id}`}
            accessibilityLabel={EDIT_LABEL}
            value={text}
            onChangeText={(next) => fillDraft(draftKey, next)}
            onBlur={store}
            multiline
            autoFocus
            {...inputColours(c)}
            style={[styles.words, styles.box, GROWS_WITH_TEXT, { color: c['color-text'] }]}
          />
        ) : (
          <Press
            testID={`queued-text-${id}`}
            accessibilityLabel={EDIT_LABEL}
            scale={1}
            disabled={sending}
            onPress={begin}
            style={styles.words}
          >
            <Txt variant="small" numberOfLines={2}>
              {item.text}
            </Txt>
          </Press>
        )}
        {attachments.length > 0 && (
          <View accessible accessibilityLabel={counted(attachments.length, 'file')} style={styles.files}>
            <Icon name="paperclip" size={ICON.sm} color={c['color-faint']} />
            <Caption>{attachments.length}</Caption>
          </View>
        )}
        {sending ? (
          <Txt variant="caption" tone="accent" style={styles.sending}>
            Sending…
          </Txt>
        ) : (
          <IconKey
            testID={`queued-remove-${id}`}
            icon="close"
            label="Remove from the queue"
            size={30}
            onPress={remove}
          />
        )}
      </View>
      {!sending && keys.length > 0 && (
        <View {...KEEPS_FOCUS} style={styles.keys}>
          {keys.map((key) => (
            <Key key={key.label} {...key} kind="ghost" size="sm" />
          ))}
        </View>
      )}
      {held && (
        <Txt variant="caption" tone="warning" style={styles.note}>
          This was on its way when the app closed, so it may have been sent already. Check the conversation first.
        </Txt>
      )}
      {[refused, steerRefused].map(
        (why, at) =>
          !!why && (
            <Txt key={at} variant="caption" tone="danger" style={styles.note}>
              {why}
            </Txt>
          ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    paddingLeft: SPACE.md,
    paddingRight: SPACE.xs,
    borderRadius: RADIUS.lg,
    borderWidth: StyleSheet.hairlineWidth,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flex: 1, paddingVertical: SPACE.sm + 2 },
  box: { maxHeight: 120, paddingHorizontal: 0, fontFamily: FONT.regular, fontSize: TYPE.small, lineHeight: 18 },
  files: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  sending: { paddingRight: SPACE.sm },
  keys: { flexDirection: 'row', justifyContent: 'flex-end', marginTop: -SPACE.sm },
  note: { paddingRight: SPACE.sm, paddingBottom: SPACE.sm },
});
