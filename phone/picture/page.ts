// What the phone shows, as a web page that a browser can take a picture of.
import type { Display } from '../display';
import { shownChildren } from '../natives/windows';
import type { Layout } from '../layout/layout';
import { transformOf } from '../tree/geometry';
import type { Props } from '../tree/shadow-node';
import type { View } from '../tree/view';
import { isScrollView } from '../tree/view';
import { cssColour } from './colours';
import { drawing } from './drawings';
import { element, px, styles } from './html';
import { words } from './words';

export interface PageParts {
  display: Display;
  layout: Layout;
  /** The caret with its lower end, in its field. */
  caret: { field: View; x: number; y: number; height: number } | null;
  keyboard: number;
  /** Gives a picture of the app an address on the page. */
  imageAddress(source: { uri: string; headers?: Record<string, string> }): string;
}

const SIDES = ['Top', 'Right', 'Bottom', 'Left'];
const CORNERS = { TopLeft: 'top-left', TopRight: 'top-right', BottomLeft: 'bottom-left', BottomRight: 'bottom-right' };

const lengthOf = (value: unknown) =>
  typeof value === 'number' ? px(value) : typeof value === 'string' ? value : undefined;

function shadows(value: unknown) {
  if (typeof value === 'string') return value;
  if (!Array.isArray(value)) return undefined;
  return value
    .map(({ offsetX = 0, offsetY = 0, blurRadius = 0, spreadDistance = 0, color, inset }: Record<string, any>) =>
      [
        inset ? 'inset' : '',
        px(offsetX),
        px(offsetY),
        px(blurRadius),
        px(spreadDistance),
        cssColour(color) ?? '#000',
      ].join(' '),
    )
    .join(',');
}

function boxStyle(view: View): Record<string, string | number | undefined> {
  const { props, frame } = view;
  const matrix = transformOf(view);
  const moved = matrix.some((value, index) => value !== [1, 0, 0, 1, 0, 0][index]);
  const css: Record<string, string | number | undefined> = {
    left: px(frame.x),
    top: px(frame.y),
    width: px(frame.width),
    height: px(frame.height),
    background: cssColour(props.backgroundColor),
    opacity: props.opacity as number | undefined,
    'z-index': props.zIndex as number | undefined,
    'box-shadow': shadows(props.boxShadow),
    overflow: props.overflow === 'hidden' || isScrollView(view) || view.is('AndroidTextInput') ? 'hidden' : undefined,
    'border-radius': lengthOf(props.borderRadius),
    // Already turned around the right point.
    transform: moved ? `matrix(${matrix.map((value) => Math.round(value * 1e4) / 1e4).join(',')})` : undefined,
    'transform-origin': moved ? '0 0' : undefined,
  };
  for (const [name, corner] of Object.entries(CORNERS)) {
    css[`border-${corner}-radius`] = lengthOf(props[`border${name}Radius`]);
  }
  for (const side of SIDES) {
    const width = Number(props[`border${side}Width`] ?? props.borderWidth ?? 0);
    const colour = cssColour(props[`border${side}Color`] ?? props.borderColor) ?? '#000';
    if (width > 0) css[`border-${side.toLowerCase()}`] = `${px(width)} ${props.borderStyle ?? 'solid'} ${colour}`;
  }
  return css;
}

/** The colours of a gradient with their places, from one point of the box to another. */
function gradient({ colors, locations, startPoint, endPoint }: Props): string {
  const places = locations as number[] | undefined;
  const stops = (colors as number[]).map(
    (colour, index) => cssColour(colour) + (places ? ` ${places[index]! * 100}%` : ''),
  );
  const [x1, y1] = (startPoint as number[] | undefined) ?? [0.5, 0];
  const [x2, y2] = (endPoint as number[] | undefined) ?? [0.5, 1];
  return `linear-gradient(${Math.atan2(x2! - x1!, y1! - y2!)}rad,${stops.join(',')})`;
}

const FITS: Record<string, string> = {
  'scale-down': 'scale-down',
  contain: 'contain',
  cover: 'cover',
  fill: 'fill',
  none: 'none',
};

function image(view: View, { imageAddress }: PageParts) {
  const [source] = [view.props.source].flat() as { uri: string }[];
  if (!source?.uri) return '';
  const fit = FITS[String(view.props.contentFit)] ?? 'cover';
  return element('img', { src: imageAddress(source), style: `width:100%;height:100%;object-fit:${fit}` });
}

