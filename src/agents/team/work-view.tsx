/*
 * Lists the issues assigned to an agent and the sessions it has worked in, both taken from one
 * query. QueryState hands the loaded work to two sections, each with its own sentence for an empty
 * list. A session row always opens its session, while an issue row opens only when issueTarget
 * finds where it leads.
 */
import { useQuery } from '@tanstack/react-query';

import { projectsQuery } from '@/core/hub/projects/queries';
import { shortAgo } from '@/core/hub/time-words';
import { customAgentWorkQuery } from '@/data/agents/queries';
import type { AgentSession, AgentWork } from '@/data/agents/records';
import { PRIORITY_LABELS, STATE_LABELS } from '@/data/issues/words';
import { formatUsd } from '@/lib/cost-words';
import { dotted } from '@/lib/dotted';
import { go } from '@/shell/go';
import { QueryState } from '@/ui/components/feedback/query-states';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { Badge } from '@/ui/components/marks/badge';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { issueTarget } from './agent-words';

export function WorkView({ id }: { id: string }) {
  // While the view is out of focus the query is not subscribed, so cache updates do not render it
  // again.
  const work = useQuery({ ...customAgentWorkQuery(id), subscribed: useFocused() });
  return (
    <QueryState query={work} rows={3}>
      {({ issues, sessions }) => (
        <>
          <RowSection
            label="Assigned issues"
            count={issues.length}
            none="Nothing assigned. Its people assign it issues like anyone else; it starts at once, or on its next heartbeat."
          >
            {issues.map((issue) => (
              <IssueRow key={issue.id} issue={issue} />
            ))}
          </RowSection>
          <RowSection
            label="Working log"
            count={sessions.length}
            none="It has not worked yet. Message it, or assign it an issue."
          >
            {sessions.map((session) => (
              <SessionRow key={session.id} session={session} />
            ))}
          </RowSection>
        </>
      )}
    </QueryState>
  );
}

function IssueRow({ issue }: { issue: AgentWork['issues'][number] }) {
  const { id, title, state, priority } = issue;
  // Each row asks for the projects itself, but they share one cache entry. Until the projects are
  // there, issueTarget gets undefined for them. Without a target the row has neither a chevron nor
  // a press handler.
  const target = issueTarget(issue, useQuery(projectsQuery).data);
  return (
    <ListRow
      testID={`agent-issue-${id}`}
      title={title}
      titleLines={2}
      subtitle={dotted(issue.ref, STATE_LABELS[state] ?? state, PRIORITY_LABELS[priority] ?? priority)}
      chevron={!!target}
      onPress={target && (() => go.issue(target.projectId, target.issueId))}
    />
  );
}

function SessionRow({ session }: { session: AgentSession }) {
  const { id, title, chat, project_key, heartbeat, updated_at, cost_usd, state } = session;
  // The chat mark wins over the project key, so a chat session that also has a key still reads
  // "Chat · read-only".
  const where = chat ? 'Chat · read-only' : project_key;
  // Only "working" and "waiting" stand out. A state that is neither falls to neutral, and the
  // badge still shows its raw word.
  const tone = state === 'working' ? 'accent' : state === 'waiting' ? 'warning' : 'neutral';
  return (
    <ListRow
      testID={`agent-session-${id}`}
      title={title}
      titleLines={2}
      subtitle={dotted(where, heartbeat && 'Heartbeat', shortAgo(updated_at), formatUsd(cost_usd))}
      trailing={<Badge label={state} tone={tone} />}
      trailingLabel={state}
      onPress={() => go.session(id)}
    />
  );
}
