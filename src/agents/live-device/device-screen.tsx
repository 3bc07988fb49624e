import { Image } from 'expo-image';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useStore } from 'zustand';

import { RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { OnTouch } from './finger';
import { createFinger } from './finger';
import type { Size } from './screen-geometry';
import { pressPoint, screenRadius, uprightBox, uprightSize } from './screen-geometry';
import type { Pictures } from './stream/pictures';
import type { DeviceShape, FrameFormat } from './stream/protocol';

const BORDER = 2;

interface DeviceScreenProps {
  pictures: Pictures;
  size: FrameFormat;
  shape?: DeviceShape;
  /** Left out, the screen can only be watched. */
  onTouch?: OnTouch;
}

/** A device's screen, upright and as large as fits. */
export function DeviceScreen({ pictures, size, shape, onTouch }: DeviceScreenProps) {
  const { c } = useTheme();
  const [area, setArea] = useState<Size>({ width: 0, height: 0 });
  const box = uprightBox(area, size);
  const borderRadius = screenRadius(shape, box) ?? RADIUS.xl;

  const [finger] = useState(createFinger);
  // A layout effect ends before the socket closes, so the device still hears that the finger was lifted.
  useLayoutEffect(() => () => finger.up(), [finger]);
  const pan = Gesture.Pan()
    .maxPointers(1)
    .minDistance(0)
    .shouldCancelWhenOutside(false)
    .runOnJS(true)
    .onBegin(({ x, y }) => onTouch && finger.down(pressPoint(x, y, area, size), onTouch))
    .onUpdate(({ x, y }) => finger.move(pressPoint(x, y, area, size)))
    // A tap that never moves ends without `onEnd`.
    .onFinalize(({ x, y }) => finger.up(pressPoint(x, y, area, size)));

  return (
    <GestureDetector gesture={pan}>
      <View
        testID="device-screen"
        accessible
        accessibilityRole="image"
        accessibilityLabel="The device's screen"
        onLayout={({ nativeEvent: { layout } }) => setArea({ width: layout.width, height: layout.height })}
        style={styles.area}
      >
        {box.width > 0 && (
          <View aria-hidden style={[styles.frame, box, { borderRadius }]}>
            <View testID="device-picture" style={turned(box, size.turn)}>
              <Picture pictures={pictures} />
            </View>
            <View style={[styles.border, { borderRadius, borderColor: c['color-border-strong'] }]} />
          </View>
        )}
      </View>
    </GestureDetector>
  );
}

/** The place of the picture as it was sent, turned about the middle of the box. */
function turned(box: Size, turn: number) {
  const { width, height } = uprightSize({ ...box, turn });
  return {
    position: 'absolute',
    left: (box.width - width) / 2,
    top: (box.height - height) / 2,
    width,
    height,
    transform: [{ rotate: `${turn * 90}deg` }],
  } as const;
}

/** The only part that re-renders for each picture. */
function Picture({ pictures }: { pictures: Pictures }) {
  const frame = useStore(pictures.frame);
  if (!frame) return null;
  return (
    <Image
      source={frame}
      cachePolicy="none"
      transition={null}
      contentFit="fill"
      loading="eager"
      onLoad={pictures.drawn}
      onError={pictures.drawn}
      style={styles.picture}
    />
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  frame: { position: 'absolute', overflow: 'hidden', backgroundColor: '#000', pointerEvents: 'none' },
  // The frame lies over the picture. Around it, the frame would shift the picture against the finger.
  border: { position: 'absolute', inset: 0, borderWidth: BORDER },
  picture: { flex: 1 },
});
