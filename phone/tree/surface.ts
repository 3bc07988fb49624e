// The window's views. They follow what React draws, and are laid out anew with every drawing.
import { now } from '../clock';
import type { Layout } from '../layout/layout';
import type { Frames } from './frames';
import type { Family, Props } from './shadow-node';
import { isText, ShadowNode } from './shadow-node';
import { View, withDescendants } from './view';

/** What a kind of native view does by itself. */
export interface Native {
  added?(view: View): void;
  removed?(view: View): void;
  /** A frame with new drawings is about to be shown. */
  beforeFrame?(): void;
  changed?(view: View): void;
  afterFrame?(): void;
}

export class Surface {
  readonly root: View;
  readonly natives: Native[] = [];
  /** When React drew last. */
  lastDrawing = 0;
  private readonly views = new Map<Family, View>();
  /** Views that have changed since they were last shown. */
  private readonly fresh = new Set<View>();
  private readonly gone = new WeakSet<Family>();

  constructor(
    private readonly layout: Layout,
    private readonly frames: Frames,
    private readonly onLayout: (view: View) => void,
  ) {
    frames.mount = () => this.show();
    this.root = new View(new ShadowNode({ tag: 1, component: 'Window', handle: null }, {}));
    this.views.set(this.root.family, this.root);
    this.layout.add(this.root);
  }

  find = (family: Family | undefined) => (family ? this.views.get(family) : undefined);
  isGone = (family: Family) => this.gone.has(family);
  byTag = (tag: number) => this.all().find(({ family }) => family.tag === tag);
  all = () => [...this.views.values()];

  commit(children: ShadowNode[]) {
    this.lastDrawing = now();
    this.draw(this.root, new ShadowNode(this.root.family, {}, children));
    for (const view of this.views.values()) {
      if (!view.drawn()) continue;
      this.fresh.add(view);
      this.layout.restyle(view);
    }
    this.layOut();
  }

  /** What animations and `setNativeProps` change without React, some of them past the shadow tree as well. */
  overlay(view: View, changes: Props, pastTree = false) {
    view.overlay(changes);
    if (!pastTree) view.known = view.props;
    this.fresh.add(view);
    this.layout.restyle(view);
    this.layOut();
  }

  /** The text in a view has changed by itself. */
  contentChanged(view: View) {
    this.layout.contentChanged(view);
    this.layOut();
  }

  /** The phone's size of texts is another one. */
  fontScaleChanged() {
    for (const view of this.views.values()) this.layout.contentChanged(view);
    this.layOut();
  }

  /** Gives back what the layout engine holds. */
  end() {
    this.remove(this.root);
  }

  private layOut() {
    for (const view of this.layout.compute(this.root)) {
      this.fresh.add(view);
      this.onLayout(view);
    }
    this.frames.ask();
  }

  private show() {
    for (const native of this.natives) native.beforeFrame?.();
    const fresh = [...this.fresh];
    this.fresh.clear();
    for (const view of fresh) view.shown = view.frame;
    for (const native of this.natives) {
      for (const view of fresh) native.changed?.(view);
      native.afterFrame?.();
    }
  }

  private draw(view: View, node: ShadowNode) {
    if (view.node === node) return;
    const { props, children } = view.node;
    view.draw(node);
    this.fresh.add(view);
    if (props !== node.props) this.layout.restyle(view);
    this.layout.contentChanged(view);
    if (children !== node.children) this.drawChildren(view);
  }

  private drawChildren(view: View) {
    const before = new Map(view.children.map((child) => [child.family, child]));
    const after = boxesIn(view.node).map((node) => {
      const known = before.get(node.family);
      before.delete(node.family);
      if (known) this.draw(known, node);
      return known ?? this.add(view, node);
    });
    const same = after.length === view.children.length && after.every((child, index) => child === view.children[index]);
    const gone = [...before.values()];
    if (same) return;
    view.children = after;
    this.layout.setChildren(view);
    for (const child of gone) this.remove(child);
  }

  private add(parent: View, node: ShadowNode): View {
    const view = new View(node);
    view.parent = parent;
    // React may bring back what it had taken away.
    this.gone.delete(node.family);
    this.views.set(node.family, view);
    this.layout.add(view);
    view.children = boxesIn(node).map((child) => this.add(view, child));
    this.layout.setChildren(view);
    this.fresh.add(view);
    for (const native of this.natives) native.added?.(view);
    return view;
  }

  private remove(view: View) {
    for (const gone of [...withDescendants(view)]) {
      this.views.delete(gone.family);
      this.gone.add(gone.family);
      this.fresh.delete(gone);
      this.layout.remove(gone);
      for (const native of this.natives) native.removed?.(gone);
    }
  }
}

/** The nodes in a node that have boxes: in a text, those that stand among the words. */
function boxesIn(node: ShadowNode): ShadowNode[] {
  // What is drawn in a picture is no view.
  if (node.family.component === 'RNSVGSvgViewAndroid') return [];
  return node.children.flatMap((child) => (isText(child) ? boxesIn(child) : [child]));
}
