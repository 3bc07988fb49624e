/*
 * Explains that a computer must be paired and, on request, fetches a pairing code with two
 * commands to run there, one of them for a server. The code lives only in the mutation's result:
 * before the first request there is just the key, and afterwards the commands appear below it. A
 * failed request shows its error under the explanation, and the key stays for another try.
 */
import { StyleSheet, View } from 'react-native';

import { useCreatePairingCode } from '@/core/hub/threads/changes';
import { formatDateTime } from '@/core/hub/time-words';
import { copyText } from '@/ui/components/feedback/copy-text';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { Press } from '@/ui/components/keys/press';
import { Surface } from '@/ui/components/pages/surface';
import { Caps, Detail, Txt } from '@/ui/components/text/txt';
import { useMinute } from '@/ui/hooks/use-now';
import { SPACE } from '@/ui/theme/tokens';

/** Takes the place of what needs a computer while the person has none, and says how to pair one. */
export function NoDevice() {
  const { data: code, error, isPending, mutate } = useCreatePairingCode();
  // Compared with the end of the code's life: the key is hidden while a code still works and comes
  // back once the time has passed, so that a new one can be fetched.
  const now = useMinute();
  return (
    <View testID="no-device" style={styles.column}>
      <EmptyState
        icon="machine"
        title="Pair a computer first"
        body="Sessions run on your own computer, under your own login. Sign in to the Orvane desktop app there and it pairs itself. For another computer or a server, get a command to run there."
        action={
          (!code || now > Date.parse(code.expires_at)) && (
            <Key
              testID="pair-code"
              label="Get a pairing command"
              kind="primary"
              icon="key"
              busy={isPending}
              onPress={() => mutate()}
            />
          )
        }
      />
      <ErrorNotice error={error} />
      {code && (
        <>
          <Detail>
            Code {code.code}, works once, until {formatDateTime(code.expires_at)}. In a terminal on that computer, run:
          </Detail>
          <CopyLine testID="pair-command" label="Command" value={code.command} />
          <CopyLine testID="pair-server" label="On a server" value={code.server_command} />
        </>
      )}
    </View>
  );
}

/** A line to run elsewhere, copied with one tap. */
function CopyLine({ label, value, testID }: { label: string; value: string; testID: string }) {
  // One label serves the heading, the spoken name and the toast, so "Command" gives "Command
  // copied". What is copied is exactly the text on the screen.
  const copy = () => copyText(value, `${label} copied`, 'success');
  return (
    <Press testID={testID} accessibilityLabel={`Copy ${label}`} onPress={copy} style={styles.line}>
      <Caps>{label} · tap to copy</Caps>
      <Surface kind="inset" style={styles.value}>
        <Txt variant="monoSmall" selectable>
          {value}
        </Txt>
      </Surface>
    </Press>
  );
}

const styles = StyleSheet.create({
  column: { gap: SPACE.md },
  line: { gap: SPACE.xs },
  value: { padding: SPACE.md },
});
