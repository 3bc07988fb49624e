// Pages written by agents run scripts that may want anything. They are sealed in: the page has a frame of its own, in a
// document whose policy lets no frame load anything. So the browser's engine itself keeps the page from leaving. A web
// view alone would not: it asks the app whether a load may start, but goes ahead when the app is busy for a moment, and
// it saves what a script wants downloaded.
//
// Two ways out stay open, so a page can leak what it holds and what is typed into it: no policy governs WebRTC, and a
// forbidden frame or navigation still makes the engine connect, so that a host's name can carry data.
import { escapeHtml } from './escape-html';
import type { PageTarget } from './page-document';
import { FRAME_VIEWPORT, PAGE_HEAD, PAGE_SANDBOX, pageDocument, SEND } from './page-document';

const LEFT = 'orvane-page-left';

// A link to a place in the page leads there, any other does nothing. In a frame without an address of its own, the
// browser would take even "#place" for another page.
const STAY = `<script>
  addEventListener('click', (event) => {
    const href = event.target.closest('a')?.getAttribute('href');
    if (!href || event.defaultPrevented) return;
    event.preventDefault();
    if (href.startsWith('#')) location.hash = href;
  });
  addEventListener('pagehide', () => parent.postMessage('${LEFT}', '*'));
</script>`;

export const sealedPage = (html: string, target: PageTarget, scroll: boolean): string => `${PAGE_HEAD}${FRAME_VIEWPORT}
<style>html, body, iframe { display: block; width: 100%; height: 100%; margin: 0; border: 0; overflow: hidden }</style>
<iframe sandbox="${PAGE_SANDBOX}" scrolling="${scroll ? 'auto' : 'no'}" srcdoc="${escapeHtml(pageDocument(html, 'parent') + STAY)}"></iframe>
<script>
  const frame = document.querySelector('iframe');
  // A page whose script tried to leave is gone. It comes back, but not for ever.
  let returns = 3;
  onmessage = ({ data: message }) => {
    if (message !== '${LEFT}') ${SEND[target]};
    else if (returns-- > 0) frame.srcdoc = frame.srcdoc;
  };
</script>`;
