/*
 * Draws the app's rows: the way to the about page, with the running version as its value, and the
 * row for updates.
 */
import { AppUpdateRow } from '@/shell/updater/app-update-row';
import { runningVersion } from '@/shell/updater/running-version';
import { RowSection } from '@/ui/components/lists/row-section';

import { PlaceRow } from './place-row';

export const AppSection = () => (
  <RowSection label="App" icons>
    <PlaceRow
      icon="info"
      title="About Orvane"
      subtitle="Versions and release notes"
      value={`App ${runningVersion().version}`}
      to="/about"
    />
    <AppUpdateRow />
  </RowSection>
);
