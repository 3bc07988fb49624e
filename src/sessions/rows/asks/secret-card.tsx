import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAnswerSecret } from '@/data/sessions/secrets';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { useKeepRow } from '@/ui/components/conversation/conversation-row';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { TextBox } from '@/ui/components/fields/text-box';
import { haptic } from '@/ui/components/keys/haptic';
import { Key } from '@/ui/components/keys/key';
import { SettingSwitch } from '@/ui/components/keys/setting-switch';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { Caption, Detail } from '@/ui/components/text/txt';
import { VerbatimTxt } from '@/ui/components/text/verbatim';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

import type { RowOf } from '../conversation-row';
import { QuietLine } from '../quiet-line';
import { useRowActions } from '../row-actions';

import { AskCard } from './ask-card';

type SecretRow = RowOf<'secret'>;

/** The agent needs a secret that the project does not have yet. */
export function SecretCard({ row }: { row: SecretRow }) {
  const [answered, setAnswered] = useState<'given' | 'declined'>();
  if (row.state === 'open' && !answered) return <SecretForm row={row} onAnswered={setAnswered} />;
  const declined = row.state === 'declined' || answered === 'declined';
  return (
    <QuietLine icon="lock" text={`${row.name} ${declined ? 'declined' : "given, kept as the project's secret"}`} />
  );
}

/**
 * The secret that is typed, and the call that carries it, belong to this form alone and end with it. The form is a
 * sheet of its own. In the card, its field could be hidden by the keyboard, and somebody would type the secret into the
 * message box.
 */
function SecretForm({ row, onAnswered }: { row: SecretRow; onAnswered: (how: 'given' | 'declined') => void }) {
  const { key, requestId, name, reason } = row;
  const box = useRef<TextFieldHandle>(null);
  const answer = useAnswerSecret(useRowActions().threadId);
  const [writing, setWriting] = useState(false);
  const [value, setValue] = useState('');
  const [toSessions, setToSessions] = useState(true);
  useKeepRow(writing || value !== '' || !toSessions);

  const [send, sending] = useOnce(async (give: boolean) => {
    await answer.mutateAsync(give ? { requestId, value, to_sessions: toSessions } : { requestId, decline: true });
    haptic('success');
    onAnswered(give ? 'given' : 'declined');
  });
  // An answer closes the sheet at once. A second tap would press what lay under it.
  useEffect(() => (writing ? holdTaps : undefined), [writing]);

  return (
    <AskCard testID={`secret-${key}`} icon="key" head="The agent asks for a secret">
      <VerbatimTxt variant="mono">{name}</VerbatimTxt>
      {!!reason && <VerbatimTxt variant="small" tone="muted">{`“${reason}”`}</VerbatimTxt>}
      <Caption>
        {
          "Kept sealed on the hub as this project's secret. It never enters the conversation, and anything the agent shows with it is masked."
        }
      </Caption>
      {!writing && <ErrorNotice error={answer.error} />}
      <View style={styles.line}>
        <View style={styles.grows}>
          <Key
            testID={`secret-write-${key}`}
            label="Give it…"
            icon="lock"
            kind="primary"
            disabled={sending}
            onPress={() => setWriting(true)}
          />
        </View>
        <Key testID={`secret-decline-${key}`} label="Decline" disabled={sending} onPress={() => send(false)} />
      </View>
      <WritingSheet
        testID={`secret-sheet-${key}`}
        title={name}
        titleLines={3}
        subtitle="Only the hub gets it, not the agent's conversation"
        open={writing}
        onClose={() => setWriting(false)}
        onShown={() => box.current?.focus()}
      >
        <TextBox
          ref={box}
          testID={`secret-value-${key}`}
          mono
          secureTextEntry
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="off"
          accessibilityLabel={`Value of ${name}`}
          placeholder={`Paste ${name}`}
          value={value}
          onChangeText={setValue}
        />
        <View style={styles.line}>
          <SettingSwitch
            testID={`secret-sessions-${key}`}
            label="Give it to every new session of this project"
            value={toSessions}
            onChange={setToSessions}
          />
          <Detail style={styles.grows}>Every new session of this project gets it</Detail>
        </View>
        <ErrorNotice error={answer.error} />
        <Key
          testID={`secret-give-${key}`}
          label="Give it"
          icon="lock"
          kind="primary"
          wide
          busy={sending}
          disabled={value === ''}
          onPress={() => send(true)}
        />
      </WritingSheet>
    </AskCard>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, marginTop: SPACE.xs },
  grows: { flex: 1 },
});
