import { StyleSheet, View } from 'react-native';

import type { AgentLook } from '@/data/agents/looks';
import { agentHue } from '@/data/agents/looks';
import { Txt } from '@/ui/components/text/txt';
import { useTheme } from '@/ui/theme/use-theme';

interface AgentFaceProps {
  look: Pick<AgentLook, 'face' | 'color'>;
  size?: number;
}

const EMOJI = /\p{Extended_Pictographic}/u;

/** The face alone. The agent's name stands in the words beside it. */
export function AgentFace({ look: { face, color }, size = 32 }: AgentFaceProps) {
  const { name: mode, c } = useTheme();
  const hue = agentHue(color, mode) ?? c['color-muted'];
  const [fontSize, lineHeight] = EMOJI.test(face) ? [0.52, 0.66] : [0.38, 0.46];
  return (
    <View
      accessible={false}
      style={[
        styles.tile,
        {
          width: size,
          height: size,
          borderRadius: 0.3 * size,
          backgroundColor: `${hue}33`,
          borderColor: `${hue}b3`,
        },
      ]}
    >
      <Txt
        variant="smallStrong"
        allowFontScaling={false}
        style={{
          color: mode === 'dark' ? hue : c['color-text'],
          fontSize: Math.round(fontSize * size),
          lineHeight: Math.round(lineHeight * size),
        }}
      >
        {face}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center', borderWidth: 1.5 },
});
