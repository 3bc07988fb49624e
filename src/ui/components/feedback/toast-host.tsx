import { useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { Txt } from '@/ui/components/text/txt';
import { fadeIn, fadeOut } from '@/ui/theme/motion';
import { HIT, MOTION, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { Toast } from './toasts';
import { hideToast, subscribeToasts, toasts, topToastLayer } from './toasts';

const WIDEST = 420;
/** Toasts stand under a screen's header, as a long one would cover its Back key. */
const FROM_TOP = HIT + SPACE.md;
const NONE: readonly Toast[] = [];

/** Draws the toasts while its layer is the top one. The app has one at its root, and so has every open sheet. */
export function ToastHost({ layer = 0 }: { layer?: number }) {
  const { top } = useSafeAreaInsets();
  const shown = useSyncExternalStore(subscribeToasts, () => (topToastLayer() === layer ? toasts() : NONE));
  return (
    <View style={[styles.column, { top: top + FROM_TOP }]}>
      {shown.map((toast) => (
        <ToastPill key={toast.id} toast={toast} />
      ))}
    </View>
  );
}

function ToastPill({ toast: { id, text, tone, action } }: { toast: Toast }) {
  const { c, p } = useTheme();
  return (
    <Animated.View
      entering={fadeIn(MOTION.base)}
      exiting={fadeOut()}
      aria-live="polite"
      style={[
        styles.toast,
        {
          pointerEvents: action ? 'auto' : 'none',
          backgroundColor: c['flyout-solid'],
          borderColor: c['flyout-border'],
          boxShadow: `0 6px 18px ${p.sh1}`,
        },
      ]}
    >
      {tone === 'danger' ? (
        <Icon name="alert" size={16} color={c['color-danger']} />
      ) : (
        <Icon name="checkCircle" size={16} color={c['color-accent-ink']} />
      )}
      <Txt variant="smallStrong" numberOfLines={2} style={styles.text}>
        {text}
      </Txt>
      {action && (
        <Press
          testID="toast-action"
          accessibilityLabel={action.label}
          hitSlop={10}
          style={styles.action}
          onPress={() => {
            hideToast(id);
            action.onPress();
          }}
        >
          <Txt variant="smallStrong" tone="accent">
            {action.label}
          </Txt>
        </Press>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  column: {
    position: 'absolute',
    alignSelf: 'center',
    width: '100%',
    maxWidth: WIDEST + 2 * SPACE.lg,
    paddingHorizontal: SPACE.lg,
    alignItems: 'center',
    gap: SPACE.xs,
    pointerEvents: 'box-none',
  },
  toast: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    paddingHorizontal: SPACE.lg,
    paddingVertical: SPACE.md,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
  text: { flexShrink: 1, minWidth: 0 },
  // The margin takes back the padding that makes the key easy to touch, so that the toast is no higher for it.
  action: { paddingVertical: SPACE.xs, marginVertical: -SPACE.xs },
});
