/*
 * Draws a small picture of the app in the colours of one palette half: two glows on a ground, with
 * a pane of bars and a button on top. The colours come ready from the palette cards, and nothing
 * here reads the theme in use. The ground fills the width it is given, so two pictures can share a
 * card equally.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';

import { alphaOf, opaque } from '@/ui/theme/native-color';
import { RADIUS, SPACE } from '@/ui/theme/tokens';

import type { SwatchColours } from './palette-cards';

/**
 * Sets the radius of the glows as well as the height: 0.8 × 84 gives 67.2, so each fades out
 * before the opposite edge.
 */
const HEIGHT = 84;

/** A tiny window in the colours of one half of a palette. */
export const Swatch = ({ colours }: { colours: SwatchColours }) => (
  <View style={[styles.ground, { backgroundColor: colours.field }]}>
    <View style={StyleSheet.absoluteFill} aria-hidden>
      <Svg width="100%" height="100%">
        <Glow colour={colours.glow1} at="0%" />
        <Glow colour={colours.glow2} at="100%" />
      </Svg>
    </View>
    <View style={[styles.pane, { backgroundColor: colours.pane, borderColor: colours.border }]}>
      <View style={styles.title}>
        <View style={[styles.dot, { backgroundColor: colours.accent2 }]} />
        <View style={[styles.bar, { width: '45%', backgroundColor: colours.text }]} />
      </View>
      <View style={[styles.bar, { width: '90%', backgroundColor: colours.muted }]} />
      <View style={[styles.bar, { width: '60%', backgroundColor: colours.muted, opacity: 0.55 }]} />
      <View style={[styles.button, { backgroundColor: colours.accent }]} />
    </View>
  </View>
);

/** A light that spills in from a corner. */
function Glow({ colour, at }: { colour: string; at: string }) {
  // Many glows are on screen together, so each gradient needs an id of its own. React's ids can
  // hold signs such as colons, which are removed to keep the id plain inside url(#…).
  const id = useId().replace(/\W/g, '');
  // A phone ignores the opacity in a gradient's colours, so the colour is mixed beforehand.
  const solid = opaque(colour);
  // Both stops share one solid colour and only the opacity falls, from the colour's own alpha to
  // 0. Using one position for both axes puts the glows at the top left and the bottom right.
  return (
    <>
      <Defs>
        <RadialGradient id={id}>
          <Stop offset={0} stopColor={solid} stopOpacity={alphaOf(colour)} />
          <Stop offset={1} stopColor={solid} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={at} cy={at} r={0.8 * HEIGHT} fill={`url(#${id})`} />
    </>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, justifyContent: 'flex-end', height: HEIGHT, padding: SPACE.sm, overflow: 'hidden' },
  pane: { gap: SPACE.xs, padding: 6, borderRadius: RADIUS.sm, borderWidth: StyleSheet.hairlineWidth },
  title: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  dot: { width: 6, height: 6, borderRadius: 3 },
  bar: { height: 3, borderRadius: 2 },
  button: { width: 22, height: 8, marginTop: SPACE.xxs, borderRadius: 4 },
});
