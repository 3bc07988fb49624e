import { useState } from 'react';
import { View } from 'react-native';
import { WebView } from 'react-native-webview';

import { LOCKED_WEB_VIEW, MOST_LIVES } from './locked-web-view';
import { PAGE_ORIGINS, pageHeight, pageNavigation } from './page-document';
import type { SandboxedPageProps } from './sandboxed-page-props';
import { sealedPage } from './sealed-page';

/** Shows a page that nobody has checked: its scripts run, but reach neither the app nor the phone, and load nothing. */
export function SandboxedPage({ html, scroll, wideViewport = true, onHeight, style, testID }: SandboxedPageProps) {
  // A web view whose renderer has died stays blank, so a new one takes its place.
  const [life, setLife] = useState(0);
  return (
    // The web view puts a box around itself, which takes all the room there is. Its own style does not reach that box.
    <View testID={testID} style={style}>
      <WebView
        key={life}
        onRenderProcessGone={() => setLife(Math.min(life + 1, MOST_LIVES))}
        source={{ html: sealedPage(html, 'native', scroll) }}
        onMessage={({ nativeEvent }) => {
          const height = pageHeight(nativeEvent.data);
          if (height !== null) onHeight?.(height);
        }}
        originWhitelist={PAGE_ORIGINS}
        onShouldStartLoadWithRequest={({ url }) => pageNavigation(url)}
        javaScriptEnabled
        {...LOCKED_WEB_VIEW}
        setSupportMultipleWindows={false}
        scalesPageToFit={wideViewport}
        nestedScrollEnabled={scroll}
      />
    </View>
  );
}
