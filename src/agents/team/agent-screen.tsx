import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { hasStatus } from '@/core/hub/client/api-error';
import { customAgentHeartbeatQuery, customAgentKeys, customAgentQuery } from '@/data/agents/queries';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { QueryState, useSettledRead } from '@/ui/components/feedback/query-states';
import { Segmented } from '@/ui/components/keys/segmented';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { AgentHead } from './agent-head';
import { AgentKeys } from './agent-keys';
import { HeartbeatView } from './heartbeat-view';
import { MemoryView } from './memory-view';
import { OverviewView } from './overview-view';
import { WorkView } from './work-view';

const VIEWS = [
  { id: 'overview', label: 'Overview' },
  { id: 'work', label: 'Log' },
  { id: 'heartbeat', label: 'Heartbeat' },
  { id: 'memory', label: 'Memory' },
] as const;

type AgentView = (typeof VIEWS)[number]['id'];

/** The view that a link asks for, if there is one of that name. */
export const agentView = (tab?: string) => VIEWS.find(({ id }) => id === tab)?.id;

/** One of the company's agents. Each view asks for what it shows, and only while it is chosen. */
export function AgentScreen({ id, tab = 'overview' }: { id: string; tab?: AgentView }) {
  const client = useQueryClient();
  const [view, setView] = useState(tab);
  const record = useQuery(customAgentQuery(id));
  const heartbeat = useQuery({ ...customAgentHeartbeatQuery(id), subscribed: useFocused() });
  const schedule = heartbeat.data?.heartbeat;
  // An agent with a schedule has a key more.
  const settled = useSettledRead(record, !heartbeat.isPending);

  const refresh = () =>
    [customAgentKeys.one, customAgentKeys.heartbeat, customAgentKeys.work, customAgentKeys.memories].map((keyOf) =>
      client.refetchQueries({ queryKey: keyOf(id), type: 'active' }),
    );

  if (hasStatus(record.error, 404)) return <Missing />;
  return (
    <Screen testID="agent">
      <ScreenHeader title={record.data?.name ?? 'Agent'} parent="/agents" />
      <ScrollPage onRefresh={refresh}>
        <QueryState query={settled} rows={4}>
          {(agent) => (
            <>
              <AgentHead agent={agent} schedule={schedule} />
              {agent.active && <AgentKeys agent={agent} scheduled={!!schedule} />}
              <Segmented testID="agent-tabs" segments={VIEWS} value={view} onChange={setView} />
              {view === 'overview' && <OverviewView agent={agent} />}
              {view === 'work' && <WorkView id={id} />}
              {view === 'heartbeat' && <HeartbeatView log={heartbeat} canEdit={agent.can_edit} />}
              {view === 'memory' && <MemoryView id={id} />}
            </>
          )}
        </QueryState>
      </ScrollPage>
    </Screen>
  );
}

const Missing = () => (
  <Screen>
    <ScreenHeader parent="/agents" />
    <EmptyState
      testID="agent-missing"
      icon="sparkle"
      title="This agent is not here"
      body="It may have been retired, or it belongs to another company."
    />
  </Screen>
);
