import { Image } from 'expo-image';
import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import type { SharedValue } from 'react-native-reanimated';
import Animated, {
  clamp,
  ReduceMotion,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withDecay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { errorText } from '@/ui/components/feedback/errors';
import { Txt } from '@/ui/components/text/txt';
import { arrive } from '@/ui/theme/motion';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { LocalFile } from './local-files';

/** A double tap enlarges a picture until it fills the room, and at least so many times. Two fingers do it twice as far. */
const CLOSER = 2.5;
/** If the finger leaves faster than this, in points a second, it need not have come half the way. */
const FLICK = 400;
const GAP = SPACE.lg;
/** Made here: a gesture runs on another thread, which can't call `arrive`. */
const GLIDE = arrive();

/** How the row of pictures comes to rest. */
export const SLIDE = { duration: 200, dampingRatio: 1, overshootClamping: true, reduceMotion: ReduceMotion.System };

/** Of an enlarged picture: 46 MB. Android ends an app that draws 100, and reads twice as many pixels each way at most. */
const MOST_PIXELS = 11_500_000;

interface Size {
  width: number;
  height: number;
}

interface Loaded extends Size {
  isAnimated?: boolean;
}

interface PicturePageProps {
  bring: () => Promise<LocalFile>;
  /** It is not brought yet. */
  waits: boolean;
  /** Also when it can't be brought. */
  onCome: () => void;
  label: string;
  /** How much of the window there is for it. */
  room: Size;
  /** Its own number, and that of the last picture. */
  at: number;
  last: number;
  /** The number of the picture in sight, and a fraction on the way from one to the next. */
  place: SharedValue<number>;
  onLeaf: (to: number) => void;
  isShown: boolean;
}

/** A picture that two fingers or a double tap enlarge. One finger moves it, and beyond its edge leafs to the next one. */
export function PicturePage(props: PicturePageProps) {
  const { bring, waits, onCome, label, room, at, last, place, onLeaf, isShown } = props;
  const { c } = useTheme();
  const { width, height } = room;
  const step = width + GAP;
  const [size, setSize] = useState<Loaded>();
  const [uri, setUri] = useState<string>();
  const [failure, setFailure] = useState<string>();
  const [enlarged, setEnlarged] = useState(false);

  const come = useEffectEvent(() =>
    bring()
      .then((file) => setUri(file.uri))
      .catch((error: unknown) => setFailure(errorText(error)))
      .finally(onCome),
  );
  useEffect(() => {
    if (!waits) void come();
  }, [waits]);

  const fit = size ? Math.min(width / size.width, height / size.height) : 1;
  const drawn = size ? { width: size.width * fit, height: size.height * fit } : room;
  const closer = Math.max(CLOSER, width / drawn.width, height / drawn.height);

  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  /** Two fingers neither leaf nor throw, also when one is lifted before the other. */
  const alone = useSharedValue(true);

  /** Where the picture lies, seen from the middle. Its edges never come in. */
  function spot(toX: number, toY: number, scaled: number) {
    'worklet';
    const farX = Math.max(0, (drawn.width * scaled - width) / 2);
    const farY = Math.max(0, (drawn.height * scaled - height) / 2);
    return { x: clamp(toX, -farX, farX), y: clamp(toY, -farY, farY) };
  }

  /** Where it has to lie at another scale, so that the same of it stays under the finger. */
  function around(next: number, fingerX: number, fingerY: number) {
    'worklet';
    const now = spot(x.get(), y.get(), scale.get());
    const growth = next / scale.get();
    const finger = { x: fingerX - width / 2, y: fingerY - height / 2 };
    return { x: finger.x + (now.x - finger.x) * growth, y: finger.y + (now.y - finger.y) * growth };
  }

  const pinch = Gesture.Pinch().onChange(({ scaleChange, focalX, focalY }) => {
    const next = clamp(scale.get() * scaleChange, 1, 2 * closer);
    const to = around(next, focalX, focalY);
    x.set(to.x);
    y.set(to.y);
    scale.set(next);
  });

  const pan = Gesture.Pan()
    .averageTouches(true)
    .onTouchesDown(({ numberOfTouches }) => alone.set(numberOfTouches === 1))
    .onChange(({ changeX, changeY, translationX, translationY }) => {
      // Whoever reads downwards does not leaf.
      const leafs = alone.get() && Math.abs(translationX) > Math.abs(translationY);
      const from = spot(x.get(), y.get(), scale.get());
      const to = { x: from.x + changeX + (leafs ? (at - place.get()) * step : 0), y: from.y + changeY };
      const { x: moved } = spot(to.x, to.y, scale.get());
      x.set(moved);
      y.set(to.y);
      // What the picture can't take moves the whole row.
      if (leafs) place.set(clamp(at - (to.x - moved) / step, 0, last));
    })
    .onEnd(({ velocityX, velocityY }) => {
      const now = place.get();
      const to = Math.abs(velocityX) < FLICK ? Math.round(now) : velocityX > 0 ? Math.floor(now) : Math.ceil(now);
      // Also at rest: the finger may have caught a picture that was leaving, and brought it back.
      scheduleOnRN(onLeaf, to);
      if (now !== at) {
        place.set(withSpring(to, SLIDE));
      } else if (alone.get()) {
        x.set(withDecay({ velocity: velocityX }));
        y.set(withDecay({ velocity: velocityY }));
      }
    });

  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .onEnd((finger) => {
      const next = scale.get() > 1 ? 1 : closer;
      const to = around(next, finger.x, finger.y);
      x.set(withTiming(to.x, GLIDE));
      y.set(withTiming(to.y, GLIDE));
      scale.set(withTiming(next, GLIDE));
    });

  useAnimatedReaction(
    () => Math.abs(at - place.get()) >= 1,
    (isGone) => {
      if (isGone) scale.set(1);
    },
  );
  useAnimatedReaction(
    () => scale.get() > 1,
    (now, before) => {
      if (now !== before) scheduleOnRN(setEnlarged, now);
    },
  );
  const aside = useAnimatedStyle(() => ({ transform: [{ translateX: (at - place.get()) * step }] }));
  const moved = useAnimatedStyle(() => {
    // A style follows only the values that it names itself.
    const now = spot(x.get(), y.get(), scale.get());
    return { transform: [{ translateX: now.x }, { translateY: now.y }, { scale: scale.get() }] };
  });

  const picture = { cachePolicy: 'none', contentFit: 'contain', style: StyleSheet.absoluteFill } as const;
  return (
    <GestureDetector gesture={Gesture.Race(Gesture.Simultaneous(pan, pinch), doubleTap)}>
      <Animated.View style={[styles.page, aside]}>
        {!uri && !failure && <ActivityIndicator accessibilityLabel="Loading" color={c['color-muted']} />}
        {failure && <Txt tone="muted">{failure}</Txt>}
        <Animated.View style={[StyleSheet.absoluteFill, moved]}>
          <Image
            {...picture}
            accessibilityLabel={label}
            source={uri}
            onLoad={({ source }) => setSize(source)}
            onError={() => setFailure('This picture can’t be shown.')}
          />
          {/* The first one has only as many pixels as the room. */}
          {enlarged && isShown && size && !size.isAnimated && <Image {...picture} source={{ uri, ...sharp(size) }} />}
        </Animated.View>
      </Animated.View>
    </GestureDetector>
  );
}

/** The most pixels for a picture of this shape. A smaller one keeps its own. */
function sharp({ width, height }: Size): Size {
  const growth = Math.sqrt(MOST_PIXELS / (width * height));
  return { width: Math.round(width * growth), height: Math.round(height * growth) };
}

const styles = StyleSheet.create({
  page: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
