// Pages written by agents run scripts that may want anything. They are sealed in: the page has a frame of its own, in a
// document whose policy lets no frame load anything. So the browser's engine itself keeps the page from leaving. A web
// view alone would not: it asks the app whether a load may start, but goes ahead when the app is busy for a moment, and
// it saves what a script wants downloaded.
//
// Two ways out stay open, so a page can leak what it holds and what is typed into it: no policy governs WebRTC, and a
// forbidden frame or navigation still makes the engine connect, so that a host's name can carry data.
import { escapeHtml } from './escape-html';
import type { PageTarget } from './page-document';
import { FRAME_VIEWPORT, INLINE_PAGE_SANDBOX, LIVE_PAGE_SANDBOX, PAGE_HEAD, pageDocument, SEND } from './page-document';

const LEFT = 'orvane-page-left';

// The frame has to obey this policy as well as its own. The page may set no base of its own, as ours is set already.
const WALLS = PAGE_HEAD.replace("base-uri 'none'", 'base-uri about:');

// Links to a place in the page start from this address. From any other one, "#place" would lead to another page.
const BASE = '<base href="about:srcdoc">';

// All other links do nothing, except those that hold a script. A browser runs no such script in a frame without an
// origin, so it is run from here. The page may stop a click on its way, so this listens first.
const STAY = `<script>
  addEventListener('click', (event) => {
    const link = event.composedPath().find((node) => node.matches?.('a[href], area[href]'));
    const address = link?.getAttribute('href').trim() ?? '#';
    if (address.startsWith('#')) return;
    event.preventDefault();
    if (!/^javascript:/i.test(address)) return;
    const script = document.createElement('script');
    script.text = address.slice(11).replace(/(%[0-9a-f]{2})+/gi, decodeURIComponent);
    setTimeout(() => document.head.appendChild(script).remove());
  }, true);
  addEventListener('pagehide', () => parent.postMessage('${LEFT}', '*'));
</script>`;

/** A page that scrolls is one that the person has opened. */
export const sealedPage = (html: string, target: PageTarget, scroll: boolean): string => `${WALLS}${FRAME_VIEWPORT}
<style>html, body, iframe { display: block; width: 100%; height: 100%; margin: 0; border: 0; overflow: hidden }</style>
<iframe sandbox="${scroll ? LIVE_PAGE_SANDBOX : INLINE_PAGE_SANDBOX}" scrolling="${scroll ? 'auto' : 'no'}" srcdoc="${escapeHtml(BASE + pageDocument(html, 'parent') + STAY)}"></iframe>
<script>
  const frame = document.querySelector('iframe');
  // A page whose script tried to leave is gone. It comes back, but not for ever.
  let returns = 3;
  onmessage = ({ data: message }) => {
    if (message !== '${LEFT}') ${SEND[target]};
    else if (returns-- > 0) frame.srcdoc = frame.srcdoc;
  };
</script>`;
