import type { ErrorBoundaryProps } from 'expo-router';

import { NOT_SHOWN } from '@/ui/components/feedback/boundary';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Key } from '@/ui/components/keys/key';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';

/** Stands in the place of a screen that failed while it was drawn. The rest of the app goes on. */
export const FailedScreen = ({ retry }: ErrorBoundaryProps) => (
  <Screen>
    <ScreenHeader />
    <EmptyState testID="not-shown" icon="alert" title={NOT_SHOWN} action={<Key label="Try again" onPress={retry} />} />
  </Screen>
);
