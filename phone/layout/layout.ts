// Where every view lies: React's props become styles of the layout engine, and its answers the views' frames.
import type { Config, Node as YogaNode } from 'yoga-layout/load';

import type { Display } from '../display';
import { insetsOf } from '../display';
import type { Fonts } from '../text/fonts';
import type { Paragraph, WidthRule } from '../text/paragraph';
import { layOutParagraph } from '../text/paragraph';
import type { Props, ShadowNode } from '../tree/shadow-node';
import type { Frame, View } from '../tree/view';
import { NOWHERE, withDescendants } from '../tree/view';
import { fieldPieces, fieldRules, withFieldPadding } from './field-text';
import type { TextContext } from './text-pieces';
import { paragraphRules, piecesOf } from './text-pieces';
import { applyStyle, yoga, yogaConfig } from './yoga';

/** Android's own switch, which takes no size from the app. */
const SWITCH = { width: 47, height: 27 };

type Edge = 'top' | 'right' | 'bottom' | 'left';

const sameFrame = (one: Frame, other: Frame) =>
  one.x === other.x && one.y === other.y && one.width === other.width && one.height === other.height;

export class Layout {
  private readonly config: Config;
  private readonly blank: YogaNode;
  private readonly scratch: YogaNode;
  /** Rows whose views stand on one baseline. */
  private readonly baselineRows = new Set<View>();
  private readonly lifted = new Map<View, number>();
  /** The same words in the same room come out the same. */
  private readonly paragraphs = new Map<View, Map<string, Paragraph>>();

  constructor(
    private readonly display: Display,
    private readonly fonts: Fonts,
    /** What stands in a text field just now. */
    private readonly typedText: (view: View) => string,
  ) {
    this.config = yogaConfig(display.density);
    this.blank = yoga.Node.create(this.config);
    this.scratch = yoga.Node.create(this.config);
  }

  add(view: View) {
    view.yoga = yoga.Node.create(this.config);
    this.restyle(view);
    if (view.is('RCTText')) this.measureBy(view, (width, rule) => this.paragraph(view, width, rule));
    if (view.is('AndroidTextInput')) this.measureBy(view, (width, rule) => this.field(view, width, rule));
    if (view.is('AndroidSwitch')) view.yoga.setMeasureFunc(() => SWITCH);
  }

  remove(view: View) {
    this.baselineRows.delete(view);
    this.lifted.delete(view);
    this.paragraphs.delete(view);
    view.yoga?.free();
    view.yoga = null;
  }

  /** Takes over changed props. Only what changes the layout makes the engine work. */
  restyle(view: View) {
    this.scratch.copyStyle(this.blank);
    applyStyle(this.scratch, this.styleOf(view));
    const lift = this.lifted.get(view);
    if (lift) this.scratch.setMargin(yoga.EDGE_TOP, marginTop(view.props) + lift);
    view.yoga!.copyStyle(this.scratch);
    if (view.props.alignItems === 'baseline') this.baselineRows.add(view);
    else this.baselineRows.delete(view);
  }

  /** A text's words count too, and they are no style. */
  contentChanged(view: View) {
    if (!view.is('RCTText', 'AndroidTextInput')) return;
    this.paragraphs.delete(view);
    view.yoga!.markDirty();
  }

  /** What stands in a text is laid out by itself, and lies where the text has left room for it. */
  setChildren(view: View) {
    const node = view.yoga!;
    if (view.is('RCTText')) return;
    while (node.getChildCount() > 0) node.removeChild(node.getChild(0));
    for (const [index, child] of view.children.entries()) node.insertChild(child.yoga!, index);
  }

  /** Lays everything out anew that needs it. Gives the views whose frame has changed. */
  compute(root: View): View[] {
    const { width, height } = this.display;
    root.yoga!.calculateLayout(width, height);
    if (this.alignBaselines()) root.yoga!.calculateLayout(width, height);
    const changed: View[] = [];
    this.read(root, changed);
    return changed;
  }

