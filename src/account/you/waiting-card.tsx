/*
 * Draws three ways to other screens, two of them with a count at the end of the row. Each count
 * comes from a badge hook and is used twice, drawn by CountPill and handed to the row as
 * trailingLabel, so both show the same number. Work has no count.
 */
import { useInboxBadge, useNoticeBadge } from '@/shell/tabs/badges';
import { RowCard } from '@/ui/components/lists/row-card';
import { CountPill } from '@/ui/components/marks/count-pill';

import { PlaceRow } from './place-row';

/** The places where something may wait for the person. */
export function WaitingCard() {
  const notices = useNoticeBadge();
  const inbox = useInboxBadge();
  return (
    <RowCard>
      <PlaceRow
        icon="bell"
        title="Notifications"
        subtitle="Devices, limits, updates, deploys"
        trailing={<CountPill count={notices} />}
        trailingLabel={notices}
        to="/notifications"
      />
      <PlaceRow icon="issues" title="Work" subtitle="Projects, issues, milestones and pull requests" to="/work" />
      <PlaceRow
        icon="inbox"
        title="Inbox"
        subtitle="Sessions that need you, mentions, issues assigned to you"
        subtitleLines={3}
        trailing={<CountPill count={inbox} />}
        trailingLabel={inbox}
        to="/inbox"
      />
    </RowCard>
  );
}
