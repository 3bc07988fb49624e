// What React draws: nodes that never change. React clones those that it draws anew, and the clones of one view are a
// family.
export type Props = Readonly<Record<string, unknown>>;

export interface Family {
  tag: number;
  /** The native view's name, like `RCTView`. */
  component: string;
  /** React's own handle, under which it finds the listeners of an event. */
  handle: unknown;
}

export class ShadowNode {
  /** Worklets takes what has this for a native object, and hands it to the UI thread as it is. */
  readonly REANIMATED_MAGIC_KEY = true;

  constructor(
    readonly family: Family,
    readonly props: Props,
    readonly children: ShadowNode[] = [],
  ) {}

  clone({ props, children }: { props?: Props; children?: ShadowNode[] }) {
    return new ShadowNode(this.family, props ? merged(this.props, props) : this.props, children ?? this.children);
  }
}

/** A prop that React sets to null goes back to its default. */
export function merged(before: Props, changes: Props): Props {
  const after: Record<string, unknown> = { ...before };
  for (const [name, value] of Object.entries(changes)) {
    if (value === null || value === undefined) delete after[name];
    else after[name] = value;
  }
  return after;
}

/** Texts and what stands in them have no boxes of their own. */
export const isText = ({ family }: ShadowNode) =>
  family.component === 'RCTRawText' || family.component === 'RCTVirtualText';
