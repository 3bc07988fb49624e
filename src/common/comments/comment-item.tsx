import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AgentAuthorFace, AgentAuthorName } from '@/common/people/agent-author';
import type { AgentByline } from '@/common/people/agent-byline';
import { Avatar } from '@/ui/components/marks/avatar';
import { Age } from '@/ui/components/text/age';
import { Line } from '@/ui/components/text/line';
import { Aside, Txt } from '@/ui/components/text/txt';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';

export const COMMENT_FACE = 28;
/** Where the words of a comment start: the inset of the lines between comments. */
export const COMMENT_INSET = SPACE.md + COMMENT_FACE + SPACE.md;

export interface CommentItemProps {
  author: string;
  /** The text from which the avatar's colour is made. */
  seed?: string;
  at: string;
  /** Markdown. */
  body: string;
  /** The comment was written elsewhere. */
  outside?: boolean;
  /** Faint words after the name and the age. */
  note?: string;
  /** The agent that wrote the comment, in the place of the author. */
  agent?: AgentByline;
  /** What stands under the text. */
  children?: ReactNode;
  testID?: string;
}

/** One comment in a card, on an issue or a pull request. */
export function CommentItem({ author, seed, at, body, outside, note, agent, children, testID }: CommentItemProps) {
  return (
    <View testID={testID} style={styles.row}>
      {agent ? (
        <AgentAuthorFace byline={agent} size={COMMENT_FACE} />
      ) : (
        <Avatar name={author} seed={seed} size={COMMENT_FACE} />
      )}
      <View style={styles.words}>
        <View style={styles.head}>
          {agent ? (
            <AgentAuthorName byline={agent} />
          ) : (
            <Txt variant="smallStrong" numberOfLines={1} style={styles.name}>
              {author}
            </Txt>
          )}
          <Age at={at} style={styles.fact} />
          <Line variant="caption" tone="faint" text={note} />
        </View>
        {body.trim() === '' ? <Aside>No words.</Aside> : <Markdown outside={outside} text={body} />}
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACE.md, padding: SPACE.md },
  words: { flex: 1, gap: SPACE.xs },
  // A long path stands on lines of its own.
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: SPACE.sm },
  name: { flexShrink: 1 },
  fact: { flexShrink: 0 },
});
