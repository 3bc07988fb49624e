import type { ReactNode } from 'react';
import { createContext, use, useState } from 'react';
import type { Text } from 'react-native';

import { ScrollToContext } from '@/ui/components/pages/scroll-page';

import { FileLinksContext } from './file-links-context';
import type { MarkdownInline } from './markdown-tree';
import { inlinesText } from './plain-text';

/** The headings that are drawn, by the names that links have for them. */
const HeadingsContext = createContext<Map<string, Text> | undefined>(undefined);

/** Lets links to a heading scroll to it, in all texts inside. Links to other files are left to the screen. */
export function HeadingLinks({ children }: { children: ReactNode }) {
  const [headings] = useState(() => new Map<string, Text>());
  const files = use(FileLinksContext);
  const scrollTo = use(ScrollToContext);

  const canOpen = (path: string) => (path.startsWith('/#') ? scrollTo !== undefined : (files?.canOpen(path) ?? false));

  function open(path: string, line?: number) {
    const heading = headings.get(path.slice('/#'.length));
    if (!path.startsWith('/#')) files?.open(path, line);
    else if (heading) scrollTo?.(heading);
  }

  return (
    <FileLinksContext value={{ canOpen, open }}>
      <HeadingsContext value={headings}>{children}</HeadingsContext>
    </FileLinksContext>
  );
}

/** Gives the `ref` of a heading that links can lead to. */
export function useHeadingRef(inlines: MarkdownInline[]) {
  const headings = use(HeadingsContext);
  if (!headings) return undefined;
  const name = inlinesText(inlines)
    .toLowerCase()
    .replace(/[^\p{L}\p{N}\s_-]/gu, '')
    .trim()
    .replace(/\s/g, '-');
  return (heading: Text | null) => {
    if (!heading || headings.has(name)) return undefined;
    headings.set(name, heading);
    return () => void headings.delete(name);
  };
}