  /**
   * React Native has kept some old faults of its engine, so that old apps look as they did. Gives the frames that views
   * would have without them, as in a browser.
   */
  framesInBrowser(root: View): Map<View, Frame> {
    this.layOutAnew(root, yoga.ERRATA_NONE);
    const frames = new Map([...withDescendants(root)].map((view) => [view, view.frame]));
    this.layOutAnew(root, yoga.ERRATA_ALL);
    return frames;
  }

  private layOutAnew(root: View, errata: number) {
    this.config.setErrata(errata);
    for (const view of withDescendants(root)) {
      view.yoga!.copyStyle(this.blank);
      this.restyle(view);
    }
    this.compute(root);
  }

  private read(view: View, changed: View[]) {
    const node = view.yoga!;
    if (!node.hasNewLayout()) return;
    node.markLayoutSeen();
    const { left: x, top: y, width, height } = node.getComputedLayout();
    this.place(view, { x, y, width, height }, changed);
    if (view.is('RCTText')) this.readText(view, changed);
    else if (view.is('AndroidTextInput')) view.paragraph = this.inContentBox(view, this.field);
    else for (const child of view.children) this.read(child, changed);
  }

  private place(view: View, frame: Frame, changed: View[]) {
    if (view.frame !== NOWHERE && sameFrame(view.frame, frame)) return;
    view.frame = frame;
    changed.push(view);
  }

  private readText(view: View, changed: View[]) {
    const paragraph = (view.paragraph = this.inContentBox(view, this.paragraph));
    const { density } = this.display;
    const [left, top] = [this.contentEdge(view, 'left'), this.contentEdge(view, 'top')];
    for (const child of view.children) {
      const line = paragraph.lines.find(({ runs }) => runs.some(({ owner }) => owner === child.node));
      const run = line?.runs.find(({ owner }) => owner === child.node);
      const { width, height } = child.yoga!.getComputedLayout();
      const frame = line
        ? { x: left + run!.x / density, y: top + line.baseline / density - height, width, height }
        : { ...NOWHERE };
      this.place(child, frame, changed);
      for (const inner of child.children) this.read(inner, changed);
    }
  }

  private measureBy(view: View, lay: (width: number, rule: WidthRule) => Paragraph) {
    const { density } = this.display;
    view.yoga!.setMeasureFunc((width, mode) => {
      const free = mode === yoga.MEASURE_MODE_UNDEFINED;
      const rule = free ? 'free' : mode === yoga.MEASURE_MODE_EXACTLY ? 'exactly' : 'at most';
      const paragraph = (view.paragraph = lay(free ? Infinity : width * density, rule));
      return { width: paragraph.width / density, height: paragraph.height / density };
    });
  }

  private inContentBox(view: View, lay: (view: View, width: number, rule: WidthRule) => Paragraph) {
    const inner = view.frame.width - this.contentEdge(view, 'left') - this.contentEdge(view, 'right');
    return lay.call(this, view, Math.round(inner * this.display.density * 100) / 100, 'exactly');
  }

  private context(view: View): TextContext {
    const viewSize = (node: ShadowNode) => this.viewSize(view, node);
    return { display: this.display, fonts: this.fonts, viewSize };
  }

  private remembered(view: View, width: number, rule: WidthRule, lay: () => Paragraph): Paragraph {
    const known = this.paragraphs.get(view) ?? new Map<string, Paragraph>();
    this.paragraphs.set(view, known);
    const room = `${rule} ${width}`;
    const paragraph = known.get(room) ?? lay();
    known.set(room, paragraph);
    return paragraph;
  }

  private paragraph(view: View, width: number, rule: WidthRule): Paragraph {
    return this.remembered(view, width, rule, () => {
      const pieces = piecesOf(view.node, this.context(view));
      return layOutParagraph(pieces, { width, rule }, paragraphRules(view.props), this.display.density);
    });
  }

