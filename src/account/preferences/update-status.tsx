/*
 * Shows when agent programs were last checked, which of them are out of date and which models are
 * new, with a key to check again. The findings come from the updates query and the key runs a
 * separate mutation, whose error is shown below it. Without the list of own computers, the new
 * models stay hidden but the outdated programs still show.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { agoPhrase } from '@/core/hub/time-words';
import { useCheckUpdates } from '@/data/models/changes';
import { agentName } from '@/data/models/providers';
import { updatesQuery } from '@/data/models/queries';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { Badge } from '@/ui/components/marks/badge';
import { Aside, Caption, EMPTY_LINE, Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

/** What the last check found on the person's computers, once these are known. */
export function UpdateStatus({ own }: { own?: { id: string; name: string }[] }) {
  const { data: found } = useQuery(updatesQuery);
  // The defaults let the lists be read before anything has loaded. The heading keeps two cases
  // apart: no answer yet gives an empty line, an answer without a time gives "Not checked yet".
  const { checked_at, devices = [], new_models = [] } = found ?? {};
  const checkUpdates = useCheckUpdates();
  // The flag turns the key off and changes its label while a check runs.
  const [check, checking] = useOnce(() => checkUpdates.mutateAsync());
  // One row for each program: a computer with two outdated programs gives two rows, one with none
  // gives none. The computer's id and name are written last, so they win over fields of the same
  // name in the program.
  const outdated = devices.flatMap(({ id, name, outdated: programs }) => programs.map((one) => ({ ...one, id, name })));

  // The line that all is up to date needs a finished check as well as an empty list, since before
  // a check the list is empty too. A new model without a label shows its value, and one on a
  // computer not in the list is said to be on "a device".
  return (
    <View style={styles.status}>
      <View style={styles.line}>
        <Txt testID="updates-checked" variant="strong" style={styles.words}>
          {checked_at ? `Last checked ${agoPhrase(checked_at)}` : found ? 'Not checked yet' : EMPTY_LINE}
        </Txt>
        <Key
          testID="updates-check"
          label={checking ? 'Checking…' : 'Check now'}
          size="sm"
          disabled={checking}
          onPress={check}
        />
      </View>
      <ErrorNotice error={checkUpdates.error} />
      {!!checked_at && outdated.length === 0 && <Aside>Every agent program on your devices is up to date.</Aside>}
      {outdated.map(({ id, name, provider, version, latest }) => (
        <Txt key={`${id} ${provider}`} testID={`outdated-${provider}`} variant="small">
          {`${agentName(provider)} ${version} → ${latest} on ${name}`}
        </Txt>
      ))}
      {own &&
        new_models.map(({ machine_id, provider, value, label }) => (
          <View key={`${machine_id} ${provider} ${value}`} style={styles.line}>
            <Badge label="New" tone="accent" />
            <Txt variant="small" numberOfLines={2} style={styles.words}>
              {`${label || value} · ${agentName(provider)} on ${own.find(({ id }) => id === machine_id)?.name ?? 'a device'}`}
            </Txt>
          </View>
        ))}
      <Caption>Updating a program is on the web or in the desktop app (Settings › Providers).</Caption>
    </View>
  );
}

const styles = StyleSheet.create({
  status: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flex: 1 },
});
