import { useQuery } from '@tanstack/react-query';

import { SectionedPage } from '@/account/sectioned-page';
import { RowSection } from '@/ui/components/row-section';
import { meQuery } from '@/core/hub/people/queries';
import { ErrorNotice } from '@/ui/components/errors';
import { ListRow } from '@/ui/components/list-row';
import { Screen } from '@/ui/components/screen';
import { ScreenHeader } from '@/ui/components/screen-header';
import { SkeletonRows } from '@/ui/components/skeleton';
import { openHubPage } from '@/ui/richtext/open-address';

import { PasswordSection } from './password-section';
import { ProfileSection } from './profile-section';
import { SessionDefaults } from './session-defaults';

export function AccountScreen() {
  const { data: me, error, isPending } = useQuery(meQuery);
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
