import { memo, useState } from 'react';
import { Pressable } from 'react-native';

import { HeadingLinks } from './heading-links';
import { MarkdownBlocks } from './markdown-blocks';
import { outsideText } from './outside-text';
import { markdownReader } from './parse-markdown';
import { HoldContext, SelectableContext } from './selectable';

export interface MarkdownProps {
  text: string;
  /**
   * The text was not written for this app, such as a README, a pull request or a comment on GitHub. More of its
   * markdown is understood.
   */
  outside?: boolean;
  /** For a file from outside: its path in its repository. */
  path?: string;
  selectable?: boolean;
  /** The text is still being written. All of it is drawn, as each word draws only the last block anew. */
  growing?: boolean;
  /** A screen reader reads the whole text at one stop. */
  accessible?: boolean;
  /** Called when any place of the text is held. Such a text cannot be selected. */
  onLongPress?: () => void;
}

/**
 * A text by people or agents. It is memoised by hand, as a session's log draws its rows often while an agent writes.
 */
export const Markdown = memo(function Markdown({
  text,
  outside = false,
  path,
  selectable = true,
  growing,
  accessible,
  onLongPress,
}: MarkdownProps) {
  const [read] = useState(markdownReader);
  const parsed = read(outside ? outsideText(text, path) : text, growing);
  const words = <MarkdownBlocks blocks={parsed} growing={growing} accessible={accessible} />;
  const blocks = (
    <SelectableContext value={selectable && !onLongPress}>
      {outside ? <HeadingLinks>{words}</HeadingLinks> : words}
    </SelectableContext>
  );
  if (!onLongPress) return blocks;
  return (
    <Pressable onLongPress={onLongPress} delayLongPress={350} accessibilityHint="Long press for more">
      <HoldContext value={onLongPress}>{blocks}</HoldContext>
    </Pressable>
  );
});
