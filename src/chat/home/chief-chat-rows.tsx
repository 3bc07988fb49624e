import { useQueries, useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { AgentFace } from '@/common/people/agent-face';
import { projectsQuery } from '@/core/hub/projects/queries';
import { threadQuery, threadsQuery } from '@/core/hub/threads/queries';
import { STATE_LABELS } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import { agentColor, agentFace } from '@/data/agents/looks';
import { CHIEF_TEXT } from '@/data/chief/chief-text';
import { projectChiefChatQuery } from '@/data/chief/queries';
import type { ChiefChatRecord, ProjectChief } from '@/data/chief/records';
import { go } from '@/shell/go';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { StateDot } from '@/ui/components/marks/state-dot';
import { useListening } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

export type ChiefChat = ChiefChatRecord & { chief: ProjectChief };

/** In more projects than these, a list waits only for the Chiefs whose chats have begun. */
const MOST_AWAITED = 12;

const begunIn = (threads: Thread[]) => threads.filter((one) => one.chief_chat).map((one) => one.project_id);

/** The chats with the Chiefs of the person's own projects. They are `settled` when a list need not wait for them. */
export function useChiefChats() {
  const { data: projects = [], isPending } = useQuery(projectsQuery);
  // The app always has the sessions, so nothing is read for this. This `select` keeps deleted ones, which does no harm.
  const { data: begun = [] } = useQuery({ ...threadsQuery(), select: begunIn, enabled: false });
  const mine = projects.filter(({ member }) => member);
  const awaited = mine.map(({ id }) => mine.length <= MOST_AWAITED || begun.includes(id));
  const { chats, settled } = useQueries({
    queries: mine.map(({ id }, at) => ({ ...projectChiefChatQuery(id), retry: false, meta: { first: awaited[at] } })),
    combine: (answers) => ({
      chats: answers.map(({ data }) => data).filter((chat): chat is ChiefChat => !!chat?.chief),
      settled: answers.every(({ isFetched }, at) => isFetched || !awaited[at]),
    }),
    subscribed: useListening(),
  });
  return { chats, settled: !isPending && settled };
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
