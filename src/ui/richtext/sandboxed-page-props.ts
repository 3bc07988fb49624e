import type { StyleProp, ViewStyle } from 'react-native';

export interface SandboxedPageProps {
  html: string;
  /** Whether the page scrolls in its view. */
  scroll: boolean;
  /** false lays the page out in the view's own width, whatever it declares. */
  wideViewport?: boolean;
  /** Hears the page's height, within `PAGE_HEIGHT`, each time it changes. */
  onHeight?: (height: number) => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}
