import { StyleSheet, View } from 'react-native';

import { ErrorNotice } from '@/ui/components/errors';
import { SkeletonRows } from '@/ui/components/skeleton';
import { SPACE } from '@/ui/theme/tokens';

/** A failure at a screen's margins. Nothing without one. */
export const Failure = ({ error }: { error: Error | null }) =>
  error && (
    <View style={styles.failure}>
      <ErrorNotice error={error} />
    </View>
  );

/** In place of a screen's whole body, while what it shows is loading or could not be read. */
export const NotThereYet = ({ error, rows }: { error: Error | null; rows?: number }) =>
  error ? <Failure error={error} /> : <SkeletonRows rows={rows} />;

const styles = StyleSheet.create({
  failure: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
});
