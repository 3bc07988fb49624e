import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Segmented } from '@/ui/components/segmented';
import { SPACE } from '@/ui/theme/tokens';

import type { PanelId } from './panel-links';
import { panelHref, PANELS } from './panel-links';

/** The panels of a session. Each takes the place of the last one, so that Back leaves all of them. */
export function PanelTabs({ id, current }: { id: string; current: PanelId }) {
  function show(panel: PanelId) {
    if (panel !== current) router.replace(panelHref(id, panel, { via: 'tab' }));
  }

  return (
    <View style={styles.tabs}>
      <Segmented testID="panel-tabs" segments={PANELS} value={current} onChange={show} />
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { paddingHorizontal: SPACE.lg, paddingBottom: SPACE.sm },
});
