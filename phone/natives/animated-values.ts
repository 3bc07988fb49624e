// The native half of React Native's `Animated`: values that depend on one another, and views that follow them. An
// animation is at its end as soon as it starts.
import type { Props } from '../tree/shadow-node';
import type { Surface } from '../tree/surface';

type Config = Record<string, any>;

interface Value {
  config: Config;
  value: number;
  offset: number;
}

interface EventRoute {
  viewTag: number;
  event: string;
  path: string[];
  valueTag: number;
}

const COMBINE: Record<string, (one: number, other: number) => number> = {
  addition: (one, other) => one + other,
  subtraction: (one, other) => one - other,
  multiplication: (one, other) => one * other,
  division: (one, other) => one / other,
};

/** Where a value lies between two colours, each a number of four bytes. */
function mixColours(from: number, to: number, share: number) {
  let mixed = 0;
  for (const shift of [24, 16, 8, 0]) {
    const [low, high] = [(from >>> shift) & 255, (to >>> shift) & 255];
    mixed += Math.round(low + (high - low) * share) * 2 ** shift;
  }
  return mixed;
}

export class AnimatedValues {
  private readonly values = new Map<number, Value>();
  private readonly views = new Map<number, number>();
  private readonly listened = new Set<number>();
  private routes: EventRoute[] = [];

  constructor(
    private readonly surface: Surface,
    private readonly emit: (event: string, data: object) => void,
    private readonly soon: (run: () => void) => void,
    private readonly copy: <T>(value: T) => T,
  ) {}

  /** A value may follow an event of a view, like the place of a scroll view. */
  event = (viewTag: number, type: string, payload: object) => {
    const name = type.replace(/^top/, 'on');
    for (const route of this.routes) {
      if (route.viewTag !== viewTag || route.event !== name) continue;
      const value = route.path.reduce<any>((inner, key) => inner?.[key], payload);
      if (typeof value === 'number') this.set(route.valueTag, value);
    }
  };

  module() {
    const nothing = () => {};
    return {
      startOperationBatch: nothing,
      finishOperationBatch: nothing,
      addListener: nothing,
      removeListeners: nothing,
      createAnimatedNode: (tag: number, config: Config) =>
        void this.values.set(tag, { config: { ...config }, value: config.value ?? 0, offset: config.offset ?? 0 }),
      updateAnimatedNodeConfig: (tag: number, config: Config) => {
        const value = this.values.get(tag);
        if (value) value.config = { ...value.config, ...config };
      },
      dropAnimatedNode: (tag: number) => void this.values.delete(tag),
      // A node's own settings name what it depends on, but for the one value that is mapped to others.
      connectAnimatedNodes: (input: number, tag: number) => {
        const { config } = this.values.get(tag) ?? {};
        if (config?.type === 'interpolation') config.input = input;
      },
      disconnectAnimatedNodes: nothing,
      connectAnimatedNodeToView: (tag: number, viewTag: number) => {
        this.views.set(tag, viewTag);
        this.soon(() => this.show(tag));
      },
      disconnectAnimatedNodeFromView: (tag: number) => void this.views.delete(tag),
      restoreDefaultValues: nothing,
      getValue: (tag: number, tell: (value: number) => void) => tell(this.read(tag) as number),
      setAnimatedNodeValue: (tag: number, value: number) => this.set(tag, value),
      setAnimatedNodeOffset: (tag: number, offset: number) => this.change(tag, (value) => (value.offset = offset)),
      flattenAnimatedNodeOffset: (tag: number) =>
        this.change(tag, (value) => ([value.value, value.offset] = [value.value + value.offset, 0])),
      extractAnimatedNodeOffset: (tag: number) =>
        this.change(tag, (value) => ([value.value, value.offset] = [0, value.value + value.offset])),
      startListeningToAnimatedNodeValue: (tag: number) => void this.listened.add(tag),
      stopListeningToAnimatedNodeValue: (tag: number) => void this.listened.delete(tag),
      startAnimatingNode: (_id: number, tag: number, config: Config, ended: (result: object) => void) => {
        // What goes round for ever has no end to show.
        if (config.iterations === -1) return;
        if (config.toValue !== undefined) this.set(tag, config.toValue);
        const { value = 0, offset = 0 } = this.values.get(tag) ?? {};
        this.soon(() => ended(this.copy({ finished: true, value, offset })));
      },
      stopAnimation: nothing,
      addAnimatedEventToView: (
        viewTag: number,
        event: string,
        to: { nativeEventPath: string[]; animatedValueTag: number },
      ) => void this.routes.push({ viewTag, event, path: [...to.nativeEventPath], valueTag: to.animatedValueTag }),
      removeAnimatedEventFromView: (viewTag: number, event: string, valueTag: number) => {
        this.routes = this.routes.filter(
          (route) => route.viewTag !== viewTag || route.event !== event || route.valueTag !== valueTag,
        );
      },
    };
  }

