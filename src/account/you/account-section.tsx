/*
 * Draws the current company and the ways to the account, plan and first-steps screens. The
 * company's name comes from one query and the number of companies from another, so either may be
 * known first, and each has its own placeholder. Only with more than one company does the row open
 * CompanySheet.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { meQuery } from '@/core/hub/people/queries';
import { companiesQuery } from '@/data/companies/queries';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { EMPTY_LINE } from '@/ui/components/text/txt';

import { CompanySheet } from './company-sheet';
import { PlaceRow } from './place-row';

/** The company that the person is in, and what is settled there. */
export function AccountSection() {
  const { data: me } = useQuery(meQuery);
  const { data } = useQuery(companiesQuery);
  const [choosing, setChoosing] = useState(false);
  // Counts as 0 until the list is known, so the row can't be pressed before then. 2 gives "One of
  // your 2 companies", 1 gives "Your company".
  const count = data?.companies.length ?? 0;
  const switchable = count > 1;
  const about = switchable ? `One of your ${count} companies` : 'Your company';
  return (
    <>
      <RowSection label="Account" icons>
        <ListRow
          testID="company"
          icon="layers"
          title={me?.workspace.name ?? '…'}
          subtitle={data ? about : EMPTY_LINE}
          value={switchable ? 'Switch' : undefined}
          chevron={switchable}
          onPress={switchable ? () => setChoosing(true) : undefined}
        />
        <PlaceRow icon="user" title="Your account" subtitle="Profile, password and session defaults" to="/account" />
        <PlaceRow icon="sparkle" title="Plan & usage" subtitle="Plans side by side and company limits" to="/plan" />
        <PlaceRow
          icon="checkCircle"
          title="Get started"
          subtitle="First steps to set up your company"
          to="/getting-started"
        />
      </RowSection>
      <CompanySheet open={choosing} onClose={() => setChoosing(false)} />
    </>
  );
}
