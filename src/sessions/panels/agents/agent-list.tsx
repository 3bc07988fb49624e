/*
 * Lists the agents around a session in sections: the session itself, the one that started it,
 * those at work and those from earlier. The lineage is flattened into one array of headings,
 * agents and a possible empty note, and `draw` turns each item into its row by its kind. The main
 * agent's row leads back to the session, while the others open on the agents screen.
 */
import { useState } from 'react';

import type { AgentEntry, Lineage } from '@/data/sessions/agents/entries';
import { samplePlan } from '@/data/sessions/agents/sample-plan';
import { listProgress } from '@/data/sessions/plan-progress';
import { TEST_BUILD } from '@/shell/test-build';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { CardRow, inCard } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { RowList } from '@/ui/components/lists/row-list';
import { goBackTo } from '@/ui/components/pages/go-back';
import type { TxtTone } from '@/ui/components/text/txt';

import { AgentListRow } from './agent-list-row';
import { openAgent } from './reading-rows';

interface AgentListProps {
  id: string;
  main: AgentEntry;
  lineage: Lineage;
  /** "plan" gives the main agent a sample plan, in test builds. */
  fixture?: string;
  error: Error | null;
  onRefresh: () => unknown;
}

/**
 * For a section the key is also the heading that is drawn, so two sections must not share a label.
 */
type AgentItem =
  | { kind: 'section'; key: string; count?: number; tone?: TxtTone }
  | ({ kind: 'agent'; key: string; entry: AgentEntry } & CardPlace)
  | { kind: 'none'; key: string };

/**
 * A section without entries gives no items at all, not even its heading. Otherwise the count is
 * the number of entries, and `inCard` adds the place of each row in the card.
 */
const section = (label: string, entries: AgentEntry[], tone?: TxtTone): AgentItem[] =>
  entries.length === 0
    ? []
    : [
        { kind: 'section', key: label, count: entries.length, tone },
        ...inCard(entries.map((entry) => ({ kind: 'agent' as const, key: entry.key, entry }))),
      ];

/**
 * The main agent is alone in its card, hence both first and last. With a parent, two running and
 * none earlier, the headings are "This session", "Started this session" with 1 and "Working now"
 * with 2. The empty note looks only at running and previous, so it also shows below a parent.
 */
const agentItems = (main: AgentEntry, { parent, running, previous }: Lineage): AgentItem[] => [
  { kind: 'section', key: 'This session' },
  { kind: 'agent', key: main.key, entry: main, first: true, last: true },
  ...section('Started this session', parent ? [parent] : []),
  ...section('Working now', running, 'accent'),
  ...section('Earlier', previous),
  ...(running.length + previous.length === 0 ? [{ kind: 'none', key: 'none' } as const] : []),
];

export function AgentList({ id, main, lineage, fixture, error, onRefresh }: AgentListProps) {
  // Made once, when the list mounts: the plan is dated from that moment, and making it at each
  // render would keep moving its times.
  const [sample] = useState(() => (TEST_BUILD && fixture === 'plan' ? samplePlan(Date.now()).current : undefined));

  // The main agent is told apart by identity, not by key. This works because `agentItems` puts the
  // very object it is given in the list, so a copy of `main` made there would draw it as an
  // ordinary agent.
  function draw(item: AgentItem) {
    switch (item.kind) {
      case 'section':
        return <ListHeading label={item.key} count={item.count} tone={item.tone} />;
      case 'agent':
        return (
          <CardRow first={item.first} last={item.last}>
            {item.entry === main ? (
              <AgentListRow
                entry={sample ? { ...main, todos: listProgress(sample) } : main}
                kind="Main agent"
                onPress={() => goBackTo({ pathname: '/session/[id]', params: { id } })}
              />
            ) : (
              <AgentListRow entry={item.entry} onPress={() => openAgent(id, item.key)} />
            )}
          </CardRow>
        );
      // After a failed read the list may be empty for want of data, so it does not claim that
      // there are no helpers.
      case 'none':
        return error ? null : (
          <EmptyState
            icon="users"
            title="No helpers yet"
            body="When the agent asks a helper (Task, Explore) or starts a session, it shows here, live."
          />
        );
    }
  }

  return (
    <RowList
      items={withStates({ data: lineage, error }, (all) => agentItems(main, all))}
      draw={draw}
      onRefresh={onRefresh}
    />
  );
}
