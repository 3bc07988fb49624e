import type { SyntheticEvent } from 'react';

import type { MailPageProps } from './mail-document';
import { measureScript } from './mail-document';

/** The browser's twin: a frame that runs no script, sends no form and opens no window. The app measures it from outside. */
export function MailPage({ page, width, onMessage, onLink, testID }: MailPageProps) {
  function loaded({ currentTarget: { contentWindow, contentDocument } }: SyntheticEvent<HTMLIFrameElement>) {
    if (!contentWindow || !contentDocument) return;
    contentWindow.addEventListener('click', (click) => {
      const link = (click.target as Element).closest('a, area');
      if (!link) return;
      click.preventDefault();
      onLink(link.getAttribute('href') ?? '');
    });
    Object.assign(contentWindow, { ReactNativeWebView: { postMessage: onMessage } });
    new Function('window', 'document', measureScript(width))(contentWindow, contentDocument);
  }

  return (
    <iframe
      data-testid={testID}
      title="Mail"
      sandbox="allow-same-origin"
      srcDoc={page}
      onLoad={loaded}
      style={{ width: '100%', height: '100%', border: 0 }}
    />
  );
}
