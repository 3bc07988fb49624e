// React Native's own layout engine, set up as React Native does.
import type { Config, Node, Yoga } from 'yoga-layout/load';

import type { Props } from '../tree/shadow-node';

export let yoga: Yoga;

export async function loadYoga() {
  yoga ??= await (await import('yoga-layout/load')).loadYoga();
}

export function yogaConfig(density: number): Config {
  const config = yoga.Config.create();
  config.setPointScaleFactor(density);
  config.setErrata(yoga.ERRATA_ALL);
  return config;
}

type Length = number | 'auto' | `${number}%`;
type Setter = (node: Node, value: never) => void;

const length = (set: (node: Node, value: Length) => void): Setter =>
  ((node: Node, value: Length) => {
    if (typeof value === 'number' || value === 'auto' || /^-?[\d.]+%$/.test(value)) set(node, value);
  }) as Setter;
const word = (set: (node: Node, value: number) => void, values: () => Record<string, number>): Setter =>
  ((node: Node, value: string) => {
    const known = values()[value];
    if (known !== undefined) set(node, known);
  }) as Setter;

const edges = () => ({
  '': yoga.EDGE_ALL,
  Left: yoga.EDGE_LEFT,
  Top: yoga.EDGE_TOP,
  Right: yoga.EDGE_RIGHT,
  Bottom: yoga.EDGE_BOTTOM,
  Start: yoga.EDGE_START,
  End: yoga.EDGE_END,
  Horizontal: yoga.EDGE_HORIZONTAL,
  Vertical: yoga.EDGE_VERTICAL,
  Inline: yoga.EDGE_HORIZONTAL,
  InlineStart: yoga.EDGE_START,
  InlineEnd: yoga.EDGE_END,
  Block: yoga.EDGE_VERTICAL,
  BlockStart: yoga.EDGE_TOP,
  BlockEnd: yoga.EDGE_BOTTOM,
});

const aligns = () => ({
  auto: yoga.ALIGN_AUTO,
  'flex-start': yoga.ALIGN_FLEX_START,
  center: yoga.ALIGN_CENTER,
  'flex-end': yoga.ALIGN_FLEX_END,
  stretch: yoga.ALIGN_STRETCH,
  // This build of the engine cannot ask a text for its baseline: `Layout` moves such rows itself.
  baseline: yoga.ALIGN_FLEX_START,
  'space-between': yoga.ALIGN_SPACE_BETWEEN,
  'space-around': yoga.ALIGN_SPACE_AROUND,
  'space-evenly': yoga.ALIGN_SPACE_EVENLY,
});

function allSetters(): Record<string, Setter> {
  const setters: Record<string, Setter> = {
    alignContent: word((node, value) => node.setAlignContent(value), aligns),
    alignItems: word((node, value) => node.setAlignItems(value), aligns),
    alignSelf: word((node, value) => node.setAlignSelf(value), aligns),
    justifyContent: word(
      (node, value) => node.setJustifyContent(value),
      () => ({
        'flex-start': yoga.JUSTIFY_FLEX_START,
        center: yoga.JUSTIFY_CENTER,
        'flex-end': yoga.JUSTIFY_FLEX_END,
        'space-between': yoga.JUSTIFY_SPACE_BETWEEN,
        'space-around': yoga.JUSTIFY_SPACE_AROUND,
        'space-evenly': yoga.JUSTIFY_SPACE_EVENLY,
      }),
    ),
    flexDirection: word(
      (node, value) => node.setFlexDirection(value),
      () => ({
        column: yoga.FLEX_DIRECTION_COLUMN,
        'column-reverse': yoga.FLEX_DIRECTION_COLUMN_REVERSE,
        row: yoga.FLEX_DIRECTION_ROW,
        'row-reverse': yoga.FLEX_DIRECTION_ROW_REVERSE,
      }),
    ),
    flexWrap: word(
      (node, value) => node.setFlexWrap(value),
      () => ({ nowrap: yoga.WRAP_NO_WRAP, wrap: yoga.WRAP_WRAP, 'wrap-reverse': yoga.WRAP_WRAP_REVERSE }),
    ),
    position: word(
      (node, value) => node.setPositionType(value),
      () => ({
        static: yoga.POSITION_TYPE_STATIC,
        relative: yoga.POSITION_TYPE_RELATIVE,
        absolute: yoga.POSITION_TYPE_ABSOLUTE,
      }),
    ),
    display: word(
      (node, value) => node.setDisplay(value),
      () => ({ flex: yoga.DISPLAY_FLEX, none: yoga.DISPLAY_NONE, contents: yoga.DISPLAY_CONTENTS }),
    ),
    overflow: word(
      (node, value) => node.setOverflow(value),
      () => ({ visible: yoga.OVERFLOW_VISIBLE, hidden: yoga.OVERFLOW_HIDDEN, scroll: yoga.OVERFLOW_SCROLL }),
    ),
    boxSizing: word(
      (node, value) => node.setBoxSizing(value),
      () => ({ 'border-box': yoga.BOX_SIZING_BORDER_BOX, 'content-box': yoga.BOX_SIZING_CONTENT_BOX }),
    ),
    aspectRatio: ((node: Node, value: number | string) => node.setAspectRatio(Number(value))) as Setter,
    flex: ((node: Node, value: number) => node.setFlex(value)) as Setter,
    flexGrow: ((node: Node, value: number) => node.setFlexGrow(value)) as Setter,
    flexShrink: ((node: Node, value: number) => node.setFlexShrink(value)) as Setter,
    flexBasis: length((node, value) => node.setFlexBasis(value)),
    width: length((node, value) => node.setWidth(value)),
    height: length((node, value) => node.setHeight(value)),
    minWidth: length((node, value) => node.setMinWidth(value as number)),
    minHeight: length((node, value) => node.setMinHeight(value as number)),
    maxWidth: length((node, value) => node.setMaxWidth(value as number)),
    maxHeight: length((node, value) => node.setMaxHeight(value as number)),
    gap: length((node, value) => node.setGap(yoga.GUTTER_ALL, value as number)),
    rowGap: length((node, value) => node.setGap(yoga.GUTTER_ROW, value as number)),
    columnGap: length((node, value) => node.setGap(yoga.GUTTER_COLUMN, value as number)),
  };
  for (const [name, edge] of Object.entries(edges())) {
    setters[`margin${name}`] = length((node, value) => node.setMargin(edge, value));
    setters[`padding${name}`] = length((node, value) => node.setPadding(edge, value as number));
    setters[`border${name}Width`] = ((node: Node, value: number) => node.setBorder(edge, value)) as Setter;
    setters[`inset${name}`] = length((node, value) => node.setPosition(edge, value as number));
    if (name) {
      setters[name.toLowerCase()] = length((node, value) => node.setPosition(edge, value as number));
    }
  }
  return setters;
}

let setters: Record<string, Setter> | undefined;

/** What a style cannot mean is left out, as React Native leaves it out. */
const isUsable = (value: unknown) =>
  typeof value === 'number' ? Number.isFinite(value) : typeof value === 'string' && value !== '';

export function applyStyle(node: Node, props: Props) {
  setters ??= allSetters();
  for (const name in props) {
    const value = props[name];
    const set = setters[name];
    if (set && isUsable(value)) set(node, value as never);
  }
  node.setAlwaysFormsContainingBlock(props.transform !== undefined);
}
