// A project's Chief before the chat with it has begun. From the first message on, the chat is a session.
import { useQuery } from '@tanstack/react-query';
import { router, useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { clearDraft, DRAFT_KEYS, draftOf, fillDraft, useDraftFact } from '@/common/drafts/drafts';
import { useSending } from '@/common/drafts/send-draft';
import { AgentFace } from '@/common/people/agent-face';
import { agentColor, agentFace } from '@/data/agents/looks';
import { useStartProjectChiefChat } from '@/data/chief/changes';
import { CHIEF_TEXT } from '@/data/chief/chief-text';
import { projectChiefChatQuery } from '@/data/chief/queries';
import type { ChiefChatRecord, ProjectChief } from '@/data/chief/records';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { QueryState } from '@/ui/components/feedback/query-states';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { KeyboardScreen } from '@/ui/components/pages/keyboard';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { useDebounced } from '@/ui/hooks/use-debounced';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { FirstMessage } from './first-message';

const PAUSE_MS = 800;

interface ChiefChatProps {
  projectId: string;
}

export function ChiefChatScreen({ projectId }: ChiefChatProps) {
  const chat = useQuery({ ...projectChiefChatQuery(projectId), subscribed: useFocused() });
  const chief = chat.data?.chief;
  return (
    <Screen testID="chief-chat">
      <ScreenHeader title={chief ? CHIEF_TEXT.title(chief.agent_name) : 'Chief'} subtitle={chief?.project_key} />
      <QueryState
        query={chat}
        flush
        rows={3}
        gone={(why) => <EmptyState icon="chat" title={CHIEF_TEXT.noChief} body={why} />}
      >
        {(known) => <BeforeChat projectId={projectId} chat={known} />}
      </QueryState>
    </Screen>
  );
}

function BeforeChat({ projectId, chat }: ChiefChatProps & { chat: ChiefChatRecord }) {
  const { chief, can_write, thread_id } = chat;
  const draftKey = DRAFT_KEYS.firstToChief(projectId);
  const start = useStartProjectChiefChat(projectId);
  const sending = useSending(draftKey);
  const written = useDraftFact(draftKey, ({ text }) => text.trim() !== '');
  /** Another one with each letter since the press. The screen does not change under typing fingers. */
  const [typed, setTyped] = useState<object>();
  const paused = useDebounced(typed, PAUSE_MS) === typed;

  // Somebody else may begin the chat while the person writes. The screen then waits until the person has sent their
  // words.
  const [begunBefore] = useState(thread_id);
  const session = start.data?.thread_id ?? begunBefore ?? (can_write && written ? undefined : thread_id);
  if (session && !sending && (!typed || paused)) return <HandOver session={session} projectId={projectId} />;
  if (!chief) return null;
  return (
    <KeyboardScreen>
      <Portrait chief={chief} />
      <FirstMessage
        name={chief.agent_name}
        canWrite={can_write}
        draftKey={draftKey}
        error={start.error}
        onType={() => setTyped({})}
        onSend={(message) => {
          setTyped(undefined);
          return start.mutateAsync(message);
        }}
      />
    </KeyboardScreen>
  );
}

/** Puts the session in the place of this screen, as soon as no other screen is in front of it. */
function HandOver({ session, projectId }: ChiefChatProps & { session: string }) {
  // The function must stay the same for the same session: a new one would hand over a second time.
  const replace = useCallback(() => {
    takeWordsAlong(DRAFT_KEYS.firstToChief(projectId), DRAFT_KEYS.session(session));
    router.replace({ pathname: '/session/[id]', params: { id: session, chief: projectId } });
  }, [session, projectId]);
  useFocusEffect(replace);
  return <SkeletonRows rows={3} />;
}

/** What was half written goes on in the session's box. */
function takeWordsAlong(from: string, to: string) {
  const words = [draftOf(to).text, draftOf(from).text].filter(Boolean);
  fillDraft(to, words.join('\n\n'));
  clearDraft(from);
}

const Portrait = ({ chief }: { chief: ProjectChief }) => {
  const { agent_name: name, agent_title: title, agent_avatar: avatar, agent_color: color } = chief;
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.portrait}>
      <AgentFace look={{ face: agentFace({ avatar, name }), color: agentColor(color) }} size={64} />
      <Txt variant="heading" style={styles.words}>
        {name}
      </Txt>
      <Line variant="small" tone="muted" style={styles.words} text={title} />
      <Txt tone="muted" style={styles.words}>
        {CHIEF_TEXT.blurb(name)}
      </Txt>
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  portrait: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: SPACE.sm, padding: SPACE.xl },
  words: { alignSelf: 'stretch', textAlign: 'center' },
});
