import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';

export const NotFoundScreen = () => (
  <Screen>
    <ScreenHeader />
    <EmptyState icon="search" title="This place is not in the app" body="The link may be old, or meant for the web." />
  </Screen>
);
