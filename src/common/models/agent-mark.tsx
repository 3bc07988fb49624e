import { StyleSheet, View } from 'react-native';

import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { ProviderLogo } from './provider-logo';

interface AgentMarkProps {
  provider: string;
  /** The initials of a login, which tell the provider's logins apart. */
  initials?: string;
  size?: number;
  /** The agent is chosen. */
  lit?: boolean;
}

/** The small tile that stands for an agent. It grows wider with the initials of a login. */
export function AgentMark({ provider, initials = '', size = 28, lit = false }: AgentMarkProps) {
  const { c } = useTheme();
  const ink = c[lit ? 'color-accent-ink' : 'color-muted'];
  return (
    <View
      style={[
        styles.tile,
        {
          minWidth: size,
          height: size,
          borderRadius: size / 3,
          paddingHorizontal: initials ? 0.18 * size : 0,
          backgroundColor: c[lit ? 'color-accent-soft' : 'color-fill-strong'],
        },
      ]}
    >
      <ProviderLogo provider={provider} size={(initials ? 0.46 : 0.56) * size} color={ink} />
      {initials !== '' && (
        <Txt
          variant="caption"
          allowFontScaling={false}
          style={{ color: ink, fontSize: 0.32 * size, lineHeight: 0.46 * size }}
        >
          {initials}
        </Txt>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: SPACE.xxs },
});
