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

/** A component or a view as React keeps it. A test instance would climb to the root for each thing that it is asked. */
interface Fiber {
  type: unknown;
  memoizedProps: { onLayout?: (event: object) => void } | null;
  stateNode: object;
  child: Fiber | null;
  sibling: Fiber | null;
}

const laidOut = new WeakSet<object>();

function askingIn(first: Fiber | null, layout = WINDOW): (() => void)[] {
  const asking: (() => void)[] = [];
  for (let fiber = first; fiber; fiber = fiber.sibling) {
    const { type, memoizedProps, stateNode, child } = fiber;
    const onLayout = typeof type === 'string' && memoizedProps?.onLayout;
    if (onLayout && !laidOut.has(stateNode)) {
      laidOut.add(stateNode);
      asking.push(() => onLayout({ nativeEvent: { layout }, persist() {} }));
    }
    asking.push(...askingIn(child, type === 'RCTScrollView' ? ROW : layout));
  }
  return asking;
}

/** Tells each view that asks, once, that it is as large as the window, or as a row. Lists draw no row before that. */
export function layOut(root: ReactTestInstance) {
  const tell = askingIn((root as unknown as { _currentFiber(): Fiber })._currentFiber());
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
