import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { GettingStartedCard } from '@/common/first-steps/getting-started-card';
import { projectsQuery } from '@/core/hub/projects/queries';
import { AppUpdateCard } from '@/shell/updater/app-update-card';
import { Boundary } from '@/ui/components/boundary';
import { ChipRow } from '@/ui/components/chip';
import { ErrorNotice } from '@/ui/components/errors';
import { SkeletonRows } from '@/ui/components/skeleton';
import { SPACE } from '@/ui/theme/tokens';

import { WhatsNewCard } from './whats-new-card';
import { YourDayCard } from './your-day-card';

export const ALL_PROJECTS = '';

export interface HomeCardsProps {
  project: string;
  onProject: (project: string) => void;
  /** Of the list of sessions. */
  error: Error | null;
  loading: boolean;
  /** The cards know what they show, and come all at once. */
  known: boolean;
  /** The card of the sessions that need the person. */
  children: ReactNode;
}

/** What stands above the sections. Each card reads what it shows, and draws nothing when it has nothing to say. */
export function HomeCards({ project, onProject, error, loading, known, children }: HomeCardsProps) {
  if (!known) return <SkeletonRows />;
  return (
    <View style={styles.cards}>
      <Boundary>
        <ProjectChips selected={project} onSelect={onProject} />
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
      <Boundary>{children}</Boundary>
      <Boundary>{project === ALL_PROJECTS && <YourDayCard />}</Boundary>
    </View>
  );
}

function ProjectChips({ selected, onSelect }: { selected: string; onSelect: (project: string) => void }) {
  const { data: projects = [] } = useQuery(projectsQuery);
  const own = projects.filter(({ member }) => member);
  if (own.length < 2) return null;
  const chips = [{ id: ALL_PROJECTS, label: 'All' }, ...own.map(({ id, key }) => ({ id, label: key }))];
  return <ChipRow testID="project-chips" items={chips} selected={selected} onSelect={onSelect} />;
}

const styles = StyleSheet.create({
  cards: { gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
});
