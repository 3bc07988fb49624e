// What an agent's card in the conversation and its row in the agents panel have in common.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { LiveDot } from '@/ui/components/marks/live-dot';
import { Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export function AgentSquare({ icon, live, size }: { icon: IconName; live: boolean; size: number }) {
  const { c } = useTheme();
  return (
    <View
      style={[
        styles.square,
        { width: size, height: size, backgroundColor: c[live ? 'color-accent-soft' : 'color-fill'] },
      ]}
    >
      <Icon name={icon} size={16} color={c[live ? 'color-accent-ink' : 'color-muted']} />
    </View>
  );
}

interface AgentStateLineProps {
  kind: string;
  state: string;
  live: boolean;
  failed?: boolean;
  /** The agent waits for the person. */
  waiting?: boolean;
  children?: ReactNode;
}

export const AgentStateLine = ({ kind, state, live, failed, waiting, children }: AgentStateLineProps) => (
  <View style={styles.line}>
    <Txt variant="caps" tone={live ? 'accent' : 'faint'}>
      {kind}
    </Txt>
    <LiveDot live={live} tone={waiting ? 'warning' : live ? 'accent' : failed ? 'danger' : 'faint'} />
    <Txt variant="caption" tone={failed ? 'danger' : 'faint'}>
      {state}
    </Txt>
    {children}
  </View>
);

const styles = StyleSheet.create({
  square: { alignItems: 'center', justifyContent: 'center', borderRadius: RADIUS.md },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACE.xs + 2, rowGap: SPACE.xxs },
});
