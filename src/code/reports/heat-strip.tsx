import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { useTheme } from '@/ui/theme/use-theme';

const HEIGHT = 10;
const WIDEST = 14;
const GAP = 2;
const CORNER = 2;
/** The opacity of the levels 1 to 4. */
const OPACITIES = [0.25, 0.45, 0.7, 1];

/** One cell for each heat level. All cells of a level are one path, as a list shows many strips of thirty cells. */
export function HeatStrip({ levels }: { levels: readonly number[] }) {
  const { c } = useTheme();
  const [width, setWidth] = useState(0);
  const cell = Math.min(WIDEST, (width + GAP) / levels.length - GAP);
  const outlines = levels.map((_, at) => outline(at * (cell + GAP), cell));
  return (
    <View aria-hidden onLayout={(event) => setWidth(event.nativeEvent.layout.width)} style={styles.strip}>
      {cell > 0 && (
        <Svg width={width} height={HEIGHT}>
          <Path d={outlines.join('')} fill={c['color-border']} />
          {OPACITIES.map((opacity, below) => (
            <Path
              key={opacity}
              d={outlines.filter((_, at) => levels[at] === below + 1).join('')}
              fill={c['color-accent']}
              fillOpacity={opacity}
            />
          ))}
        </Svg>
      )}
    </View>
  );
}

/** A rectangle with round corners, clockwise from its top left. */
function outline(left: number, width: number): string {
  const r = Math.min(CORNER, width / 2);
  const across = width - 2 * r;
  const down = HEIGHT - 2 * r;
  const turn = (x: number, y: number) => `a${r} ${r} 0 0 1 ${x} ${y}`;
  return `M${left + r} 0h${across}${turn(r, r)}v${down}${turn(-r, r)}h${-across}${turn(-r, -r)}v${-down}${turn(r, -r)}z`;
}

const styles = StyleSheet.create({
  strip: { height: HEIGHT },
});
