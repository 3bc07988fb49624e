import { View } from 'react-native';

import type { ColourTokens } from '@/ui/theme/color-tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface DotProps {
  ink: keyof ColourTokens;
  size?: number;
  /** What the colour means, if no words beside the dot say so. */
  label?: string;
  testID?: string;
}

export function Dot({ ink, size = 8, label, testID }: DotProps) {
  const { c } = useTheme();
  return (
    <View
      testID={testID}
      {...(label && { accessible: true, accessibilityRole: 'image', accessibilityLabel: label })}
      style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: c[ink] }}
    />
  );
}
