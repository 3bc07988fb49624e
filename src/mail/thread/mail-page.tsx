import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

import { LOCKED_WEB_VIEW, MOST_LIVES } from '@/ui/richtext/locked-web-view';

import type { MailPageProps } from './mail-document';
import { MAIL_ORIGINS, measureScript, navigationOf } from './mail-document';

/** Some web views give a page that was handed over as text this address: a data address without data. */
const OWN_PAGE = /^data:[^,]*,$/;

/** A mail's page in a web view that reaches neither the app nor the phone, and never leaves the page. */
export function MailPage({ page, width, onMessage, onLink, testID }: MailPageProps) {
  const view = useRef<WebView>(null);
  const [life, setLife] = useState(0);
  const beginAnew = () => setLife((lives) => lives + 1);
  const deaths = useRef(0);
  return (
    <WebView
      key={life}
      ref={view}
      testID={testID}
      source={{ html: page }}
      injectedJavaScript={measureScript(width)}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      originWhitelist={MAIL_ORIGINS}
      onShouldStartLoadWithRequest={({ url }) => {
        const way = navigationOf(url);
        if (way === 'outside') onLink(url);
        return way === 'load';
      }}
      onLoadStart={({ nativeEvent: { url } }) => {
        // What is injected by itself waits for all pictures, or may come before the page and measure an empty one.
        if (navigationOf(url) === 'load' || OWN_PAGE.test(url)) {
          view.current?.injectJavaScript(measureScript(width));
          return;
        }
        // If the app is slow to answer the question above, Android opens the address without waiting.
        view.current?.stopLoading();
        beginAnew();
      }}
      onRenderProcessGone={() => {
        deaths.current += 1;
        if (deaths.current < MOST_LIVES) beginAnew();
      }}
      setSupportMultipleWindows
      onOpenWindow={({ nativeEvent }) => onLink(nativeEvent.targetUrl)}
      javaScriptEnabled
      {...LOCKED_WEB_VIEW}
      scalesPageToFit={false}
      nestedScrollEnabled={false}
      overScrollMode="never"
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
      style={styles.view}
    />
  );
}

const styles = StyleSheet.create({
  view: { backgroundColor: 'transparent' },
});
