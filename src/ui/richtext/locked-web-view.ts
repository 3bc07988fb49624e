import type { WebViewProps } from 'react-native-webview';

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
