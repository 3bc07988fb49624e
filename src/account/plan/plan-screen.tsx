/*
 * Fetches the company's plan with one query and lays it out as the parts of a sectioned page. Each
 * part below the state depends on the loaded plan, so until it arrives the page shows only
 * placeholder rows or the error. The Plans and Suspension components at the end of the file fill
 * their own parts, while the usage, modules and changes parts are lists of rows. Nothing here
 * writes to the hub.
 */
import { useQuery } from '@tanstack/react-query';

import { timeAgo } from '@/core/hub/time-words';
import { orderedPlans } from '@/data/company-plan/offers';
import { companyPlanQuery } from '@/data/company-plan/queries';
import type { CompanyPlan } from '@/data/company-plan/records';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { RowSection } from '@/ui/components/lists/row-section';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Caption } from '@/ui/components/text/txt';

import { SectionedPage } from '../sectioned-page';

import { PlanCarousel } from './plan-carousel';
import { ChangeRow, LimitRow, ModuleRow } from './plan-rows';

/** The company's plan, to be read only. */
export function PlanScreen() {
  // A refetch that fails keeps the plan loaded before, so the error can stand above sections that
  // are still filled. The placeholder rows show only when there is neither an error nor a plan.
  const { data: plan, error, refetch } = useQuery(companyPlanQuery);
  return (
    <Screen testID="plan-screen">
      <ScreenHeader title="Plan & usage" subtitle="What your company's plan includes" />
      <SectionedPage
        onRefresh={refetch}
        parts={[
          { id: 'state', content: error ? <ErrorNotice error={error} /> : !plan && <SkeletonRows rows={4} /> },
          { id: 'suspension', content: plan?.suspended && <Suspension plan={plan} /> },
          { id: 'plans', label: 'Plans', content: plan && <Plans plan={plan} /> },
          {
            id: 'usage',
            label: 'Usage',
            content: plan && (
              <RowSection label="Usage">
                {plan.limits.map((limit) => (
                  <LimitRow key={limit.key} limit={limit} />
                ))}
              </RowSection>
            ),
          },
          {
            id: 'modules',
            label: 'Included',
            content: plan && (
              <RowSection label="What's included">
                {plan.modules.map((module) => (
                  <ModuleRow key={module.key} module={module} />
                ))}
              </RowSection>
            ),
          },
          {
            id: 'changes',
            content: !!plan?.changes.length && (
              <RowSection label="Changes by Orvane" count={plan.changes.length}>
                {plan.changes.map((change) => (
                  <ChangeRow key={change.id} change={change} />
                ))}
              </RowSection>
            ),
          },
        ]}
      />
    </Screen>
  );
}

/**
 * Drawn only for a suspended plan; the reason and the date may each be missing.
 */
function Suspension({ plan: { suspended_reason: reason, suspended_at: since } }: { plan: CompanyPlan }) {
  // The first sentence is always there. A missing reason or date leaves an empty value in the
  // list, which must be dropped before joining.
  const sentences = [
    'You can read everything; nothing can be changed.',
    reason && `Reason: ${reason}`,
    since && `Since ${timeAgo(since)}.`,
  ];
  // With a date but no reason, the message is the first sentence followed by "Since …", with a
  // single space between them.
  return <Notice title="This company is suspended." message={sentences.filter(Boolean).join(' ')} />;
}

/**
 * The count comes from the same ordered list that the carousel draws, so the header agrees with
 * the number of cards.
 */
const Plans = ({ plan }: { plan: CompanyPlan }) => (
  <>
    <SectionHeader label="Plans" count={orderedPlans(plan).cards.length} />
    <PlanCarousel plan={plan} />
    <Caption>Orvane takes no payment yet: the paid plans open soon.</Caption>
  </>
);
