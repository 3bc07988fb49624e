// The road by which React draws: `nativeFabricUIManager`. What the app measures is answered from the same views.
import { boxOf, placeIn } from './geometry';
import type { Events } from './events';
import { PRIORITY } from './events';
import type { Frames } from './frames';
import type { Props } from './shadow-node';
import { ShadowNode } from './shadow-node';
import type { Surface } from './surface';
import type { View } from './view';
import { ancestorsOf, NOWHERE } from './view';

export type Command = (view: View, name: string, args: unknown[]) => void;

type Tell = (...numbers: number[]) => void;

export function measuring(surface: Surface) {
  const box = (node: ShadowNode) => {
    const view = surface.find(node?.family);
    return view ? boxOf(view, 'known') : NOWHERE;
  };
  return {
    measure(node: ShadowNode, tell: Tell) {
      const { x, y } = surface.find(node.family)?.frame ?? NOWHERE;
      const page = box(node);
      tell(x, y, page.width, page.height, page.x, page.y);
    },
    measureInWindow(node: ShadowNode, tell: Tell) {
      const { x, y, width, height } = box(node);
      tell(x, y, width, height);
    },
    measureLayout(node: ShadowNode, other: ShadowNode, fail: () => void, tell: Tell) {
      const [inner, outer] = [surface.find(node.family), surface.find(other.family)];
      const place = inner && outer && placeIn(inner, outer);
      if (place) tell(place.x, place.y, inner.frame.width, inner.frame.height);
      else fail();
    },
    getBoundingClientRect(node: ShadowNode) {
      const { x, y, width, height } = box(node);
      return [x, y, width, height];
    },
  };
}

export function compareDocumentPosition(surface: Surface, node: ShadowNode, other: ShadowNode): number {
  const [one, two] = [surface.find(node.family), surface.find(other.family)];
  if (!one || !two) return 1;
  if (one === two) return 0;
  if ([...ancestorsOf(two)].includes(one)) return 16 | 4;
  if ([...ancestorsOf(one)].includes(two)) return 8 | 2;
  const all = surface.all();
  return all.indexOf(one) < all.indexOf(two) ? 4 : 2;
}

export function uiManager(surface: Surface, events: Events, frames: Frames, command: Command) {
  const withChildren = (node: ShadowNode, children: ShadowNode[] = []) => node.clone({ children: [...children] });
  return {
    createNode: (tag: number, component: string, _root: number, props: Props, handle: unknown) =>
      new ShadowNode({ tag, component, handle }, { ...props }),
    cloneNode: (node: ShadowNode) => node.clone({}),
    cloneNodeWithNewProps: (node: ShadowNode, props: Props) => node.clone({ props }),
    cloneNodeWithNewChildren: withChildren,
    cloneNodeWithNewChildrenAndProps: (node: ShadowNode, ...rest: [Props] | [ShadowNode[], Props]) =>
      rest.length === 1
        ? node.clone({ props: rest[0], children: [] })
        : withChildren(node, rest[0]).clone({ props: rest[1] }),
    appendChild(parent: ShadowNode, child: ShadowNode) {
      parent.children.push(child);
      return parent;
    },
    createChildSet: (): ShadowNode[] => [],
    appendChildToSet: (set: ShadowNode[], child: ShadowNode) => void set.push(child),
    completeRoot: (_root: number, set: ShadowNode[]) => surface.commit(set),
    registerEventHandler: (handler: Events['handler']) => void (events.handler = handler),
    ...measuring(surface),
    compareDocumentPosition: (node: ShadowNode, other: ShadowNode) => compareDocumentPosition(surface, node, other),
    findShadowNodeByTag_DEPRECATED: (tag: number) => surface.byTag(tag)?.node ?? null,
    findNodeAtPoint() {},
    setNativeProps(node: ShadowNode, props: Props) {
      const view = surface.find(node.family);
      if (view) surface.overlay(view, props);
    },
    dispatchCommand(node: ShadowNode, name: string, args: unknown[]) {
      const given = [...args];
      frames.command(() => {
        const view = surface.find(node.family);
        if (!view?.shown) return false;
        command(view, name, given);
        return true;
      });
    },
    setIsJSResponder() {},
    sendAccessibilityEvent() {},
    configureNextLayoutAnimation() {},
    unstable_DefaultEventPriority: PRIORITY.default,
    unstable_DiscreteEventPriority: PRIORITY.discrete,
    unstable_ContinuousEventPriority: PRIORITY.continuous,
    unstable_IdleEventPriority: PRIORITY.idle,
    unstable_getCurrentEventPriority: () => events.priority,
  };
}
