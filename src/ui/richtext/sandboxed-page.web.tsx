import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

import { acceptsPageHeight, LIVE_PAGE_SANDBOX } from './page-document';
import type { SandboxedPageProps } from './sandboxed-page-props';
import { sealedPage } from './sealed-page';

/** The browser's twin: the same sealed page in a frame. */
export function SandboxedPage({ html, scroll, onHeight, style, testID }: SandboxedPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  // A layout effect comes early enough to hear the page's first height.
  useLayoutEffect(() => {
    function hear(event: MessageEvent) {
      const height = acceptsPageHeight(event, frame.current?.contentWindow);
      if (height !== null) onHeight?.(height);
    }
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [onHeight]);

  return (
    <View testID={testID} style={style}>
      <iframe
        ref={frame}
        title="Page"
        sandbox={LIVE_PAGE_SANDBOX}
        srcDoc={sealedPage(html, 'parent', scroll)}
        style={{ width: '100%', height: '100%', border: 0 }}
      />
    </View>
  );
}
