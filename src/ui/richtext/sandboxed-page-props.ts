import type { StyleProp, ViewStyle } from 'react-native';

export interface SandboxedPageProps {
  html: string;
  /** Whether the page scrolls in its view. */
  scroll: boolean;
  /** The web view's wide-viewport mode, on unless the page has a fixed size of its own. */
  wideViewport?: boolean;
  /** Called with the page's height, within `PAGE_HEIGHT`, each time that it changes. */
  onHeight?: (height: number) => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}
