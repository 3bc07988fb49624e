// The box in which a person writes to an agent. It edits a draft and hands it over. Where the draft goes is decided by
// the caller.
import type { ReactNode } from 'react';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { attachFrom, detach, retryUpload } from '@/common/attachments/attach';
import { AttachSources } from '@/common/attachments/attach-sources';
import { AttachmentStrip } from '@/common/attachments/attachment-strip';
import type { DraftMessage } from '@/common/drafts/draft';
import { draftFiles, filesHint, fillDraft, useDraft } from '@/common/drafts/drafts';
import { canSendDraft, sendDraft, useSending } from '@/common/drafts/send-draft';
import { TextField } from '@/platform/text-field';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { GROWS_WITH_TEXT, hideKeyboard } from '@/platform/typing';
import { inputColours } from '@/ui/components/fields/input-colours';
import { haptic } from '@/ui/components/keys/haptic';
import { cardGround } from '@/ui/components/pages/surface';
import { Caption, Txt } from '@/ui/components/text/txt';
import { FONT, RADIUS, SPACE, TYPE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { ComposerAction } from './composer-keys';
import { ACTIONS, ComposerKeys } from './composer-keys';
import { BoxSuggestions } from './suggestions/suggestion-list';
import type { BoxPlaces } from './triggers';
import { atMessageStart, boxTrigger, closedKey, replaceTrigger } from './triggers';
import { NO_CARET, useCaret } from './use-caret';

const LINE = 22;
const TALLEST = 180;
const LINES_AT_TOP = 5;
/** How long the keyboard stays after a message. By then the conversation has come to it, and goes down with the keyboard. */
const ARRIVAL_MS = 250;

interface ComposerProps extends BoxPlaces {
  draftKey: string;
  action: ComposerAction;
  /** Works like the function for `sendDraft`: when it fails the draft stays, and the caller says why. */
  onSubmit: (message: DraftMessage) => unknown;
  hint?: string;
  /** The caller is busy, and nothing can be sent. */
  busy?: boolean;
  disabled?: boolean;
  /** False while something else is missing that a message needs. */
  ready?: boolean;
  autoFocus?: boolean;
  onStop?: () => void;
  above?: ReactNode;
  /** Among the keys, before the hint. */
  accessories?: ReactNode;
  /** Inside the box, under its keys. */
  below?: ReactNode;
  testID?: string;
}

/** It has no margins of its own. */
export function Composer({
  draftKey,
  action,
  onSubmit,
  hint,
  busy = false,
  disabled = false,
  ready = true,
  autoFocus,
  onStop,
  above,
  accessories,
  below,
  testID = 'composer',
  ...places
}: ComposerProps) {
  const theme = useTheme();
  const { c } = theme;
  const draft = useDraft(draftKey);
  const sending = useSending(draftKey) || busy;
  const { text } = draft;
  const canSend = ready && !disabled && !sending && canSendDraft(draft);

  const box = useRef<TextFieldHandle>(null);
  const { caret, forced, typed, placed, selected } = useCaret(text);
  const [focused, setFocused] = useState(false);
  /** Whether the person has come back to the box since the last press. */
  const goesOn = useRef(false);
  const [closed, setClosed] = useState<string>();
  const [attaching, setAttaching] = useState(false);

  // The box for a new session stands at the top of its page. It has room for several lines, and the hint and the
  // suggestions come under it: a list above it would push it under the keyboard.
  const growsDown = action === 'Start';
  const trigger = focused && caret !== NO_CARET ? boxTrigger(text, caret, places, closed) : undefined;
  const label = ACTIONS[action].placeholder;
  const filesNote = filesHint(draft);
  const hintLine = !!hint && <Caption numberOfLines={growsDown ? undefined : 2}>{hint}</Caption>;

  const suggestions = trigger && (
    <BoxSuggestions
      testID={`${testID}-suggestions`}
      trigger={trigger}
      atStart={atMessageStart(text, trigger)}
      places={places}
      onClose={() => setClosed(closedKey(text, caret))}
      onChoose={({ insert }) => {
        const next = replaceTrigger(text, trigger, insert);
        placed(next.text, next.caret);
        fillDraft(draftKey, next.text);
        box.current?.focus();
      }}
    />
  );

  async function submit() {
    haptic('medium');
    goesOn.current = false;
    const outcome = await sendDraft(draftKey, onSubmit);
    if (outcome !== 'busy') haptic(outcome === 'sent' ? 'success' : 'warning');
    if (outcome === 'sent') setTimeout(endWriting, ARRIVAL_MS);
  }

  /** The keyboard stays for somebody who goes on, here or in another box. */
  function endWriting() {
    if (!goesOn.current && box.current?.isFocused()) hideKeyboard();
  }

  return (
    <View testID={testID} style={styles.composer}>
      {above}
      {!growsDown && suggestions}
      <View
        style={[
          styles.box,
          { backgroundColor: cardGround(theme), borderColor: c[focused ? 'color-border-strong' : 'color-border'] },
        ]}
      >
        <AttachmentStrip
          testID={`${testID}-files`}
          files={draft.attachments}
          onRemove={(file) => detach(draftKey, file)}
          onRetry={retryUpload}
        />
        {filesNote !== undefined && (
          <Txt variant="caption" tone={draftFiles(draft).failed ? 'danger' : 'faint'} style={styles.hint}>
            {filesNote}
          </Txt>
        )}
        <TextField
          ref={box}
          testID={`${testID}-input`}
          accessibilityLabel={label}
          placeholder={label}
          value={text}
          caret={forced}
          onPressIn={() => (goesOn.current = true)}
          onChangeText={(next) => {
            goesOn.current = true;
            typed(next);
            fillDraft(draftKey, next);
          }}
          onSelectionChange={({ nativeEvent }) => selected(nativeEvent.selection)}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          multiline
          // Whoever starts a session is taken there, and would leave behind what they write meanwhile.
          readOnly={disabled || (growsDown && sending)}
          autoFocus={autoFocus}
          autoCapitalize="sentences"
          {...inputColours(c)}
          style={[
            styles.text,
            GROWS_WITH_TEXT,
            { color: c['color-text'], minHeight: (growsDown ? LINES_AT_TOP : 1) * LINE + 2 * SPACE.xs },
          ]}
        >
          {text}
        </TextField>
        {attaching && !disabled && (
          <AttachSources
            testID={testID}
            onPick={(source) => {
              setAttaching(false);
              void attachFrom(draftKey, source);
            }}
          />
        )}
        <ComposerKeys
          testID={testID}
          action={action}
          hint={!growsDown && hintLine}
          accessories={accessories}
          attaching={attaching}
          onAttach={disabled ? undefined : () => setAttaching(!attaching)}
          onStop={onStop}
          onSend={canSend ? submit : undefined}
          sending={sending}
        />
        {growsDown && hintLine && <View style={styles.hint}>{hintLine}</View>}
        {below}
      </View>
      {growsDown && suggestions}
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { flexShrink: 1, justifyContent: 'flex-end', gap: SPACE.sm },
  box: { flexShrink: 1, gap: SPACE.xs, padding: SPACE.sm, borderRadius: RADIUS.xxl, borderWidth: 1 },
  hint: { paddingHorizontal: SPACE.sm, paddingBottom: SPACE.xs },
  text: {
    flexShrink: 1,
    maxHeight: TALLEST,
    paddingHorizontal: SPACE.sm,
    paddingVertical: SPACE.xs,
    fontFamily: FONT.regular,
    fontSize: TYPE.body,
    lineHeight: LINE,
    textAlignVertical: 'top',
  },
});
