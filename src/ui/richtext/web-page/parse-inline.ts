import type { MarkdownLinkNode } from '../markdown-tree';

/** Whether a link shows its own address. */
export function isBareLink({ href, children: [child, ...others] }: MarkdownLinkNode): boolean {
  return child?.type === 'text' && child.text === href && others.length === 0;
}
