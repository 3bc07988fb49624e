import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { threadQuery } from '@/core/hub/threads/queries';
import { Segmented } from '@/ui/components/keys/segmented';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import type { PanelId } from './panel-links';
import { panelHref, PANELS } from './panel-links';

interface PanelFrameProps {
  id: string;
  panel: PanelId;
  title: string;
  children?: ReactNode;
}

/** What stands above every panel: its title, the session's, and the tabs. */
export function PanelFrame({ id, panel, title, children }: PanelFrameProps) {
  const { data: subtitle } = useQuery({ ...threadQuery(id), select: (t) => t.title, subscribed: useFocused() });
  return (
    <Screen>
      <ScreenHeader title={title} subtitle={subtitle} parent={{ pathname: '/session/[id]', params: { id } }} />
      <PanelTabs id={id} current={panel} />
      {children}
    </Screen>
  );
}

/** Each panel takes the place of the last one, so that Back leaves all of them. */
function PanelTabs({ id, current }: { id: string; current: PanelId }) {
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
