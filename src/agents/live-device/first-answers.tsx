import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ErrorNotice } from '@/ui/components/errors';
import type { Read } from '@/ui/components/query-states';
import { SkeletonRows } from '@/ui/components/skeleton';
import { SPACE } from '@/ui/theme/tokens';

/** Waits until each of the reads has had an answer. A later failure is not told: the live view has its own connection. */
export function FirstAnswers({ reads, children }: { reads: Read<unknown>[]; children: ReactNode }) {
  const open = reads.filter(({ data }) => data === undefined);
  if (open.length === 0) return children;
  const error = open.find((read) => read.error)?.error;
  if (!error) return <SkeletonRows rows={3} />;
  return (
    <View style={styles.failure}>
      <ErrorNotice error={error} />
    </View>
  );
}

const styles = StyleSheet.create({
  failure: { paddingHorizontal: SPACE.lg },
});
