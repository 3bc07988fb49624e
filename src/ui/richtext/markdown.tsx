import { memo, useState } from 'react';
import { Pressable } from 'react-native';

import { HeadingLinks } from './heading-links';
import { MarkdownBlocks } from './markdown-blocks';
import { outsideText } from './outside-text';
import { markdownReader } from './parse-markdown';
import { SelectableContext } from './selectable';

export interface MarkdownProps {
  text: string;
  /** Not written for this app, as a README, a pull request or a comment on GitHub is not: it is read more kindly. */
  outside?: boolean;
  /** Of a file from outside: where it lies in its repository. */
  path?: string;
  selectable?: boolean;
  /** A screen reader reads the whole text at one stop. */
  accessible?: boolean;
  /** Runs when any place of the text is held. Such a text cannot be selected. */
  onLongPress?: () => void;
}

/** A text of people and agents. Memoised by hand: a session's log draws its rows often while an agent writes. */
export const Markdown = memo(function Markdown({
  text,
  outside = false,
  path,
  selectable = true,
  accessible,
  onLongPress,
}: MarkdownProps) {
  const [read] = useState(markdownReader);
  const words = <MarkdownBlocks blocks={read(outside ? outsideText(text, path) : text)} accessible={accessible} />;
  const blocks = (
    <SelectableContext value={selectable && !onLongPress}>
      {outside ? <HeadingLinks>{words}</HeadingLinks> : words}
    </SelectableContext>
  );
  if (!onLongPress) return blocks;
  return (
    <Pressable onLongPress={onLongPress} delayLongPress={350} accessibilityHint="Long press for more">
      {blocks}
    </Pressable>
  );
});
