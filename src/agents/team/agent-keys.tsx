import { StyleSheet, View } from 'react-native';

import { usePauseCustomAgent, useWakeCustomAgent } from '@/data/agents/changes';
import type { CustomAgent } from '@/data/agents/records';
import { useOpenDirectMessage } from '@/data/chat/changes';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { Key } from '@/ui/components/keys/key';
import { Wrap } from '@/ui/components/pages/wrap';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

/** What the person may do with an agent. Only one with a schedule can be woken. */
export function AgentKeys({ agent, scheduled }: { agent: CustomAgent; scheduled: boolean }) {
  const { id, can_answer, can_edit } = agent;
  const paused = agent.paused !== '';
  const openChat = useOpenDirectMessage();
  const pauseAgent = usePauseCustomAgent(id);
  const wakeAgent = useWakeCustomAgent(id);

  const [message, opening] = useOnce(() =>
    // The callback is given to `mutate`, so that somebody who has left the screen meanwhile is not taken to the chat.
    openChat
      .mutateAsync([id], { onSuccess: (chat) => go.to({ pathname: '/chat/[id]', params: { id: chat.id } }) })
      .catch(toastError),
  );
  const [pause, pausing] = useOnce(() => pauseAgent.mutateAsync(!paused).catch(toastError));
  const [wake, waking] = useOnce(() =>
    wakeAgent.mutateAsync().then(() => showToast('Woken: see its heartbeat log', 'success'), toastError),
  );

  if (!can_answer && !can_edit) return null;
  return (
    <Wrap>
      {can_answer && (
        <View style={styles.first}>
          <Key testID="agent-message" label="Message" kind="primary" icon="chat" busy={opening} onPress={message} />
        </View>
      )}
      {can_edit && (
        <View style={styles.others}>
          <View style={styles.other}>
            <Key
              testID="agent-pause"
              label={paused ? 'Let it work' : 'Pause'}
              icon={paused ? 'play' : 'stop'}
              busy={pausing}
              onPress={pause}
            />
          </View>
          {scheduled && (
            <View style={styles.other}>
              <Key testID="agent-wake" label="Wake now" icon="sparkle" disabled={paused} busy={waking} onPress={wake} />
            </View>
          )}
        </View>
      )}
    </Wrap>
  );
}

const styles = StyleSheet.create({
  // A narrow phone has no room for three in a line.
  first: { flexGrow: 100 },
  others: { flexDirection: 'row', flexWrap: 'wrap', flexGrow: 1, flexShrink: 1, gap: SPACE.sm },
  other: { flexGrow: 1 },
});
