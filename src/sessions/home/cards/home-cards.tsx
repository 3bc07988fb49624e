import { GettingStartedCard } from '@/common/first-steps/getting-started-card';
import { AppUpdateCard } from '@/shell/updater/app-update-card';
import { Boundary } from '@/ui/components/feedback/boundary';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { ChipRow } from '@/ui/components/keys/chip';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { useHeldBack } from '@/ui/hooks/use-held-back';

import type { ProjectFilter } from './use-project-filter';
import { ALL_PROJECTS } from './use-project-filter';
import { WhatsNewCard } from './whats-new-card';

interface HomeCardsProps {
  filter: ProjectFilter;
  /** Why the list of sessions could not be read. */
  error: Error | null;
  loading: boolean;
  /** All cards know what they show. They come together, so that none pushes another down. */
  known: boolean;
}

/** What stands above the sections. Each card reads what it shows, and draws nothing when it has nothing to say. */
export function HomeCards({ filter, error, loading, known }: HomeCardsProps) {
  if (!known) return <SkeletonRows />;
  return (
    <PageBlocks>
      <Boundary>
        <ProjectChips {...filter} />
      </Boundary>
      <ErrorNotice error={error} />
      <Boundary>
        <AppUpdateCard />
      </Boundary>
      <Boundary>
        <GettingStartedCard />
      </Boundary>
      <Boundary>
        <WhatsNewCard />
      </Boundary>
      {loading && <SkeletonRows />}
    </PageBlocks>
  );
}

/** Until the projects are known, "All" keeps their place. */
function ProjectChips({ project, offered, choose }: ProjectFilter) {
  const hasPlace = useHeldBack(offered?.length !== 0, !!offered?.length);
  if (!hasPlace) return null;
  const chips = [{ id: ALL_PROJECTS, label: 'All' }, ...(offered ?? []).map(({ id, key }) => ({ id, label: key }))];
  return <ChipRow testID="project-chips" items={chips} selected={project} onSelect={choose} />;
}
