import type { UseQueryResult } from '@tanstack/react-query';
import { useQueries, useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { AgentFace } from '@/common/people/agent-face';
import { projectsQuery } from '@/core/hub/projects/queries';
import { threadQuery } from '@/core/hub/threads/queries';
import { STATE_LABELS } from '@/core/session/session-state';
import { agentColor, agentFace } from '@/data/agents/looks';
import { CHIEF_TEXT } from '@/data/chief/chief-text';
import { projectChiefChatQuery } from '@/data/chief/queries';
import type { ChiefChatRecord, ProjectChief } from '@/data/chief/records';
import { go } from '@/shell/go';
import { ListRow } from '@/ui/components/list-row';
import { RowCard } from '@/ui/components/row-card';
import { SectionHeader } from '@/ui/components/section-header';
import { StateDot } from '@/ui/components/state-dot';
import { useListening } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

export type ChiefChat = ChiefChatRecord & { chief: ProjectChief };

const answersOf = (chats: UseQueryResult<ChiefChatRecord>[]) => ({
  chats: chats.map(({ data }) => data).filter((chat): chat is ChiefChat => !!chat?.chief),
  settled: chats.every(({ isFetched }) => isFetched),
});

/** A list does not wait for the Chiefs of more projects than these. */
const MOST_AWAITED = 12;

/** The chats with the Chiefs of the person's own projects. They are `settled` when a list need not wait for them. */
export function useChiefChats() {
  const { data: projects = [], isPending } = useQuery(projectsQuery);
  const mine = projects.filter(({ member }) => member);
  const first = mine.length <= MOST_AWAITED;
  const answers = useQueries({
    queries: mine.map(({ id }) => ({ ...projectChiefChatQuery(id), retry: false, meta: { first } })),
    combine: answersOf,
    subscribed: useListening(),
  });
  return { ...answers, settled: !isPending && (answers.settled || !first) };
}

export function ChiefChatRows({ chats }: { chats: ChiefChat[] }) {
  if (chats.length === 0) return null;
  return (
    <View testID="chief-chats" style={styles.block}>
      <SectionHeader label="Chiefs" count={chats.length} />
      <RowCard>
        {chats.map((chat) => (
          <ChiefChatRow key={chat.chief.project_id} chat={chat} />
        ))}
      </RowCard>
    </View>
  );
}

function ChiefChatRow({ chat: { chief, thread_id } }: { chat: ChiefChat }) {
  const { data: thread } = useQuery({
    ...threadQuery(thread_id ?? ''),
    enabled: !!thread_id,
    subscribed: useListening(),
  });
  const face = agentFace({ avatar: chief.agent_avatar, name: chief.agent_name });
  return (
    <ListRow
      testID={`chief-chat-${chief.project_key}`}
      leading={<AgentFace look={{ face, color: agentColor(chief.agent_color) }} />}
      title={CHIEF_TEXT.title(chief.agent_name)}
      subtitle={thread_id ? chief.project_name : `${chief.project_name} · Not started yet`}
      trailing={thread && <StateDot state={thread.state} />}
      trailingLabel={thread && STATE_LABELS[thread.state]}
      chevron
      onPress={() => go.to({ pathname: '/chief/[projectId]', params: { projectId: chief.project_id } })}
    />
  );
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: SPACE.lg, paddingTop: SPACE.md },
});
