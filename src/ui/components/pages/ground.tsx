// The lights behind a screen, as large as the window.
import { useId } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Defs, Ellipse, LinearGradient, RadialGradient, Rect, Stop } from 'react-native-svg';

import type { ColourTokens } from '@/ui/theme/color-tokens';
import { alphaOf, tinted } from '@/ui/theme/native-color';
import type { GroundLight } from '@/ui/theme/theme-document';
import { COLUMN_MAX } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { FieldGround } from './ground-for';

/**
 * Android paints the lights anew, point by point, whenever their screen comes into sight. They are soft, so they are
 * painted this many times smaller.
 */
const COARSE = 8;

export function Ground({ ground }: { ground: FieldGround }) {
  const { c } = useTheme();
  const { width, height } = useWindowDimensions();
  if (ground.kind === 'solid') return null;
  return (
    <View style={styles.ground} aria-hidden>
      <Svg
        width={Math.ceil(width / COARSE)}
        height={Math.ceil(height / COARSE)}
        viewBox={`0 0 ${width} ${height}`}
        preserveAspectRatio="none"
      >
        {ground.kind === 'linear' ? (
          <Straight angle={ground.angle} lights={ground.lights} />
        ) : (
          (ground.kind === 'glow' ? themeGlows(ground.lights, width, height) : paletteGlows(c, width)).map(
            (glow, place) => <RoundGlow key={place} glow={glow} width={width} height={height} />,
          )
        )}
      </Svg>
    </View>
  );
}

interface Glow {
  /** The centre, in per cent of the window. */
  x: number;
  y: number;
  radiusX: number;
  radiusY: number;
  color: string;
  strength: number;
}

const themeGlows = (lights: readonly GroundLight[], width: number, height: number): Glow[] =>
  lights.map(({ x, y, color }) => ({ x, y, color, radiusX: 0.7 * width, radiusY: 0.7 * height, strength: 1 }));

function paletteGlows(c: ColourTokens, width: number): Glow[] {
  const unit = 16 * (width < COLUMN_MAX ? 0.55 : 1);
  const first = c['field-glow-1'];
  const second = c['field-glow-2'];
  return [
    { x: 6, y: -8, radiusX: 60 * unit, radiusY: 44 * unit, color: first, strength: 1 },
    { x: 100, y: 104, radiusX: 64 * unit, radiusY: 46 * unit, color: second, strength: 1 },
    { x: 72, y: 22, radiusX: 52 * unit, radiusY: 34 * unit, color: first, strength: 0.55 },
    { x: 30, y: 92, radiusX: 44 * unit, radiusY: 34 * unit, color: second, strength: 0.5 },
  ];
}

function RoundGlow({ glow, width, height }: { glow: Glow; width: number; height: number }) {
  const id = useId();
  // The colour's own opacity is ignored in a gradient, so it is given apart.
  const color = tinted(glow.color, 1);
  return (
    <>
      <Defs>
        <RadialGradient id={id}>
          <Stop offset={0} stopColor={color} stopOpacity={alphaOf(glow.color) * glow.strength} />
          <Stop offset={0.7} stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Ellipse
        cx={(width * glow.x) / 100}
        cy={(height * glow.y) / 100}
        rx={glow.radiusX}
        ry={glow.radiusY}
        fill={`url(#${id})`}
      />
    </>
  );
}

function Straight({ angle, lights }: { angle: number; lights: readonly GroundLight[] }) {
  const id = useId();
  const radians = (angle * Math.PI) / 180;
  const dx = Math.sin(radians) / 2;
  const dy = -Math.cos(radians) / 2;
  // Android's gradient fails with a single colour.
  const stops = lights.length === 1 ? [...lights, ...lights] : lights;
  return (
    <>
      <Defs>
        <LinearGradient id={id} x1={0.5 - dx} y1={0.5 - dy} x2={0.5 + dx} y2={0.5 + dy}>
          {stops.map(({ color, stop }, place) => (
            <Stop key={place} offset={stop / 100} stopColor={color} stopOpacity={1} />
          ))}
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </>
  );
}

const styles = StyleSheet.create({
  ground: {
    position: 'absolute',
    top: 0,
    left: 0,
    transform: [{ scale: COARSE }],
    transformOrigin: 'top left',
    pointerEvents: 'none',
  },
});
