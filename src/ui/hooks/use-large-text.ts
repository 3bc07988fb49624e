import { useWindowDimensions } from 'react-native';

/** Measured in letters, a narrower window seldom has room for two things side by side. */
const ROOM = 260;

/** Whether texts are so large for the phone that what else stands side by side belongs one under the other. */
export function useLargeText() {
  const { width, fontScale } = useWindowDimensions();
  return width / fontScale < ROOM;
}
