// A view on the screen: what the last drawing of React says of it, where it lies, and what it keeps to itself.
import type { Node as YogaNode } from 'yoga-layout/load';

import type { Paragraph } from '../text/paragraph';
import type { Family, Props, ShadowNode } from './shadow-node';
import { merged } from './shadow-node';

export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Where a view lies before it is laid out. */
export const NOWHERE: Frame = { x: 0, y: 0, width: 0, height: 0 };

export class View {
  parent: View | null = null;
  children: View[] = [];
  /** In its parent, in points. */
  frame: Frame = NOWHERE;
  /** The frame that is shown, which follows with the screen's next frame. */
  shown: Frame | null = null;
  /** How far its content is scrolled away. */
  offset = { x: 0, y: 0 };
  yoga: YogaNode | null = null;
  paragraph: Paragraph | null = null;
  /** What the shadow tree says. It hears of what went past it when React draws next. */
  known: Props;
  /** What animations and `setNativeProps` have put over React's own props. They last. */
  private over: Props | null = null;
  private both: Props;
  private hasLetGo = false;

  constructor(public node: ShadowNode) {
    this.known = this.both = node.props;
  }

  get family(): Family {
    return this.node.family;
  }

  get component() {
    return this.node.family.component;
  }

  get props(): Props {
    return this.both;
  }

  draw(node: ShadowNode) {
    this.node = node;
    this.both = this.over ? { ...node.props, ...this.over } : node.props;
  }

  overlay(changes: Props) {
    this.over = merged(this.over ?? {}, changes);
    this.both = { ...this.node.props, ...this.over };
    this.hasLetGo = false;
  }

  /** React's own props take the place of these again, from its next drawing on. */
  letGo(names: string[]) {
    this.over = Object.fromEntries(Object.entries(this.over ?? {}).filter(([name]) => !names.includes(name)));
    this.hasLetGo = true;
  }

  /** React has drawn. Gives whether that changes the view though it was not drawn itself. */
  drawn() {
    const changes = this.hasLetGo;
    if (changes) this.overlay({});
    this.known = this.both;
    return changes;
  }

  is = (...components: string[]) => components.includes(this.component);
}

export const isScrollView = (view: View) => view.is('RCTScrollView', 'AndroidHorizontalScrollView');

export function* withDescendants(view: View): Generator<View> {
  yield view;
  for (const child of view.children) yield* withDescendants(child);
}

export function* ancestorsOf(view: View): Generator<View> {
  for (let up = view.parent; up; up = up.parent) yield up;
}
