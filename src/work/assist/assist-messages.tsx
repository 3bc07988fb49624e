/*
 * Draws the messages of a conversation as bubbles, in the order in which they come. The person's
 * own stand on the right in the accent colour, all others on the left.
 */
import { StyleSheet, View } from 'react-native';

import { MessageFiles } from '@/common/files/message-files';
import type { AssistMessage } from '@/data/assists/records';
import { Line } from '@/ui/components/text/line';
import { Markdown } from '@/ui/richtext/markdown';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { withoutFileTokens } from './message-text';

/**
 * The sequence number is the key, so a bubble keeps its identity when further messages arrive. It
 * has to be unique within one conversation.
 */
export const AssistMessages = ({ messages }: { messages: readonly AssistMessage[] }) => (
  <>
    {messages.map((message) => (
      <Bubble key={message.seq} message={message} />
    ))}
  </>
);

/**
 * Only the assistant's text is rendered as Markdown. Any other role is shown as plain, selectable
 * text, so characters like asterisks stay as typed. The file tokens are taken out there, because
 * the files themselves are listed below the text.
 */
function Bubble({ message: { seq, role, text, attachments } }: { message: AssistMessage }) {
  const { c } = useTheme();
  const own = role === 'person';
  return (
    <View
      testID={`assist-message-${seq}`}
      style={[styles.bubble, own && styles.own, { backgroundColor: c[own ? 'color-accent-soft' : 'color-fill'] }]}
    >
      {role === 'assistant' ? (
        <Markdown text={text} />
      ) : (
        <Line variant="small" selectable text={withoutFileTokens(text)} />
      )}
      {attachments && <MessageFiles files={attachments} messageId={`assist-${seq}`} />}
    </View>
  );
}

const styles = StyleSheet.create({
  bubble: {
    alignSelf: 'flex-start',
    gap: SPACE.sm,
    maxWidth: '92%',
    paddingHorizontal: SPACE.md,
    paddingVertical: SPACE.sm,
    borderRadius: RADIUS.xl,
  },
  own: { alignSelf: 'flex-end' },
});
