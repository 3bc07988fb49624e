import { frameFit } from './frame-fit';
import { acceptsPageHeight, PAGE_CSP, pageDocument, pageHeight, pageNavigation } from './page-document';

const message = (height: unknown) => ({ orvane_page_height: height });

test.each([
  [message(12.2), 80],
  [JSON.stringify(message(812.1)), 813],
  [message(99_999), 4000],
  [message(-1), 80],
  [message('300'), null],
  [message(Infinity), null],
  [{}, null],
  [null, null],
  ['null', null],
  ['not JSON', null],
])('%j reports the height %j', (data, height) => expect(pageHeight(data)).toBe(height));

test('only the frame’s own window is heard', () => {
  const frame = {};
  expect(acceptsPageHeight({ data: message(300), source: frame }, frame)).toBe(300);
  expect(acceptsPageHeight({ data: message(300), source: {} }, frame)).toBeNull();
  expect(acceptsPageHeight({ data: message(300), source: null }, null)).toBeNull();
});

test.each([
  ['about:blank', true],
  ['about:blank#part', true],
  ['about:srcdoc', true],
  ['about:blankets', false],
  ['https://about:blank', false],
  ['data:text/html,hi', false],
])('the load of %s may start: %s', (url, allowed) => expect(pageNavigation(url)).toBe(allowed));

test('a page stands unchanged between its policy and the script', () => {
  const html = '<p title="$&">&amp;</p>';
  const [before, after] = pageDocument(html, 'native').split(html);
  expect(before).toBe(`<!doctype html><meta http-equiv="Content-Security-Policy" content="${PAGE_CSP}">`);
  expect(after).toMatch(/^<script>[^]*<\/script>$/);
});

test.each([
  [1440, 900, 360, { scale: 0.25, width: 360, height: 225 }],
  [300, 200, 360, { scale: 1, width: 300, height: 200 }],
  [300, 200, 0, { scale: 0, width: 0, height: 0 }],
  [300, 0, 360, { scale: 0, width: 0, height: 0 }],
])('a frame of %d by %d in a room of %d', (width, height, room, fit) => {
  expect(frameFit({ width, height }, room)).toEqual(fit);
});
