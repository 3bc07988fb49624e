import { router } from 'expo-router';

import { useInboxBadge, useNoticeBadge } from '@/shell/tabs/badges';
import { CountPill } from '@/ui/components/count-pill';
import { ListRow } from '@/ui/components/list-row';
import { RowCard } from '@/ui/components/row-card';

import { PlaceRow } from './place-row';

/** The places where something may wait for the person. */
export function WaitingCard() {
  const notices = useNoticeBadge();
  const inbox = useInboxBadge();
  return (
    <RowCard>
      <PlaceRow
        testID="open-notifications"
        icon="bell"
        title="Notifications"
        subtitle="Devices, limits, updates, deploys"
        trailing={<CountPill count={notices} />}
        trailingLabel={notices}
        to="/notifications"
      />
      <ListRow
        testID="open-work"
        icon="issues"
        title="Work"
        subtitle="Projects, issues, milestones and pull requests"
        chevron
        onPress={() => router.navigate('/work')}
      />
      <ListRow
        testID="open-inbox"
        icon="inbox"
        title="Inbox"
        subtitle="Sessions that need you, mentions, issues assigned to you"
        subtitleLines={3}
        trailing={<CountPill count={inbox} />}
        trailingLabel={inbox}
        chevron
        onPress={() => router.navigate('/inbox')}
      />
    </RowCard>
  );
}
