import type { Ref } from 'react';
import { createContext, use, useState } from 'react';
import type { ScrollViewProps } from 'react-native';
import { ScrollView, StyleSheet, Text } from 'react-native';

import type { ColourTokens } from '@/ui/theme/color-tokens';

import { falseEnds } from './code-lines';
import type { CodeSize } from './code-size';

/** How much of each row is in sight at once. */
const SightContext = createContext(0);

/** Scrolls code sideways. */
export function SideScroller(props: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const [sight, setSight] = useState(0);
  return (
    <SightContext value={sight}>
      <ScrollView horizontal {...props} onLayout={({ nativeEvent }) => setSight(nativeEvent.layout.width)} />
    </SightContext>
  );
}

interface GoesOnProps {
  /** The row as it is drawn, from the left edge. */
  drawn: string;
  size: CodeSize;
  c: ColourTokens;
}

/** Says of a row that seems to end that it goes on out of sight. The sign lies over blanks, so that no column moves. */
export function GoesOn({ drawn, size, c }: GoesOnProps) {
  const columns = Math.floor(use(SightContext) / size.column);
  return falseEnds(drawn, columns).map((end) => (
    <Text
      key={end}
      aria-hidden
      allowFontScaling={false}
      style={[size.text, styles.sign, { left: (end - 1) * size.column, color: c['color-accent-ink'] }]}
    >
      ›
    </Text>
  ));
}

const styles = StyleSheet.create({ sign: { position: 'absolute' } });
