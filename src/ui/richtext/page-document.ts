// The document that a page written by an agent is shown in, its policy, and the height that it reports.
import { clamp } from '@/lib/clamp';
import { jsonOf, recordOf } from '@/lib/wire-data';

/** The public script libraries that pages may load from. */
const SCRIPT_ORIGINS =
  process.env.EXPO_PUBLIC_SCRIPT_ORIGINS ?? 'https://cdnjs.cloudflare.com https://cdn.jsdelivr.net https://unpkg.com';

export const PAGE_CSP = [
  "default-src 'none'",
  `script-src 'unsafe-inline' ${SCRIPT_ORIGINS}`,
  "style-src 'unsafe-inline'",
  'img-src data: blob:',
  'font-src data:',
  "connect-src 'none'",
  "form-action 'none'",
  "base-uri 'none'",
].join('; ');

/** What a page's frame may do: no storage of ours, no windows, no downloads, no way out of the frame. */
export const PAGE_SANDBOX = 'allow-scripts';
/** The same permissions, and that for forms. The page's scripts can answer a form, but the policy lets none be sent. */
export const INLINE_PAGE_SANDBOX = `${PAGE_SANDBOX} allow-forms`;
/**
 * The page may also open dialogs once the person has opened it. They lie over the whole app: a page that shows by itself
 * could keep the person out of its conversation with them.
 */
export const LIVE_PAGE_SANDBOX = `${INLINE_PAGE_SANDBOX} allow-modals`;
export const FRAME_VIEWPORT = '<meta name="viewport" content="width=device-width, initial-scale=1">';
export const PAGE_HEIGHT_KEY = 'orvane_page_height';
export const PAGE_HEIGHT = { min: 80, max: 4000 };

/** Who hears of the page's height: the app around a web view, or the window around a frame. */
export type PageTarget = 'native' | 'parent';

/** How a script in such a document sends its `message`. */
export const SEND: Record<PageTarget, string> = {
  native: 'ReactNativeWebView.postMessage(JSON.stringify(message))',
  parent: "parent.postMessage(message, '*')",
};

export const PAGE_HEAD = `<!doctype html><meta http-equiv="Content-Security-Policy" content="${PAGE_CSP}">`;

/** A page with its policy before it and the script that reports its height behind it. */
export const pageDocument = (html: string, target: PageTarget): string => PAGE_HEAD + html + heightScript(target);

// The root's scroll height is never less than the view's. So it tells the page's height only while the page is taller
// than its view; else the page is as tall as when it last was, or, if its own box has changed since, as that box.
//
// Many pages are at least as high as their view, and some a little higher. What such a page gains when its view grows is
// not reported, or the two would grow without end. The observer may be called before the view's own event or after it, but
// never as late as the second frame from there.
const heightScript = (target: PageTarget) => `<script>(() => {
  const root = document.documentElement;
  let box, taller;
  let view = [innerWidth, innerHeight];
  const report = () => {
    const { height } = root.getBoundingClientRect();
    if (height !== box) taller = 0;
    box = height;
    if (root.scrollHeight > root.clientHeight) taller = root.scrollHeight;
    const message = { ${PAGE_HEIGHT_KEY}: Math.ceil(taller || box) };
    ${SEND[target]};
  };
  report();
  addEventListener('load', report);
  const resized = () => (view = [innerWidth, innerHeight]);
  addEventListener('resize', () => requestAnimationFrame(() => requestAnimationFrame(resized)));
  const grown = () => {
    const [width, height] = view;
    if (innerHeight === height || innerWidth !== width) report();
  };
  if (window.ResizeObserver) new ResizeObserver(grown).observe(root);
})()</script>`;

/** The height that a message from the page reports, or null for any other message. */
export function pageHeight(data: unknown): number | null {
  const height = recordOf(typeof data === 'string' ? jsonOf(data) : data)[PAGE_HEIGHT_KEY];
  if (typeof height !== 'number' || !Number.isFinite(height)) return null;
  return clamp(Math.ceil(height), PAGE_HEIGHT.min, PAGE_HEIGHT.max);
}

/** The same for a message event in a browser. Only the frame's own window counts. */
export const acceptsPageHeight = (event: { data: unknown; source: unknown }, frameWindow: unknown): number | null =>
  frameWindow && event.source === frameWindow ? pageHeight(event.data) : null;

/**
 * The web view gets a list that admits everything, as it hands to the phone's browser whatever its list does not admit.
 */
export const PAGE_ORIGINS = ['*'];

/** Whether the web view may load an address: the page's own document, and nothing else. */
export const pageNavigation = (url: string): boolean => /^about:(?:blank(?:#|$)|srcdoc)/.test(url);
