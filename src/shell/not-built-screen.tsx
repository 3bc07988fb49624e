import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { FONT, HIT, SPACE, TYPE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** What a route shows until its screen is built. */
export function NotBuiltScreen({ title }: { title: string }) {
  const { c } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: c['field-base'] }]}>
      <Text style={[styles.title, { color: c['color-text'] }]}>{title}</Text>
      <Text style={[styles.line, { color: c['color-muted'] }]}>This screen is not built yet.</Text>
      <Pressable onPress={() => (router.canGoBack() ? router.back() : router.replace('/'))} style={styles.back}>
        <Text style={[styles.line, { color: c['color-accent-ink'] }]}>Back</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACE.sm, padding: SPACE.xl },
  title: { fontFamily: FONT.semibold, fontSize: TYPE.heading },
  line: { fontFamily: FONT.regular, fontSize: TYPE.body },
  back: { minHeight: HIT, justifyContent: 'center' },
});
