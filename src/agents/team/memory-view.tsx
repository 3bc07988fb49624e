import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { shortAgo } from '@/core/hub/time-words';
import { customAgentMemoriesQuery } from '@/data/agents/queries';
import type { AgentMemory } from '@/data/agents/records';
import { QueryState } from '@/ui/components/feedback/query-states';
import { SectionHeader } from '@/ui/components/lists/section-header';
import type { BadgeTone } from '@/ui/components/marks/badge';
import { Badge } from '@/ui/components/marks/badge';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Aside, Caption, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

const MEMORY_KIND_BADGES = new Map<string, { label: string; plural: string; tone: BadgeTone }>([
  ['decision', { label: 'Decision', plural: 'Decisions', tone: 'accent' }],
  ['fact', { label: 'Fact', plural: 'Facts', tone: 'neutral' }],
  ['lesson', { label: 'Lesson', plural: 'Lessons', tone: 'warning' }],
  ['summary', { label: 'Summary', plural: 'Summaries', tone: 'success' }],
  ['note', { label: 'Note', plural: 'Notes', tone: 'neutral' }],
]);

/** The badge of a memory's kind. On a phone only decisions stand out. */
function KindBadge({ kind }: { kind: string }) {
  const badge = MEMORY_KIND_BADGES.get(kind);
  return <Badge label={badge?.label ?? kind} tone={badge?.tone === 'accent' ? 'accent' : 'neutral'} />;
}

export function MemoryView({ id }: { id: string }) {
  const memories = useQuery(customAgentMemoriesQuery(id));
  return (
    <QueryState
      query={memories}
      rows={3}
      empty={<Aside>Nothing kept yet. It remembers what it learns with remember, in every project it works in.</Aside>}
    >
      {(list) => (
        <>
          <SectionHeader label="What it keeps" count={list.length} />
          {list.map((memory) => (
            <MemoryCard key={memory.id} memory={memory} />
          ))}
        </>
      )}
    </QueryState>
  );
}

const MemoryCard = ({ memory: { kind, by_agent, created_at, title, body } }: { memory: AgentMemory }) => (
  <Surface gap={SPACE.xs}>
    <View style={styles.head}>
      <KindBadge kind={kind} />
      <Caption>{`${by_agent ? 'By the agent' : 'By a person'} · ${shortAgo(created_at)}`}</Caption>
    </View>
    <Txt variant="strong">{title}</Txt>
    <Line variant="small" tone="muted" numberOfLines={4} selectable text={body} />
  </Surface>
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
});
