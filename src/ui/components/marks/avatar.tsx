import { StyleSheet, View } from 'react-native';

import { avatarInitials } from '@/lib/initials';
import { Txt } from '@/ui/components/text/txt';
import { FACE_HUES, hueIndex } from '@/ui/theme/face-hues';
import { useTheme } from '@/ui/theme/use-theme';

export interface AvatarProps {
  name: string;
  /** The text from which the colour is made. With an id, people of the same name have different colours. */
  seed?: string;
  size?: number;
  /** Agents are square, people are round. */
  agent?: boolean;
}

export function Avatar({ name, seed = name, size = 32, agent = false }: AvatarProps) {
  const theme = useTheme();
  const hue = Object.values(FACE_HUES[theme.name])[hueIndex(seed)];
  return (
    <View
      style={[
        styles.mark,
        {
          width: size,
          height: size,
          borderRadius: agent ? 0.3 * size : size / 2,
          backgroundColor: `${hue}2e`,
          borderColor: `${hue}66`,
        },
      ]}
    >
      <Txt
        variant="caption"
        allowFontScaling={false}
        style={{
          fontSize: Math.round(0.38 * size),
          lineHeight: Math.round(0.46 * size),
          color: theme.name === 'dark' ? hue : theme.c['color-text'],
        }}
      >
        {avatarInitials(name)}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  mark: { alignItems: 'center', justifyContent: 'center', borderWidth: StyleSheet.hairlineWidth },
});
