/*
 * Draws a list of ways to other screens, of which three depend on data: Preferences names the
 * palette and mode in use, the usage row sums up the limits, and Reports is there only for those
 * who may view them. Both queries are narrowed by select, so a change in the cached records
 * redraws this section only if the derived answer changes too.
 */
import { useQuery } from '@tanstack/react-query';

import { meQuery } from '@/core/hub/people/queries';
import { usageLimitsQuery } from '@/core/hub/usage/queries';
import { mayViewReports } from '@/data/reports/access';
import { limitsGlance } from '@/data/usage/limits-glance';
import { RowSection } from '@/ui/components/lists/row-section';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { MODE_LABELS } from '@/ui/theme/colour-choice';
import { paletteById } from '@/ui/theme/palettes';
import { useTheme } from '@/ui/theme/use-theme';

import { PlaceRow } from './place-row';

/** The places that have no tab of their own. */
export function YoursSection() {
  const { palette, mode } = useTheme().choice;
  // Has the key of meQuery and so shares its cache entry. Undefined until the record is known,
  // which leaves the Reports row out rather than showing it too early.
  const { data: reports } = useQuery({ ...meQuery, select: mayViewReports });
  // While the screen is out of focus the section does not listen to this query, so new limits
  // don't redraw it behind another screen. Without a glance, or with an empty one, the row says
  // what it is for.
  const { data: limits } = useQuery({ ...usageLimitsQuery, select: limitsGlance, subscribed: useFocused() });
  return (
    <RowSection label="Yours" icons>
      <PlaceRow
        icon="smartphone"
        title="Approve a sign-in"
        subtitle="Let a computer in with this phone"
        to="/approve"
      />
      <PlaceRow
        icon="palette"
        title="Preferences"
        subtitle={`${paletteById(palette).name} · ${MODE_LABELS[mode]}`}
        to="/preferences"
      />
      <PlaceRow
        icon="gauge"
        title="Usage and limits"
        subtitle={limits || "What the agents used, and each plan's limits"}
        to="/usage"
      />
      <PlaceRow
        icon="key"
        title="Model keys"
        subtitle="API keys your sessions may use, and their spend"
        to="/model-keys"
      />
      <PlaceRow
        icon="machine"
        title="Device health"
        subtitle="Processor, memory and disks of each device"
        to="/vitals"
      />
      {reports && <PlaceRow icon="board" title="Reports" subtitle="Who worked on what, and how much" to="/reports" />}
      <PlaceRow icon="archive" title="Archived sessions" to="/archived" />
      <PlaceRow icon="agent" title="Agents" subtitle="Your company's custom agents" to="/agents" />
      <PlaceRow icon="fork" title="OvGit" subtitle="Repositories: code, commits, branches" to="/ovgit" />
      <PlaceRow icon="lock" title="Vault" subtitle="Secrets and shared passwords" to="/vault" />
    </RowSection>
  );
}
