import { View } from 'react-native';
import { WebView } from 'react-native-webview';

import { PAGE_ORIGINS, pageHeight, pageNavigation } from './page-document';
import type { SandboxedPageProps } from './sandboxed-page-props';
import { sealedPage } from './sealed-page';

/** Shows a page that nobody has checked: its scripts run, but reach neither the app nor the phone, and load nothing. */
export function SandboxedPage({ html, scroll, wideViewport = true, onHeight, style, testID }: SandboxedPageProps) {
  return (
    // The web view has a box around it that its own style does not reach, and that takes all the room it finds.
    <View testID={testID} style={style}>
      <WebView
        source={{ html: sealedPage(html, 'native', scroll) }}
        onMessage={({ nativeEvent }) => {
          const height = pageHeight(nativeEvent.data);
          if (height !== null) onHeight?.(height);
        }}
        originWhitelist={PAGE_ORIGINS}
        onShouldStartLoadWithRequest={({ url }) => pageNavigation(url)}
        javaScriptEnabled
        javaScriptCanOpenWindowsAutomatically={false}
        setSupportMultipleWindows={false}
        allowFileAccess={false}
        allowFileAccessFromFileURLs={false}
        allowUniversalAccessFromFileURLs={false}
        allowsLinkPreview={false}
        geolocationEnabled={false}
        mediaPlaybackRequiresUserAction
        cacheEnabled={false}
        thirdPartyCookiesEnabled={false}
        sharedCookiesEnabled={false}
        scalesPageToFit={wideViewport}
        scrollEnabled={scroll}
        nestedScrollEnabled={scroll}
      />
    </View>
  );
}
