import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { CompanyNamedNotice } from '@/common/first-steps/company-named-notice';
import { meQuery } from '@/core/hub/people/queries';
import type { FirstStepKey } from '@/data/first-steps/steps';
import type { FirstSteps } from '@/data/first-steps/use-first-steps';
import { useFirstSteps } from '@/data/first-steps/use-first-steps';
import { go } from '@/shell/go';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { EMPTY_LINE } from '@/ui/components/text/txt';
import { openHubPage } from '@/ui/richtext/open-address';
import { CreateProjectSheet } from '@/work/projects/create-project-sheet';

import { StepSections } from './step-sections';

export function GettingStarted() {
  const { data: me } = useQuery(meQuery);
  const firstSteps = useFirstSteps();
  const [creating, setCreating] = useState(false);

  const actions: Record<FirstStepKey, () => void> = {
    device: () => go.to('/you'),
    project: () => setCreating(true),
    github: () => openHubPage('settings/github'),
    session: () => go.startSession(),
    people: () => openHubPage('settings/members'),
  };

  return (
    <Screen testID="getting-started">
      <ScreenHeader
        title={me ? `Get started in ${me.workspace.name}` : 'Get started'}
        subtitle={standing(firstSteps)}
        subtitleLines={2}
        parent="/you"
      />
      <ScrollPage>
        <ErrorNotice error={firstSteps.error} />
        {me?.workspace.auto_named && me.role === 'owner' && (
          <CompanyNamedNotice id={me.workspace.id} name={me.workspace.name} />
        )}
        {firstSteps.known ? (
          <>
            <StepSections firstSteps={firstSteps} onTake={(key) => actions[key]()} />
            <RowSection label="Plan" icons>
              <ListRow
                testID="open-plan-from-start"
                icon="gauge"
                title="Plan & usage"
                subtitle="Compare plans side by side and see company limits"
                chevron
                onPress={() => go.to('/plan')}
              />
            </RowSection>
          </>
        ) : (
          <SkeletonRows rows={4} />
        )}
      </ScrollPage>
      <CreateProjectSheet open={creating} onClose={() => setCreating(false)} onCreated={({ id }) => go.project(id)} />
    </Screen>
  );
}

/** A step that could not be asked about is not one that is done. */
function standing({ known, error, next, extras }: FirstSteps) {
  if (!known) return EMPTY_LINE;
  if (next) return 'One thing at a time: the next step is on top.';
  if (error) return undefined;
  return extras.length > 0
    ? 'Everything needed is set up. Invite people when you like.'
    : 'Everything is set up. Each place stays a tap away below.';
}
