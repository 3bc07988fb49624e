// The parts of a text. They are drawn inside the text of their block and keep its style where they have none of their own.
import { QueryClientContext } from '@tanstack/react-query';
import type { Href } from 'expo-router';
import type { ReactNode } from 'react';
import { use } from 'react';
import { StyleSheet, Text } from 'react-native';

import { connection } from '@/core/hub/client/connection';
import { projectsQuery } from '@/core/hub/projects/queries';
import { CODE_LINE_HEIGHT } from '@/platform/code-line-height';
import { pushOnce } from '@/ui/components/keys/push-once';
import type { ColourTokens } from '@/ui/theme/color-tokens';
import { FONT, TYPE } from '@/ui/theme/tokens';

import { orvaneRoute, ownPath } from './app-links';
import { FileLinksContext } from './file-links-context';
import type { MarkdownInline } from './markdown-tree';
import { openAddress } from './open-address';
import { OwnInlinesContext } from './own-inlines';
import { HoldContext } from './selectable';

interface InlinesProps {
  nodes: MarkdownInline[];
  c: ColourTokens;
  /** The face of the surrounding text. */
  face?: Face;
}

/** On the phone, weight and slant both come from the font's file. */
interface Face {
  strong?: boolean;
  em?: boolean;
}

const fontOf = ({ strong, em }: Face) => (em ? (strong ? FONT.semiboldItalic : FONT.italic) : FONT.semibold);

export const Inlines = ({ nodes, c, face }: InlinesProps) =>
  nodes.map((node, index) => <Inline key={index} node={node} c={c} face={face} />);

function Inline({ node, c, face }: { node: MarkdownInline; c: ColourTokens; face?: Face }) {
  const own = use(OwnInlinesContext);
  switch (node.type) {
    case 'text':
      return own ? own.drawText(node.text) : node.text;
    case 'code':
      return (
        <Text style={[styles.code, { color: c['color-accent-ink'], backgroundColor: c['color-fill'] }]}>
          {node.text}
        </Text>
      );
    case 'strong':
    case 'em': {
      const inner = { ...face, [node.type]: true };
      return (
        <Text style={{ fontFamily: fontOf(inner) }}>
          <Inlines nodes={node.children} c={c} face={inner} />
        </Text>
      );
    }
    case 'link':
      return (
        <MarkdownLink href={node.href} c={c}>
          <LinkLabel nodes={node.children} c={c} face={face} />
        </MarkdownLink>
      );
    case 'file':
      return (
        <FileLink path={node.path} line={node.line} c={c}>
          <LinkLabel nodes={node.children} c={c} face={face} />
        </FileLink>
      );
  }
}

const LinkLabel = (label: InlinesProps) => (
  <OwnInlinesContext value={null}>
    <Inlines {...label} />
  </OwnInlinesContext>
);

interface LinkTextProps {
  c: ColourTokens;
  children: ReactNode;
}

function LinkText({ c, children, onPress }: LinkTextProps & { onPress: () => void }) {
  const hold = use(HoldContext);
  return (
    <Text
      accessibilityRole="link"
      onPress={onPress}
      // Without it, a link that was held to select its words would open when the finger is lifted.
      onLongPress={() => hold?.()}
      style={[styles.link, { color: c['color-accent-ink'] }]}
    >
      {children}
    </Text>
  );
}

/** A link to a page of the own hub opens the app's screen for it, any other an address outside. */
export function MarkdownLink({ href, ...text }: LinkTextProps & { href: string }) {
  const client = use(QueryClientContext);
  const own = use(OwnInlinesContext);
  async function open() {
    if (own) return own.openLink(href);
    const { hub } = connection();
    let projects = client?.getQueryData(projectsQuery.queryKey);
    // The projects' keys may not be read yet, as on a screen that was opened from outside.
    if (client && !projects && ownPath(href, hub)?.startsWith('/p/')) {
      projects = await client.fetchQuery({ ...projectsQuery, retry: false }).catch(() => undefined);
    }
    const route = orvaneRoute(href, hub, projects);
    if (route === null) openAddress(href);
    else pushOnce(route as Href);
  }
  return <LinkText {...text} onPress={open} />;
}

/** A link to a file where the agent works, as far as the screen around it can open that file. */
export function FileLink({ path, line, ...text }: LinkTextProps & { path: string; line?: number }) {
  const files = use(FileLinksContext);
  if (!files?.canOpen(path)) return text.children;
  return <LinkText {...text} onPress={() => files.open(path, line)} />;
}

const styles = StyleSheet.create({
  code: { fontFamily: FONT.mono, fontSize: TYPE.small, lineHeight: CODE_LINE_HEIGHT },
  link: { textDecorationLine: 'underline' },
});
