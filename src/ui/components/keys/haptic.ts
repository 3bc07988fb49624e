import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';

export type HapticKind = 'none' | 'select' | 'success' | 'warning' | 'light' | 'medium';

// The phone's own touch feedback, which is short, and silent for people who have switched it off. Its plain vibrations
// of the same names last 50 ms and ignore that setting.
const FEEDBACK: Record<Exclude<HapticKind, 'none'>, AndroidHaptics> = {
  select: AndroidHaptics.Clock_Tick,
  success: AndroidHaptics.Confirm,
  warning: AndroidHaptics.Reject,
  light: AndroidHaptics.Virtual_Key,
  medium: AndroidHaptics.Context_Click,
};

/** Does nothing on a phone that cannot do it. */
export function haptic(kind: HapticKind) {
  if (kind !== 'none') performAndroidHapticsAsync(FEEDBACK[kind]).catch(() => {});
}
