import { useWindowDimensions } from 'react-native';

/** A narrower window, measured by the size of its texts, seldom has room for two beside each other. */
const ROOM = 260;

/** Whether texts are so large for the phone that what else stands side by side belongs one under the other. */
export function useLargeText() {
  const { width, fontScale } = useWindowDimensions();
  return width / fontScale < ROOM;
}
