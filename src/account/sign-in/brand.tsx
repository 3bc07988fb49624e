/*
 * Draws the product's name beside a square mark with its first letter. Letter and name come from
 * one constant, and the gradient from the theme's colours, so the mark follows a change of either.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const PRODUCT = 'Orvane';

export function Brand() {
  // The gradient runs from the top left corner to the bottom right, as its points are fractions of
  // the square.
  const { c } = useTheme();
  return (
    <View style={styles.row}>
      <LinearGradient
        colors={[c['color-accent'], c['accent-2']]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.mark}
      >
        <Txt variant="title" tone="onAccent">
          {PRODUCT[0]}
        </Txt>
      </LinearGradient>
      <Txt variant="title">{PRODUCT}</Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  mark: { width: 32, height: 32, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
