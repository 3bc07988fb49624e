/*
 * Shows the person's account as one page of sections, all fed by a single query for their own
 * record. Waiting, failure and the loaded sections are parts of the same list, and each one's
 * condition decides whether it has content to draw. The first two carry no label, so the bar at
 * the top names just the real sections.
 */
import { useQuery } from '@tanstack/react-query';

import { SectionedPage } from '@/account/sectioned-page';
import { meQuery } from '@/core/hub/people/queries';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { openHubPage } from '@/ui/richtext/open-address';

import { PasswordSection } from './password-section';
import { ProfileSection } from './profile-section';
import { SessionDefaults } from './session-defaults';

export function AccountScreen() {
  // After a failed refetch TanStack Query keeps the earlier record, so `error` and `me` can both
  // be set: the notice then stands above the sections and doesn't replace them. `isPending` holds
  // only while there is neither.
  const { data: me, error, isPending } = useQuery(meQuery);
  // A record without `has_password` counts as having none, which brings up the form for a first
  // password.
  return (
    <Screen testID="account">
      <ScreenHeader title="Your account" subtitle={me?.user.email} parent="/you" />
      <SectionedPage
        parts={[
          { id: 'loading', content: isPending && <SkeletonRows rows={4} /> },
          { id: 'failure', content: error && <ErrorNotice error={error} /> },
          { id: 'profile', label: 'Profile', content: me && <ProfileSection me={me} /> },
          { id: 'password', label: 'Password', content: me && <PasswordSection has={me.has_password ?? false} /> },
          { id: 'sessions', label: 'Sessions', content: me && <SessionDefaults settings={me.settings} /> },
          { id: 'security', label: 'Security', content: me && <Security /> },
        ]}
      />
    </Screen>
  );
}

/**
 * Opens the hub's own page, as these settings aren't changed here.
 */
const Security = () => (
  <RowSection label="Security">
    <ListRow
      testID="account-security-web"
      icon="lock"
      title="Two-step sign-in and devices"
      subtitle="Manage 2FA and active sign-ins in Orvane on the web"
      chevron
      onPress={() => openHubPage('settings/security')}
    />
  </RowSection>
);
