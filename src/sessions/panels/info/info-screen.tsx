import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { refreshKeys } from '@/core/hub/changes/use-change';
import { threadCapabilitiesQuery, threadKeys } from '@/core/hub/threads/queries';
import { usageKeys } from '@/core/hub/usage/queries';
import { commitSuggestion } from '@/data/models/prefill';
import { Notice } from '@/ui/components/feedback/notice';
import { QueryState, useSettledRead } from '@/ui/components/feedback/query-states';
import { FactsCard } from '@/ui/components/lists/facts-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Aside } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useSheets } from '@/ui/hooks/use-sheets';

import { CommitSheet } from '../git/commit-sheet';
import { GitCard } from '../git/git-card';
import { PullRequestSheet } from '../git/pull-request-sheet';
import { PanelFrame } from '../panel-frame';
import { RepoChips } from '../repo-chips';
import { pickRepo, useSession } from '../use-session';

import { ContextCard } from './context-card';
import { sessionFacts } from './session-facts';
import { SummaryCard } from './summary-card';

interface SessionInfoProps {
  id: string;
  /** "commit" or "pull": the sheet that is open on arrival. */
  sheet?: string;
  wantedRepo?: string;
}

/** What a session has used, where its branch stands, and its facts. */
export function SessionInfo({ id, sheet: asked, wantedRepo }: SessionInfoProps) {
  const client = useQueryClient();
  const { thread, t, machine, projectKey, repos, away } = useSession(id);
  const [chosen, setChosen] = useState(wantedRepo);
  const repo = t ? pickRepo(t, chosen) : '';
  // What fills the context stands above all else.
  const { isPending } = useQuery({ ...threadCapabilitiesQuery(id), subscribed: useFocused() });
  const settled = useSettledRead(thread, !isPending);

  const [sheet, openSheet] = useSheets(asked);

  const refresh = () => refreshKeys(client, [threadKeys.thread(id), threadKeys.copy(id), usageKeys.session(id)]);

  return (
    <PanelFrame id={id} panel="info" title="Info">
      <ScrollPage testID="info" onRefresh={refresh}>
        <QueryState query={settled}>
          {(session) => (
            <>
              <SummaryCard thread={session} projectKey={projectKey} device={machine?.name} />
              <ContextCard threadId={id} />
              <SectionHeader label="Git" />
              <RepoChips testID="info-repos" repos={repos} shown={repo} onPick={setChosen} />
              {away ? (
                <Notice tone="info" message={away} />
              ) : (
                <GitCard
                  key={repo}
                  thread={session}
                  repo={repo}
                  projectKey={projectKey}
                  onCommit={() => openSheet('commit')}
                  onPullRequest={() => openSheet('pull')}
                />
              )}
              <SectionHeader label="Details" />
              <FactsCard facts={sessionFacts(session, machine, projectKey)} />
              <Aside>
                Cost is at list price, as the agent reports it: on a subscription it measures use, not a bill.
              </Aside>
            </>
          )}
        </QueryState>
      </ScrollPage>
      {t && (
        <>
          <CommitSheet {...sheet('commit')} threadId={id} repo={repo} fallback={commitSuggestion(t.title)} />
          <PullRequestSheet {...sheet('pull')} thread={t} repo={repo} projectKey={projectKey} />
        </>
      )}
    </PanelFrame>
  );
}
