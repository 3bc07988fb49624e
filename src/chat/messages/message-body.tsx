import { useQuery } from '@tanstack/react-query';
import { use } from 'react';
import { StyleSheet, Text } from 'react-native';

import type { Member } from '@/core/hub/people/records';
import { projectsQuery } from '@/core/hub/projects/queries';
import type { ChatMessage } from '@/data/chat/records';
import type { BodyToken } from '@/data/chat/token-parts';
import { bodyParts, tokenTone } from '@/data/chat/token-parts';
import { go } from '@/shell/go';
import { Markdown } from '@/ui/richtext/markdown';
import { MarkdownBlocks } from '@/ui/richtext/markdown-blocks';
import type { MarkdownBlock, MarkdownInline } from '@/ui/richtext/markdown-tree';
import { openAddress } from '@/ui/richtext/open-address';
import { OwnInlinesContext } from '@/ui/richtext/own-inlines';
import { parseMarkdown } from '@/ui/richtext/parse-markdown';
import { inlinesText } from '@/ui/richtext/plain-text';
import { HoldContext, SelectableContext } from '@/ui/richtext/selectable';
import { FONT } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { cardTarget } from './card-facts';

const SMALLEST_HEADING = 6;

interface BodyContext {
  message: ChatMessage;
  members: Member[] | undefined;
  viewerId: string;
}

/**
 * The text of a message. It cannot be selected: holding it opens the message's menu. For screen readers it is a stop of
 * its own, as the row tells them only who and when.
 */
export function MessageBody(context: BodyContext) {
  const { body, mention_ids, cards = [] } = context.message;
  return mention_ids.length + cards.length === 0 ? (
    <Markdown text={body} selectable={false} accessible />
  ) : (
    <WithChips {...context} />
  );
}

function WithChips({ message, members = [], viewerId }: BodyContext) {
  const blocks = parseMarkdown(message.body).map(plainer);

  const drawText = (words: string) =>
    bodyParts(words, members, message.mention_ids, message.cards ?? [], viewerId).map(({ text, token }, at) =>
      token ? <TokenChip key={at} text={text} token={token} message={message} /> : text,
    );

  return (
    <SelectableContext value={false}>
      <OwnInlinesContext value={{ drawText, openLink: openAddress }}>
        <MarkdownBlocks blocks={blocks} accessible />
      </OwnInlinesContext>
    </SelectableContext>
  );
}

/** Among mentions and references a heading is as large as the text, and the cells of a table hold plain words. */
function plainer(block: MarkdownBlock): MarkdownBlock {
  if (block.type === 'list') {
    return { ...block, items: block.items.map((item) => ({ ...item, blocks: item.blocks.map(plainer) })) };
  }
  if (block.type === 'heading') return { ...block, level: SMALLEST_HEADING };
  if (block.type !== 'table') return block;
  const plain = (row: MarkdownInline[][]) =>
    row.map((cell): MarkdownInline[] => [{ type: 'text', text: inlinesText(cell) }]);
  return { type: 'table', aligns: [], header: plain(block.header), rows: block.rows.map(plain) };
}

function TokenChip({ text, token, message }: { text: string; token: BodyToken; message: ChatMessage }) {
  const { c } = useTheme();
  const { data: projects } = useQuery(projectsQuery);
  const hold = use(HoldContext);
  const { ink, wash } = tokenTone(c, token.kind, token.refKind, token.self);
  const card = message.cards?.find(({ id, kind }) => id === token.id && kind === token.refKind);
  const target = card && cardTarget(card, message.channel_id, projects);
  return (
    <Text
      testID={`token-${token.kind}-${token.id}`}
      accessibilityRole={target ? 'link' : undefined}
      onPress={target ? () => go.to(target) : undefined}
      onLongPress={target ? hold : undefined}
      style={[styles.chip, { color: ink, backgroundColor: wash }]}
    >
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  chip: { fontFamily: FONT.semibold },
});
