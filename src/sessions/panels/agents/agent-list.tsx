import { useState } from 'react';
import { View } from 'react-native';

import type { AgentEntry, Lineage } from '@/data/sessions/agents/entries';
import { samplePlan } from '@/data/sessions/agents/sample-plan';
import { listProgress } from '@/data/sessions/plan-progress';
import { TEST_BUILD } from '@/shell/test-build';
import { EmptyState } from '@/ui/components/empty-state';
import { ErrorNotice } from '@/ui/components/errors';
import { goBackTo } from '@/ui/components/go-back';
import { RowCard } from '@/ui/components/row-card';
import { ScrollPage } from '@/ui/components/scroll-page';
import { SectionHeader } from '@/ui/components/section-header';
import type { TxtTone } from '@/ui/components/txt';

import { AgentListRow } from './agent-list-row';
import { openAgent } from './reading-rows';

export interface AgentListProps {
  id: string;
  main: AgentEntry;
  lineage: Lineage;
  /** "plan" gives the main agent a sample plan, in test builds. */
  fixture?: string;
  error: Error | null;
  onRefresh: () => unknown;
}

export function AgentList({ id, main, lineage, fixture, error, onRefresh }: AgentListProps) {
  const { parent, running, previous } = lineage;
  const [sample] = useState(() => (TEST_BUILD && fixture === 'plan' ? samplePlan(Date.now()).current : undefined));
  return (
    <ScrollPage onRefresh={onRefresh}>
      <View>
        <SectionHeader label="This session" />
        <RowCard>
          <AgentListRow
            entry={sample ? { ...main, todos: listProgress(sample) } : main}
            kind="Main agent"
            onPress={() => goBackTo({ pathname: '/session/[id]', params: { id } })}
          />
        </RowCard>
      </View>
      <Section id={id} label="Started this session" entries={parent ? [parent] : []} />
      <Section id={id} label="Working now" tone="accent" entries={running} />
      <Section id={id} label="Earlier" entries={previous} />
      {running.length + previous.length === 0 && !error && (
        <EmptyState
          icon="users"
          title="No helpers yet"
          body="When the agent asks a helper (Task, Explore) or starts a session, it shows here, live."
        />
      )}
      <ErrorNotice error={error} />
    </ScrollPage>
  );
}

const Section = ({ id, label, tone, entries }: { id: string; label: string; tone?: TxtTone; entries: AgentEntry[] }) =>
  entries.length > 0 && (
    <View>
      <SectionHeader label={label} count={entries.length} tone={tone} />
      <RowCard>
        {entries.map((entry) => (
          <AgentListRow key={entry.key} entry={entry} onPress={() => openAgent(id, entry.key)} />
        ))}
      </RowCard>
    </View>
  );
