import type { ReactNode } from 'react';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLUMN_MAX } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { createTitlePlace, TitlePlaceContext } from './bar-title';
import { Ground } from './ground';
import { groundFor } from './ground-for';

/** The ground of a screen, and the column in which its content stands. */
export function Field({ children }: { children?: ReactNode }) {
  const { c, name, choice } = useTheme();
  return (
    <View style={[styles.field, { backgroundColor: c['field-base'] }]}>
      <Ground ground={groundFor(choice.palette, choice.theme?.doc ?? null, name)} />
      <View style={styles.column}>{children}</View>
    </View>
  );
}

export interface ScreenProps {
  children?: ReactNode;
  /** Keeps the bottom clear of the phone's own bar as well as the top. */
  clearBottom?: boolean;
  testID?: string;
}

export function Screen({ children, clearBottom = false, testID }: ScreenProps) {
  const { top, bottom } = useSafeAreaInsets();
  const [titlePlace] = useState(createTitlePlace);
  return (
    <Field>
      <View testID={testID} style={[styles.clear, { paddingTop: top, paddingBottom: clearBottom ? bottom : 0 }]}>
        <TitlePlaceContext value={titlePlace}>{children}</TitlePlaceContext>
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  field: { flex: 1, overflow: 'hidden' },
  column: { flex: 1, alignSelf: 'center', width: '100%', maxWidth: COLUMN_MAX },
  clear: { flex: 1 },
});
