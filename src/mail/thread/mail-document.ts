// The page in which a mail's HTML is shown: its walls, how it tells its height, and where its links may lead.
import { jsonOf, recordOf } from '@/lib/wire-data';
import { pageNavigation } from '@/ui/richtext/page-document';

const BOX = 'orvane-mail';
const PADDING = 14;

const policy = (images: boolean) =>
  [
    "default-src 'none'",
    "script-src 'none'",
    `img-src data:${images ? ' https: http:' : ''}`,
    "style-src 'unsafe-inline'",
    'font-src data:',
    "form-action 'none'",
    "frame-src 'none'",
    // A release may not speak plain HTTP, and many mails still name their pictures by it.
    'upgrade-insecure-requests',
  ].join('; ');

// Mails are made for white paper, whatever the app's theme. A mail may colour the page, but its size is the app's.
const STYLE = `html { overflow: hidden; background: #fff; color: #1c2529 }
:root, :root > body { display: block !important; position: static !important; float: none !important; width: auto !important; min-width: 0 !important; max-width: none !important; height: auto !important; min-height: 0 !important; max-height: none !important; margin: 0 !important; padding: 0 !important }
:root > body { padding: ${PADDING}px 16px !important; box-sizing: border-box !important }
body { font: 15px/1.5 system-ui, sans-serif; overflow-wrap: break-word; -webkit-text-size-adjust: 100% }
#${BOX} { display: flow-root }
img { max-width: 100% }
blockquote { margin: 0 0 0 0.8ex; padding-left: 1ex; border-left: 2px solid #cfd8dc; color: #55656c }
a { color: #0b6e63 }
pre { white-space: pre-wrap }`;

/** The whole page for a mail's HTML. With `images` its pictures may come from other servers. */
export const mailDocument = (html: string, { images }: { images: boolean }) => `<!doctype html><html><head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${policy(images)}">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="referrer" content="no-referrer">
<style>${STYLE}</style>
</head><body><div id="${BOX}">${html}</div></body></html>`;

/**
 * No policy stops a refresh, nor the connections that a browser opens for link elements and forbidden frames. Each
 * would tell the sender that the mail was read. So these become elements that do nothing.
 */
export const disarmed = (html: string) =>
  html.replace(/<(?:meta|link|iframe|frame|object|embed)(?=[\s/>])/gi, '<param');

/**
 * A mail's styles and pictures for dark screens would stand white on its white paper. And the paper is as high as the
 * mail: what takes a share of its height would grow with it without end, and takes that share of its width. A word that
 * may break anywhere would let a table cut it, however short it is.
 */
export const onPaper = (html: string) =>
  html.replace(/<style\b[^]*?(?:<\/style|$)|<source\b[^>]*|\sstyle\s*=\s*(?:"[^"]*|'[^']*|[^\s>]+)/gi, (part) =>
    part
      .replace(/prefers-color-scheme\s*:\s*dark/gi, 'max-width: 0')
      .replace(/(\d)(?:[sld]?v|cq)(?:[hb]|max)\b/gi, '$1vw')
      .replace(/word-break\s*:\s*break-(?:all|word)/gi, 'overflow-wrap: break-word'),
  );

// The least room that a picture, or a column with an endless word, keeps beside other things.
const LEAST = 90;

/**
 * Run from outside the page, where its policy does not count. It fits a mail that was made for a wider screen into
 * `width`, and reports the height. It may run twice, and while the page still comes.
 */
