import type { WebViewProps } from 'react-native-webview';

/** A page that kills its renderer each time is not loaded for ever. */
export const MOST_LIVES = 3;

/** What a web view that shows somebody else's page may not do. */
export const LOCKED_WEB_VIEW = {
  javaScriptCanOpenWindowsAutomatically: false,
  allowFileAccess: false,
  allowFileAccessFromFileURLs: false,
  allowUniversalAccessFromFileURLs: false,
  allowsLinkPreview: false,
  geolocationEnabled: false,
  mediaPlaybackRequiresUserAction: true,
  cacheEnabled: false,
  thirdPartyCookiesEnabled: false,
  sharedCookiesEnabled: false,
} satisfies WebViewProps;
