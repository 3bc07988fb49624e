import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { ICON } from '@/ui/theme/tokens';

import type { IconName } from './icon-paths';
import { ICONS } from './icon-paths';

export interface IconProps {
  name: IconName;
  size?: number;
  color: string;
  /** In units of the icon's grid of 24 by 24: it scales with the size. */
  strokeWidth?: number;
}

/** A line drawing. It says nothing to a screen reader: the control around it carries the label. */
export function Icon({ name, size = ICON.md, color, strokeWidth = ICON.stroke }: IconProps) {
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color}
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
      style={styles.icon}
      aria-hidden
    >
      {/* The hub may send a name that the app does not know. Then the place stays empty. */}
      {ICONS[name] && <Path d={ICONS[name]} />}
    </Svg>
  );
}

const styles = StyleSheet.create({
  icon: { flexShrink: 0 },
});