export const measureScript = (width: number) => `(function begin() {
  if (document.readyState === 'loading') return document.addEventListener('DOMContentLoaded', begin);
  const { body } = document;
  const box = document.getElementById('${BOX}') || body;
  if (box.measured) return;
  box.measured = true;
  const tables = [...box.querySelectorAll('table')].filter((table) => !table.parentElement.closest('table'));
  const leftOf = (part) => part.getBoundingClientRect().left;

  // A picture that has to be narrower gets lower with it.
  for (const picture of box.querySelectorAll('img')) {
    const [width, height] = ['width', 'height'].map((side) => picture.computedStyleMap().get(side));
    if (width.unit === 'px') picture.style.minWidth = Math.min(width.value, ${LEAST}) + 'px';
    if (height.unit !== 'px') continue;
    const ratio = (width.unit === 'px' ? width.value : picture.getAttribute('width')) / height.value;
    if (ratio > 0) picture.style.aspectRatio = ratio;
    picture.style.maxHeight = height.value + 'px';
    picture.style.height = 'auto';
  }

  // What is wider than the room takes the width that there is, and its lines wrap.
  function narrow(parts, room) {
    const wide = parts.filter((part) => Math.max(part.offsetWidth, part.scrollWidth) > room);
    const styles = wide.map((part) => {
      const { offsetWidth } = part;
      const wrap = '; text-wrap-mode: wrap !important';
      if (offsetWidth <= room) return wrap;
      const within = wrap + '; min-width: ${LEAST}px !important; box-sizing: border-box !important';
      const most = 'width: min(' + offsetWidth + 'px, 100%) !important';
      // A picture with a limit of its own would keep its place wide. With a width in shares, the size of its file would
      // count beside others. The place of one that is not shown is a part like any other.
      if (part.localName === 'img' && (part.naturalWidth || !part.complete)) return within + '; max-' + most;
      return part.computedStyleMap().get('width').unit === 'px' ? within + '; ' + most : within;
    });
    wide.forEach((part, at) => (part.style.cssText += styles[at]));
  }

  // Narrower lines may need more height than they were given. What has none at all is there to hide them.
  function heighten(parts) {
    const low = parts.filter(
      (part) =>
        part.offsetHeight > 1 &&
        part.scrollHeight > part.clientHeight + 4 &&
        part.textContent.trim() &&
        getComputedStyle(part).overflowY === 'visible',
    );
    for (const part of low) part.style.minHeight = 'fit-content';
  }

  function breakEndlessWords(table) {
    const texts = document.createTreeWalker(table, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const { data, parentElement } = texts.currentNode;
      if (!/\\S{25}/.test(data)) continue;
      parentElement.style.overflowWrap = 'anywhere';
      parentElement.closest('td, th, table').style.minWidth = '${LEAST}px';
    }
  }

  // Each height that is told changes the page's window, and a mail may answer with another one, to and fro without end.
  // So it comes to rest at the greater one, which hides nothing.
  let shrinks = 20;
  let told = 0;
  function measure() {
    for (const part of [box, ...tables]) part.style.zoom = '';
    const gap = ${width} - Math.min(${width}, window.innerWidth || ${width}) + body.clientWidth - box.clientWidth;
    const room = Math.max(1, ${width} - gap);
    const zoomOf = (table) => Math.min(1, (room - Math.max(0, leftOf(table) - leftOf(box))) / table.scrollWidth);
    const tooWide = (least) => tables.filter((table) => zoomOf(table) < least);

    const parts = [body, ...body.querySelectorAll('*')];
    narrow(parts, room);
    // What stands side by side may be too wide together.
    for (const share of [2, 3]) narrow(tooWide(0.9).flatMap((table) => [...table.querySelectorAll('*')]), room / share);
    tooWide(0.75).forEach(breakEndlessWords);
    heighten(parts);

    // A table that is still too wide shrinks alone, so that the words around it stay readable. If that does not do, all
    // shrink alike.
    const zooms = tables.map(zoomOf);
    tables.forEach((table, at) => (table.style.zoom = zooms[at]));
    // Letters shrink in steps, so a table may come out a little wider.
    if (box.scrollWidth > room * 1.1) for (const table of tables) table.style.zoom = '';
    const zoom = box.scrollWidth > room + 1 ? room / box.scrollWidth : 1;
    if (zoom < 1) box.style.zoom = zoom;
    // Older engines give the height within the zoom.
    let height = box.getBoundingClientRect().height * ('currentCSSZoom' in box ? 1 : zoom) + ${2 * PADDING};
    // A mail with one closing tag too many goes on behind its box.
    if (box !== body && box.nextSibling) {
      const rest = document.createRange();
      rest.selectNodeContents(body);
      rest.setStartAfter(box);
      height = Math.max(height, rest.getBoundingClientRect().bottom + ${PADDING});
    }
    if (height === told || (height < told && shrinks-- <= 0)) return;
    told = height;
    window.ReactNativeWebView.postMessage(JSON.stringify({ orvane: 'measure', height }));
  }
  measure();
  window.addEventListener('load', measure);
  document.addEventListener('load', measure, true);
  document.addEventListener('toggle', measure, true);
  if (window.ResizeObserver) new window.ResizeObserver(measure).observe(box);
})();
true;`;

/** The height that a message of the page reports. */
export function readMeasure(data: string): number | undefined {
  const { orvane, height } = recordOf(jsonOf(data));
  return orvane === 'measure' && typeof height === 'number' && height > 0 ? Math.ceil(height) : undefined;
}

/** The web view gets a list that admits everything, as it opens by itself whatever its list does not admit. */
export const MAIL_ORIGINS = ['*'];

export const linkToOpen = (address: string) =>
  /^(?:https?:\/\/|mailto:)/i.test(address.trim()) ? address.trim() : undefined;

export function navigationOf(address: string): 'load' | 'outside' | 'block' {
  if (pageNavigation(address)) return 'load';
  return linkToOpen(address) ? 'outside' : 'block';
}

export interface MailPageProps {
  /** The page that `mailDocument` gives. */
  page: string;
  width: number;
  onMessage: (data: string) => void;
  /** A link was pressed, whatever its kind. */
  onLink: (address: string) => void;
  testID?: string;
}
