// What a phone does with a drawn tree, and Jest does not: it lays the tree out, and refuses what it cannot draw.
import { act } from '@testing-library/react-native';
import { processColor, StyleSheet } from 'react-native';
import type { ReactTestInstance, ReactTestRendererJSON } from 'react-test-renderer';

const KNOWN_STYLES: object = jest.requireActual(
  'react-native/Libraries/Components/View/ReactNativeStyleAttributes',
).default;
const TEXT_HOLDERS = ['Text', 'TextInput', 'RNSVGText', 'RNSVGTSpan'];
const WINDOW = { x: 0, y: 0, width: 360, height: 800 };
const ROW = { ...WINDOW, height: 60 };

const laidOut = new WeakSet<ReactTestInstance>();

const scrolls = ({ parent }: ReactTestInstance): boolean =>
  !!parent && (parent.type === ('RCTScrollView' as unknown) || scrolls(parent));

/** Tells each view that asks, once, that it is as large as the window, or as a row. Lists draw no row before that. */
export function layOut(root: ReactTestInstance) {
  const asking = root.findAll((view) => typeof view.type === 'string' && view.props.onLayout && !laidOut.has(view));
  const tell = asking.map((view) => {
    const layout = scrolls(view) ? ROW : WINDOW;
    return () => (view.props.onLayout as (event: object) => void)({ nativeEvent: { layout }, persist() {} });
  });
  for (const view of asking) laidOut.add(view);
  act(() => tell.forEach((one) => one()));
}

type Drawn = ReactTestRendererJSON | string | null;

/** Texts outside a text view, styles that React Native doesn't know, and colours that it cannot read. */
export function phoneFaults(drawn: Drawn | Drawn[], parent = ''): string[] {
  if (drawn === null) return [];
  if (Array.isArray(drawn)) return drawn.flatMap((child) => phoneFaults(child, parent));
  if (typeof drawn === 'string') {
    if (drawn !== '' && !TEXT_HOLDERS.includes(parent)) return [`"${drawn}" is in a ${parent}`];
    return /^undefined|undefined$/.test(drawn) ? [`a text says "${drawn}"`] : [];
  }
  const styles = Object.entries<unknown>(StyleSheet.flatten(drawn.props.style) ?? {}).flatMap(([name, value]) => {
    if (value === undefined) return [];
    if (!(name in KNOWN_STYLES)) return [`the style ${name}`];
    const isBadColour = /color$/i.test(name) && processColor(value as string) === undefined;
    return isBadColour || Number.isNaN(value) ? [`${name}: ${String(value)}`] : [];
  });
  return [...styles, ...phoneFaults(drawn.children, drawn.type)];
}
