import type { ReactNode } from 'react';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import type { SharedValue } from 'react-native-reanimated';
import Animated, {
  clamp,
  interpolate,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { createStore } from 'zustand';

import { dragEnded } from '@/platform/drag-end';
import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { cardGround } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { SessionAction, SessionActionId } from './session-actions';

const KEY_WIDTH = 78;
/** The finger moves this many times as far as the row. */
const FRICTION = 1.6;
/** If the finger lets go beyond this point, the row stays open. */
const OPENS_AT = 48;
/** After this distance sideways it is a pull. Whoever has moved as far up or down scrolls the list. */
const SLOP = 10;
/** For how many seconds the row goes on moving after a flick. */
const TOSS = 0.05;
/** At this share of the way the keys can be seen fully. */
const SHOWN_AT = 0.08;
const SPRING = { duration: 200, dampingRatio: 1, overshootClamping: true, reduceMotion: ReduceMotion.System };

/** The row that was pulled last. Every other one closes. */
const lastPulled = createStore(() => '');

interface SwipeRowProps {
  /** The keys that a pull to the right uncovers. A side without keys does not open. */
  left: SessionAction[];
  right: SessionAction[];
  onAct: (id: SessionActionId) => void;
  children: ReactNode;
  /** The test id names what the row shows. When the list uses the row for something else, the row closes. */
  testID: string;
}

/** A session's row that can be pulled aside. Its keys are drawn only then: a long list would be slow with them. */
export function SwipeRow({ left, right, onAct, children, testID }: SwipeRowProps) {
  const theme = useTheme();
  const farLeft = left.length * KEY_WIDTH;
  const farRight = -right.length * KEY_WIDTH;

  /** How often the row was pulled since it was last closed. */
  const [pulls, setPulls] = useState(0);
  const aside = pulls > 0;
  const place = useSharedValue(0);
  const start = useSharedValue(0);
  const moved = useAnimatedStyle(() => ({ transform: [{ translateX: place.get() }] }));

  useLayoutEffect(
    () => () => {
      place.set(0);
      setPulls(0);
    },
    [place, testID],
  );

  function settle(at: number, velocity = 0) {
    'worklet';
    const rest = (arrived?: boolean) => {
      'worklet';
      // A new pull may have caught the row on its way back.
      if (arrived && at === 0) scheduleOnRN(setPulls, 0);
    };
    place.set(withSpring(at, { ...SPRING, velocity }, rest));
  }

  // The gesture does not depend on what the row shows. Otherwise a new one would have to go to the phone's other thread
  // for every row that scrolls in.
  const pulled = () => setPulls((before) => before + 1);
  const tell = useEffectEvent(() => lastPulled.setState(testID, true));
  useEffect(() => {
    if (pulls > 0) tell();
  }, [pulls]);
  const close = useEffectEvent((other: string) => other !== testID && settle(0));
  useEffect(() => (aside ? lastPulled.subscribe((other) => close(other)) : undefined), [aside]);

  const pull = Gesture.Pan()
    .activeOffsetX([-SLOP, SLOP])
    .failOffsetY([-SLOP, SLOP])
    .onStart(() => {
      start.set(place.get());
      scheduleOnRN(pulled);
    })
    .onUpdate(({ translationX }) => {
      place.set(clamp(start.get() + translationX / FRICTION, farRight, farLeft));
    })
    .onEnd(({ translationX, velocityX }) => {
      scheduleOnRN(dragEnded);
      const way = (translationX + TOSS * velocityX) / FRICTION;
      const from = Math.sign(start.get());
      // From the middle it opens to the side of the pull; once open, only a pull back closes it.
      const side = Math.abs(way) < OPENS_AT ? from : from === 0 ? Math.sign(way) : from === Math.sign(way) ? from : 0;
      settle(side > 0 ? farLeft : side < 0 ? farRight : 0, velocityX / FRICTION);
    });

  function act(id: SessionActionId) {
    settle(0);
    onAct(id);
  }

  return (
    <GestureDetector gesture={pull} touchAction="pan-y">
      <View testID={testID} style={styles.row}>
        {aside && (
          <>
            <SwipeKeys actions={left} place={place} far={farLeft} onPress={act} />
            <SwipeKeys actions={right} place={place} far={farRight} onPress={act} />
          </>
        )}
        <Animated.View style={[{ backgroundColor: cardGround(theme) }, moved]}>
          {children}
          {aside && <Pressable accessibilityLabel="Close" onPress={() => settle(0)} style={StyleSheet.absoluteFill} />}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

interface SwipeKeysProps {
  actions: SessionAction[];
  place: SharedValue<number>;
  /** Where the row stands when all keys of this side are seen. */
  far: number;
  onPress: (id: SessionActionId) => void;
}

function SwipeKeys({ actions, place, far, onPress }: SwipeKeysProps) {
  const { c } = useTheme();
  // When the session changes, no other key comes to lie under the finger.
  const [keys] = useState(actions);
  const shown = useAnimatedStyle(() => ({
    opacity: far === 0 ? 0 : interpolate(place.get() / far, [0, SHOWN_AT], [0, 1], 'clamp'),
  }));
  return (
    <Animated.View style={[styles.keys, far > 0 ? styles.atLeft : styles.atRight, shown]}>
      {keys.map(({ id, label, icon, colour }) => (
        <Press
          key={id}
          testID={`swipe-${id}`}
          accessibilityLabel={label}
          haptic="light"
          onPress={() => onPress(id)}
          style={[styles.key, { backgroundColor: c[colour] }]}
        >
          <Icon name={icon} size={19} strokeWidth={2.1} color={c['field-base']} />
          <Txt variant="caption" numberOfLines={1} style={{ color: c['field-base'] }}>
            {label}
          </Txt>
        </Press>
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { overflow: 'hidden' },
  keys: { position: 'absolute', top: 0, bottom: 0, flexDirection: 'row' },
  atLeft: { left: 0 },
  atRight: { right: 0 },
  key: { alignItems: 'center', justifyContent: 'center', gap: SPACE.xs, width: KEY_WIDTH },
});