  private set(tag: number, value: number) {
    this.change(tag, (one) => (one.value = value));
  }

  private change(tag: number, by: (value: Value) => void) {
    const value = this.values.get(tag);
    if (!value) return;
    by(value);
    for (const listened of this.listened) {
      if (this.dependsOn(listened, tag))
        this.emit('onAnimatedValueUpdate', { tag: listened, value: this.read(listened), offset: 0 });
    }
    for (const node of this.views.keys()) if (this.dependsOn(node, tag)) this.show(node);
  }

  private inputs({ type, ...config }: Config): number[] {
    if (type === 'props') return Object.values(config.props);
    if (type === 'style') return Object.values(config.style);
    if (type === 'transform') return config.transforms.flatMap((one: Config) => one.nodeTag ?? []);
    if (type === 'color') return [config.r, config.g, config.b, config.a];
    return [config.input ?? []].flat();
  }

  private dependsOn(tag: number | undefined, on: number): boolean {
    const config = tag === undefined ? undefined : this.values.get(tag)?.config;
    return tag === on || (config !== undefined && this.inputs(config).some((input) => this.dependsOn(input, on)));
  }

  private show(tag: number) {
    const viewTag = this.views.get(tag);
    const view = viewTag === undefined ? undefined : this.surface.byTag(viewTag);
    if (view) this.surface.overlay(view, this.read(tag) as Props);
  }

  private read(tag: number): unknown {
    const node = this.values.get(tag);
    if (!node) return undefined;
    const { config } = node;
    const all = (fields: Record<string, number>) =>
      Object.fromEntries(Object.entries(fields).map(([name, input]) => [name, this.read(input)]));
    switch (config.type) {
      case 'value':
        return node.value + node.offset;
      case 'props': {
        const { style, ...props } = all(config.props);
        return { ...props, ...(style as Props | undefined) };
      }
      case 'style':
        return all(config.style);
      case 'transform':
        return config.transforms.map((one: Config) => ({
          [one.property]: one.nodeTag === undefined ? one.value : this.read(one.nodeTag),
        }));
      case 'interpolation':
        return this.interpolate(config);
      case 'modulus':
        return Number(this.read(config.input)) % config.modulus;
      case 'diffclamp':
        return Math.min(Math.max(Number(this.read(config.input)), config.min), config.max);
      default: {
        const numbers = [config.input].flat().map((input) => Number(this.read(input)));
        return COMBINE[config.type] ? numbers.reduce(COMBINE[config.type]!) : undefined;
      }
    }
  }

  private interpolate({ input, inputRange, outputRange, outputType, extrapolateLeft, extrapolateRight }: Config) {
    const at = Number(this.read(input));
    const next = Math.min(
      Math.max(
        inputRange.findIndex((place: number) => place >= at),
        1,
      ),
      inputRange.length - 1,
    );
    const upper = at > inputRange.at(-1) ? inputRange.length - 1 : next;
    const [from, to] = [inputRange[upper - 1], inputRange[upper]];
    const [low, high] = [outputRange[upper - 1], outputRange[upper]];
    let share = to === from ? 1 : (at - from) / (to - from);
    if (share < 0 && extrapolateLeft !== 'extend') share = 0;
    if (share > 1 && extrapolateRight !== 'extend') share = 1;
    return outputType === 'color' ? mixColours(low, high, share) : low + (high - low) * share;
  }
}