/** What stands for a native view of its own. */
function native(view: View, parts: PageParts, css: Record<string, string | number | undefined>): string {
  const { props, frame } = view;
  if (view.is('RNSVGSvgViewAndroid')) return drawing(view);
  if (view.is('ViewManagerAdapter_ExpoImage', 'RCTImageView')) return image(view, parts);
  if (view.is('ViewManagerAdapter_ExpoLinearGradient') && props.colors) css.background = gradient(props);
  if (view.is('AndroidProgressBar')) {
    const colour = cssColour(props.color) ?? '#888';
    return element('div', { class: 'turning', style: `border-color:${colour} ${colour} ${colour} transparent` });
  }
  if (view.is('AndroidSwitch')) {
    const [track, thumb] = [cssColour(props.trackTintColor) ?? '#999', cssColour(props.thumbTintColor) ?? '#fff'];
    const at = props.on ? frame.width - 23 : 3;
    return `<div class="track" style="background:${track}"></div><div class="thumb" style="left:${at}px;background:${thumb}"></div>`;
  }
  if (view.is('RNCWebView')) {
    const source = props.newSource as { html?: string; uri?: string } | undefined;
    return element('iframe', { sandbox: '', srcdoc: source?.html ?? `<i>${source?.uri ?? ''}</i>` });
  }
  return '';
}

function text(view: View, { layout, display, caret }: PageParts): string {
  const { paragraph, props } = view;
  if (!paragraph) return '';
  const [left, top] = [layout.contentEdge(view, 'left'), layout.contentEdge(view, 'top')];
  const room = view.frame.height - top - layout.contentEdge(view, 'bottom') - paragraph.height / display.density;
  const isField = view.is('AndroidTextInput');
  // A field of one line has its text in the middle; one of several, and a text, where the app wants it.
  const place = props.textAlignVertical ?? (isField && !props.multiline ? 'center' : 'top');
  const down = place === 'center' ? room / 2 : place === 'bottom' ? room : 0;
  const bar =
    view === caret?.field
      ? element('div', {
          class: 'caret',
          style: styles({ left: px(caret.x), top: px(caret.y - caret.height + down), height: px(caret.height) }),
        })
      : '';
  return words(paragraph, left, top + down, display.density) + bar;
}

function box(view: View, parts: PageParts): string {
  if (view.props.display === 'none') return '';
  const css = boxStyle(view);
  const own = native(view, parts, css) + text(view, parts);
  const inner = shownChildren(view)
    .map((child) => box(child, parts))
    .join('');
  const { x, y } = view.offset;
  const scrolled = x || y ? `<div style="left:${px(-x)};top:${px(-y)};width:100%;height:100%">${inner}</div>` : inner;
  // A border lies outside of what CSS counts the children's places from.
  const [left, top] = ['Left', 'Top'].map((side) =>
    Number(view.props[`border${side}Width`] ?? view.props.borderWidth ?? 0),
  );
  const shifted =
    (left || top) && (own || inner)
      ? `<div class="whole" style="left:${px(-left!)};top:${px(-top!)};width:${px(view.frame.width)};height:${px(view.frame.height)}">${own}${scrolled}</div>`
      : own + scrolled;
  return element('div', { 'data-id': view.props.testID, style: styles(css) }, shifted);
}

const STYLE = `
html,body{height:100%;margin:0;overflow:hidden}
div{position:absolute;box-sizing:border-box}
svg{position:absolute;left:0;top:0}
.words{width:1px;height:1px;overflow:visible}
.words text{white-space:pre}
img{position:absolute;left:0;top:0;display:block}
iframe{position:absolute;width:100%;height:100%;border:0;background:#fff}
.turning{inset:1px;border:2px solid;border-radius:50%}
.track{left:6px;right:6px;top:6px;bottom:6px;border-radius:9px}
.thumb{top:3px;width:20px;height:20px;border-radius:50%;box-shadow:0 1px 2px #0006}
.caret{width:2px;background:#36f}
.keyboard{left:0;right:0;bottom:0;background:#c9ced6;font:18px/48px sans-serif;text-align:center;color:#333;letter-spacing:18px;white-space:pre;padding-top:16px}
.bar{left:0;right:0;text-align:center;font:12px/28px sans-serif;color:#888}
`;

export function page(windows: View[], fonts: [name: string, address: string][], parts: PageParts): string {
  const { display } = parts;
  const faces = fonts.map(([name, address]) => `@font-face{font-family:'${name}';src:url('${address}')}`).join('');
  const keys = `<div class="bar" style="bottom:0;height:${display.systemBar}px;line-height:${display.systemBar}px">◁ ○ □</div>`;
  const letters = 'qwertyuiop\nasdfghjkl\nzxcvbnm';
  const typing = parts.keyboard > 0 ? `<div class="keyboard" style="height:${parts.keyboard}px">${letters}</div>` : '';
  const body = windows.map((window) => box(window, parts)).join('');
  return `<style>${faces}${STYLE}</style>${body}<div class="bar" style="top:0">12:00</div>${typing}${keys}`;
}
