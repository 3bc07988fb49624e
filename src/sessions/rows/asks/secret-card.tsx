import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAnswerSecret } from '@/data/sessions/secrets';
import { useKeepRow } from '@/ui/components/conversation-row';
import { ErrorNotice } from '@/ui/components/errors';
import { SettingSwitch } from '@/ui/components/setting-switch';
import { TextBox } from '@/ui/components/text-box';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { RowOf } from '../conversation-row';
import { QuietLine } from '../quiet-line';
import { useRowActions } from '../row-actions';
import { AnswerKeys, AskCard } from './ask-card';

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

/** It alone holds what is typed, and the call that carries it: both end with it. */
function SecretForm({ row, onAnswered }: { row: SecretRow; onAnswered: (how: 'given' | 'declined') => void }) {
  const { key, requestId, name, reason } = row;
  const answer = useAnswerSecret(useRowActions().threadId);
  const [value, setValue] = useState('');
  const [toSessions, setToSessions] = useState(true);
  useKeepRow(value !== '' || !toSessions);

  async function send(give: boolean) {
    await answer.mutateAsync(give ? { requestId, value, to_sessions: toSessions } : { requestId, decline: true });
    onAnswered(give ? 'given' : 'declined');
  }

  return (
    <AskCard testID={`secret-${key}`} icon="key" head="The agent asks for a secret">
      <Txt variant="mono">{name}</Txt>
      {!!reason && <Txt variant="small" tone="muted">{`“${reason}”`}</Txt>}
      <TextBox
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
      <View style={styles.choice}>
        <SettingSwitch
          testID={`secret-sessions-${key}`}
          label="Give it to every new session of this project"
          value={toSessions}
          onChange={setToSessions}
        />
        <Txt variant="small" tone="muted" style={styles.words}>
          Every new session of this project gets it
        </Txt>
      </View>
      <Txt variant="caption" tone="faint">
        {
          "Kept sealed on the hub as this project's secret. It never enters the conversation, and anything the agent shows with it is masked."
        }
      </Txt>
      <ErrorNotice error={answer.error} />
      <AnswerKeys
        yes={{ label: 'Give it', icon: 'lock', testID: `secret-give-${key}`, disabled: value === '' }}
        no={{ label: 'Decline', testID: `secret-decline-${key}` }}
        onAnswer={send}
      />
    </AskCard>
  );
}

const styles = StyleSheet.create({
  choice: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, paddingVertical: SPACE.xs },
  words: { flex: 1 },
});
