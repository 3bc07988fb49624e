// Who works or worked for a session, and what one of them said and did.
import { useQuery } from '@tanstack/react-query';

import { threadQuery } from '@/core/hub/threads/queries';
import { findHelper, helperAgents, lineageOf, mainAgent, parseAgent } from '@/data/sessions/agents/entries';
import { threadAgentsQuery } from '@/data/sessions/agents/queries';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { NotThereYet } from '../not-there-yet';

import { AgentList } from './agent-list';
import { HelperView } from './helper-view';
import { SessionAgentView } from './session-agent-view';
import { useLogItems } from './use-log-items';

/**
 * Keyed by the kinds that `parseAgent` gives, to title the screen when one agent is chosen.
 */
const TITLES = { helper: 'Helper', session: 'Session' };

interface AgentsViewProps {
  id: string;
  /** The agent to show. Without it all are listed. */
  agent?: string;
  fixture?: string;
}

export function AgentsView({ id, agent, fixture }: AgentsViewProps) {
  const subscribed = useFocused();
  // Both queries follow the focus of the screen, so that it is not drawn again by new data while
  // another one covers it.
  const session = useQuery({ ...threadQuery(id), subscribed });
  const agents = useQuery({ ...threadAgentsQuery(id), subscribed });
  const log = useLogItems(id);
  const chosen = parseAgent(agent);
  const thread = session.data;
  // The defaults let the code below go on when the log failed and there are no items.
  const { items = [], progress = {} } = log;

  function body() {
    // Waits for the thread, and for the log to give either items or an error. A log error does not
    // stop here, since each view below shows it in its own way. The session's error counts only
    // without a thread: once one is there, a failed later read does not hide it.
    if (!thread || (!log.items && !log.error)) return <NotThereYet error={thread ? null : session.error} rows={4} />;

    // A helper is found in the log alone, so this comes before the wait for the agents query.
    if (chosen?.kind === 'helper') {
      const call = findHelper(items, chosen.key);
      const doing = call && progress[call.helper.toolId]?.doing;
      return <HelperView thread={thread} call={call} doing={doing} error={log.error} />;
    }
    if (agents.isPending) return <SkeletonRows rows={4} />;
    const lineage = lineageOf(agents.data, helperAgents(items, thread, progress));
    // The entry is matched by its whole key, while the view needs only the id in it. A session
    // that is not in the lineage gives no entry, and the view then shows its conversation under a
    // general title.
    if (chosen) {
      const entry = [...lineage.running, ...lineage.previous, lineage.parent].find((one) => one?.key === agent);
      return <SessionAgentView id={chosen.id} entry={entry} />;
    }
    return (
      <AgentList
        id={id}
        main={mainAgent(thread, items)}
        lineage={lineage}
        fixture={fixture}
        error={agents.error ?? log.error}
        onRefresh={agents.refetch}
      />
    );
  }

  return (
    <Screen>
      <ScreenHeader
        title={chosen ? TITLES[chosen.kind] : 'Agents'}
        subtitle={thread?.title}
        parent={{ pathname: '/session/[id]', params: { id } }}
        divider
      />
      {body()}
    </Screen>
  );
}
