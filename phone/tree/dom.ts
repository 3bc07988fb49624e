// The other road to measure by: React Native's `NativeDOM`, which its elements use.
import type { ShadowNode } from './shadow-node';
import { textIn } from './shadow-node';
import type { Surface } from './surface';
import { compareDocumentPosition, measuring } from './ui-manager';
import type { View } from './view';

export function nativeDom(surface: Surface) {
  const known = (node: ShadowNode): View | undefined => surface.find(node.family);
  const content = (view: View | undefined) => view?.children[0]?.frame ?? view?.frame;
  return {
    ...measuring(surface),
    linkRootNode: () => surface.root.node,
    isConnected: (node: ShadowNode) => node.family === surface.root.family || known(node) !== undefined,
    getParentNode: (node: ShadowNode) => known(node)?.parent?.node ?? null,
    getChildNodes: (node: ShadowNode) => [...(known(node)?.node.children ?? [])],
    getElementById: (_root: number, id: string) =>
      surface.all().find(({ props }) => props.nativeID === id)?.node ?? null,
    compareDocumentPosition: (node: ShadowNode, other: ShadowNode) => compareDocumentPosition(surface, node, other),
    getTextContent: (node: ShadowNode) => textIn(known(node)?.node ?? node),
    getTagName: (node: ShadowNode) => `RN:${node.family.component.replace(/^(RCT|Android)/, '')}`,
    getBorderWidth: () => [0, 0, 0, 0],
    getInnerSize: (node: ShadowNode) => [known(node)?.frame.width ?? 0, known(node)?.frame.height ?? 0],
    getScrollPosition: (node: ShadowNode) => [known(node)?.offset.x ?? 0, known(node)?.offset.y ?? 0],
    getScrollSize: (node: ShadowNode) => [content(known(node))?.width ?? 0, content(known(node))?.height ?? 0],
    getOffset: (node: ShadowNode) => [
      known(node)?.parent?.node ?? null,
      known(node)?.frame.y ?? 0,
      known(node)?.frame.x ?? 0,
    ],
    hasPointerCapture: () => false,
    setPointerCapture() {},
    releasePointerCapture() {},
    setNativeProps: (node: ShadowNode, props: ShadowNode['props']) => {
      const view = known(node);
      if (view) surface.overlay(view, props);
    },
  };
}
