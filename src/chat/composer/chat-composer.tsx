import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { attachFrom, detach, retryUpload } from '@/common/attachments/attach';
import { AttachSources } from '@/common/attachments/attach-sources';
import { AttachmentStrip } from '@/common/attachments/attachment-strip';
import type { Draft } from '@/common/drafts/draft';
import { DRAFT_KEYS, draftOf, setDraft, useDraft } from '@/common/drafts/drafts';
import { sendAhead } from '@/common/drafts/send-draft';
import { useCreateMessage } from '@/data/chat/changes';
import { composerParts, tokenTone } from '@/data/chat/token-parts';
import { sendTyping, typingSender } from '@/data/chat/typing-signals';
import { TextField } from '@/platform/text-field';
import { KEEPS_FOCUS } from '@/platform/typing';
import { NO_CARET, useCaret } from '@/sessions/composer/use-caret';
import { toastFailure } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { inputColours } from '@/ui/components/fields/input-colours';
import { IconKey } from '@/ui/components/keys/icon-key';
import { SettingSwitch } from '@/ui/components/keys/setting-switch';
import { Icon } from '@/ui/components/marks/icon';
import { cardGround } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Detail, Txt } from '@/ui/components/text/txt';
import { FONT, RADIUS, SPACE, TYPE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { chatSend, refusedHere, vetChatFiles } from './chat-send';
import { Suggestions } from './suggestions';
import type { TypingLineProps } from './typing-line';
import { TypingLine } from './typing-line';

const KEY = 36;
const LINE = 22;
const SHARE_WORDS = 'Let people here open the sessions I name';

interface ChatComposerProps extends TypingLineProps {
  /** The message to whose replies the box writes. */
  threadRootId?: string;
  placeholder: string;
  onSend?: () => void;
  testID: string;
}

/** The box at the foot of a conversation or a thread. Only it reads the draft, so a letter draws nothing else. */
export function ChatComposer({ threadRootId, placeholder, onSend, testID, ...here }: ChatComposerProps) {
  const theme = useTheme();
  const { c } = theme;
  const { channelId } = here;
  const key = DRAFT_KEYS.chat(channelId, threadRootId);
  const draft = useDraft(key);
  const { caret, forced, typed, placed, selected } = useCaret(draft.text);
  const [attaching, setAttaching] = useState(false);
  const [lastShare, setLastShare] = useState(true);
  const { share = lastShare } = draft;
  const { body, uploading, failed, surplus, ownSessions } = chatSend({ ...draft, share, threadRootId });
  const refused = draft.attachments.find(refusedHere)?.error ?? '';
  const { mutateAsync, isPending } = useCreateMessage(channelId);
  // `useMemo` must keep this object: it remembers when it last told the others.
  const tellTyping = useMemo(() => typingSender(() => sendTyping(channelId, threadRootId)), [channelId, threadRootId]);

  function write(text: string) {
    typed(text);
    setDraft(key, text === '' ? { text, members: [], cards: [] } : { text, share });
    tellTyping(text);
  }

  function chooseShare(now: boolean) {
    setLastShare(now);
    setDraft(key, { share: now });
  }

  function send() {
    // The draft is read anew, not taken from the last drawing: the second tap of a double tap must find the box empty.
    const message = chatSend({ ...draftOf(key), share, threadRootId }).body;
    if (!message) return;
    setAttaching(false);
    void sendAhead(key, () => mutateAsync(message)).catch((error: unknown) => toastFailure('Not sent', error));
    // One frame later the message has its row in the list.
    requestAnimationFrame(() => onSend?.());
  }

  return (
    <View testID={testID} style={styles.composer}>
      <TypingLine {...here} />
      {caret !== NO_CARET && (
        <Suggestions
          {...here}
          draft={draft}
          caret={caret}
          onChoose={(next, chosen) => {
            placed(next.text, next.caret);
            setDraft(key, { text: next.text, ...chosen });
          }}
        />
      )}
      {ownSessions > 0 && (
        <View style={styles.share}>
          <Icon name="users" color={c['color-muted']} />
          <Detail style={styles.grows}>{SHARE_WORDS}</Detail>
          <SettingSwitch testID={`${testID}-share`} label={SHARE_WORDS} value={share} onChange={chooseShare} />
        </View>
      )}
      <View style={[styles.box, { backgroundColor: cardGround(theme), borderColor: c['color-border'] }]}>
        <AttachmentStrip
          testID={`${testID}-files`}
          files={draft.attachments}
          onRemove={(file) => detach(key, file)}
          onRetry={(file) => (refusedHere(file) ? showToast(file.error ?? '', 'danger') : retryUpload(file))}
        />
        {attaching && (
          <AttachSources
            testID={testID}
            onPick={(source) => {
              setAttaching(false);
              void attachFrom(key, source, vetChatFiles);
            }}
          />
        )}
        <View style={styles.line}>
          <IconKey
            testID={`${testID}-attach`}
            icon={attaching ? 'close' : 'plus'}
            label={attaching ? 'Close attach' : 'Attach pictures or files'}
            expanded={attaching}
            size={KEY}
            onPress={() => setAttaching(!attaching)}
          />
          <TextField
            multiline
            testID={`${testID}-input`}
            accessibilityLabel={placeholder}
            placeholder={placeholder}
            value={draft.text}
            caret={forced}
            onChangeText={write}
            onSelectionChange={({ nativeEvent }) => selected(nativeEvent.selection)}
            {...inputColours(c)}
            style={{ ...INPUT, color: c['color-text'] }}
          >
            <MarkedText draft={draft} />
          </TextField>
          <View {...KEEPS_FOCUS}>
            <IconKey
              testID={`${testID}-send`}
              icon="send"
              label="Send"
              kind="primary"
              size={KEY}
              haptic="light"
              // The next message need not wait for the last.
              busy={isPending && !body}
              disabled={!body}
              onPress={send}
            />
          </View>
        </View>
        <Line variant="caption" tone="danger" text={surplus} style={styles.status} />
        {(uploading || failed) && (
          <Txt variant="caption" tone={uploading ? 'faint' : 'danger'} style={styles.status}>
            {uploading ? 'Uploading…' : `${refused} Take out or retry the files that failed.`.trim()}
          </Txt>
        )}
      </View>
    </View>
  );
}

/** A name that was chosen from the list has its colours. One that was only typed is underlined with dots. */
function MarkedText({ draft: { text, members = [], cards = [] } }: { draft: Draft }) {
  const { c } = useTheme();
  const parts = composerParts(text, members, cards);
  const tokens = parts.filter(({ token }) => token);
  return parts.map((part) => {
    if (!part.token) return part.text;
    const number = tokens.indexOf(part);
    const { ink, wash } = tokenTone(c, part.token.kind, part.token.refKind);
    const look = part.token.resolved
      ? { color: ink, backgroundColor: wash }
      : [styles.unresolved, { color: c['color-muted'] }];
    return (
      <Text key={number} testID={`composer-token-${number}`} style={look}>
        {part.text}
      </Text>
    );
  });
}

const INPUT = {
  flex: 1,
  maxHeight: 6 * LINE + KEY - LINE,
  paddingHorizontal: SPACE.xs,
  paddingVertical: (KEY - LINE) / 2,
  fontFamily: FONT.regular,
  fontSize: TYPE.body,
  lineHeight: LINE,
};

const styles = StyleSheet.create({
  composer: { flexShrink: 1, gap: SPACE.sm, paddingHorizontal: SPACE.md, paddingBottom: SPACE.sm },
  share: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, paddingHorizontal: SPACE.sm },
  grows: { flex: 1 },
  box: { gap: SPACE.xs, padding: 6, borderRadius: RADIUS.xxl + 2, borderWidth: 1 },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: SPACE.xxs },
  status: { paddingHorizontal: SPACE.sm, paddingBottom: SPACE.xxs },
  unresolved: { textDecorationLine: 'underline', textDecorationStyle: 'dotted' },
});
