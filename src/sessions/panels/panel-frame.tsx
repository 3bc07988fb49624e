import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';

import { threadQuery } from '@/core/hub/threads/queries';
import { Screen } from '@/ui/components/screen';
import { ScreenHeader } from '@/ui/components/screen-header';
import { useFocused } from '@/ui/hooks/use-on-screen';

import type { PanelId } from './panel-links';
import { PanelTabs } from './panel-tabs';

export interface PanelFrameProps {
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