  /** A field of one line scrolls sideways: its text takes the room that it wants. */
  private field(view: View, width: number, rule: WidthRule): Paragraph {
    const pieces = fieldPieces(view.node, this.typedText(view), this.context(view));
    const lay = (limit: { width: number; rule: WidthRule }) =>
      layOutParagraph(pieces, limit, fieldRules(view.props), this.display.density);
    if (view.props.multiline === true) return lay({ width, rule });
    const free = lay({ width: Infinity, rule: 'free' });
    return rule === 'exactly' && free.width <= width ? lay({ width, rule }) : free;
  }

  private viewSize(text: View, node: ShadowNode) {
    const view = text.children.find(({ family }) => family === node.family);
    if (!view) return { width: 0, height: 0 };
    view.yoga!.calculateLayout(undefined, undefined);
    const { density } = this.display;
    const inPixels = (points: number) => Math.ceil((points + 0.01) * density);
    return { width: inPixels(view.yoga!.getComputedWidth()), height: inPixels(view.yoga!.getComputedHeight()) };
  }

  /** The width of border and padding at one side, in points. */
  contentEdge(view: View, edge: Edge): number {
    const side = { top: yoga.EDGE_TOP, right: yoga.EDGE_RIGHT, bottom: yoga.EDGE_BOTTOM, left: yoga.EDGE_LEFT }[edge];
    return view.yoga!.getComputedPadding(side) + view.yoga!.getComputedBorder(side);
  }

  /** What a native view does to its own style before it is laid out. */
  private styleOf(view: View): Props {
    const { props } = view;
    if (view.is('AndroidTextInput')) return withFieldPadding(props);
    if (view.is('RNCSafeAreaView')) return { ...props, ...this.safePadding(props) };
    if (view.is('RCTModalHostView', 'Window')) {
      const { width, height } = this.display;
      return { ...props, position: 'absolute', left: 0, top: 0, width, height };
    }
    return props;
  }

  private safePadding(props: Props): Props {
    const insets = insetsOf(this.display);
    const edges = (props.edges ?? {}) as Partial<Record<Edge, string>>;
    const padding: Record<string, number> = {};
    for (const edge of ['top', 'right', 'bottom', 'left'] as const) {
      const name = `${edge[0]!.toUpperCase()}${edge.slice(1)}`;
      const axis = edge === 'top' || edge === 'bottom' ? 'Vertical' : 'Horizontal';
      const own = Number(props[`padding${name}`] ?? props[`padding${axis}`] ?? props.padding ?? 0);
      const mode = edges[edge] ?? 'off';
      padding[`padding${name}`] =
        mode === 'off' ? own : mode === 'maximum' ? Math.max(own, insets[edge]) : own + insets[edge];
    }
    return padding;
  }

  /** Moves the views of each such row down to the lowest baseline among them. */
  private alignBaselines(): boolean {
    let moved = false;
    for (const row of this.baselineRows) {
      const views = row.children.filter(({ props }) => props.position !== 'absolute' && props.display !== 'none');
      const baselines = views.map((view) => marginTop(view.props) + this.baselineOf(view));
      const lowest = Math.max(...baselines);
      for (const [index, view] of views.entries()) {
        const lift = lowest - baselines[index]!;
        if (Math.abs((this.lifted.get(view) ?? 0) - lift) < 0.01) continue;
        this.lifted.set(view, lift);
        view.yoga!.setMargin(yoga.EDGE_TOP, marginTop(view.props) + lift);
        moved = true;
      }
    }
    return moved;
  }

  /** From a view's top to the baseline of its first text. A view without text stands on its lower edge. */
  private baselineOf(view: View): number {
    const line = view.paragraph?.lines[0];
    if (line) return this.contentEdge(view, 'top') + line.baseline / this.display.density;
    const first = view.children.find(({ props }) => props.position !== 'absolute');
    return first ? first.yoga!.getComputedTop() + this.baselineOf(first) : view.yoga!.getComputedHeight();
  }
}

const marginTop = (props: Props) => Number(props.marginTop ?? props.marginVertical ?? props.margin ?? 0) || 0;
