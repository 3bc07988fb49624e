import type { WebViewProps } from 'react-native-webview';

/** How often a page is loaded again after it has killed its renderer. */
export const MOST_LIVES = 3;

/** Settings that keep a web view with somebody else's page from doing harm. */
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
