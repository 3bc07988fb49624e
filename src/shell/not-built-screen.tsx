import { EmptyState } from '@/ui/components/empty-state';
import { Screen } from '@/ui/components/screen';
import { ScreenHeader } from '@/ui/components/screen-header';

/** What a route shows until its screen is built. */
export function NotBuiltScreen({ title }: { title: string }) {
  return (
    <Screen>
      <ScreenHeader title={title} />
      <EmptyState icon="box" title="Not built yet" body="This screen comes with a later version of the app." />
    </Screen>
  );
}
