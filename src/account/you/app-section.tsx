import { AppUpdateRow } from '@/shell/updater/app-update-row';
import { runningVersion } from '@/shell/updater/running-version';
import { RowCard } from '@/ui/components/row-card';
import { SectionHeader } from '@/ui/components/section-header';

import { PlaceRow } from './place-row';

export const AppSection = () => (
  <>
    <SectionHeader label="App" />
    <RowCard>
      <PlaceRow
        testID="open-about"
        icon="info"
        title="About Orvane"
        subtitle="Versions and release notes"
        value={`App ${runningVersion().version}`}
        to="/about"
      />
      <AppUpdateRow />
    </RowCard>
  </>
);
