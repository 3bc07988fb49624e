import { useQuery, useQueryClient } from '@tanstack/react-query';

import { AccountsSection } from '@/account/accounts/accounts-section';
import { SectionedPage } from '@/account/sectioned-page';
import { refreshKeys } from '@/core/hub/changes/use-change';
import { meQuery } from '@/core/hub/people/queries';
import { machinesQuery } from '@/core/hub/threads/queries';
import { usageLimitsQuery } from '@/core/hub/usage/queries';
import { companiesQuery } from '@/data/companies/queries';
import { Screen } from '@/ui/components/pages/screen';

import { AccountSection } from './account-section';
import { AppSection } from './app-section';
import { DevicesSection } from './devices-section';
import { PersonHead } from './person-head';
import { SignOutKeys } from './sign-out-keys';
import { WaitingCard } from './waiting-card';
import { YoursSection } from './yours-section';

const REFRESHED = [meQuery, machinesQuery, usageLimitsQuery, companiesQuery].map(({ queryKey }) => queryKey);

/** The last tab: the person, their accounts and devices, and the ways to everything that has no tab. */
export function YouScreen() {
  const client = useQueryClient();
  const { data: me } = useQuery(meQuery);
  const { name: given, email } = me?.user ?? {};
  const name = given || email || '…';
  return (
    <Screen>
      <SectionedPage
        testID="you-settings-nav"
        onRefresh={() => refreshKeys(client, REFRESHED)}
        parts={[
          { id: 'person', content: <PersonHead me={me} name={name} /> },
          { id: 'waiting', content: <WaitingCard /> },
          { id: 'account', label: 'Account', content: <AccountSection /> },
          {
            id: 'accounts',
            content: <AccountsSection name={name} email={email} personId={me?.person_id} />,
          },
          { id: 'yours', label: 'Yours', content: <YoursSection /> },
          // A key for each company: an error about a link of one company means nothing in the next.
          { id: 'devices', label: 'Devices', content: <DevicesSection key={me?.workspace.id} /> },
          { id: 'app', label: 'App', content: <AppSection /> },
          // A key for each account: whether its sign-in could be kept is read only when the section is made.
          { id: 'leave', content: <SignOutKeys key={me?.person_id} name={name} /> },
        ]}
      />
    </Screen>
  );
}
