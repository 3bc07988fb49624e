// Questions about a session, answered from its conversation while its agent works on.
import { useQuery } from '@tanstack/react-query';
import type { Ref } from 'react';
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { DRAFT_KEYS, draftOf, fillDraft, useDraft } from '@/common/drafts/drafts';
import { sendDraft, useSending } from '@/common/drafts/send-draft';
import { useAskSide, useClearSide } from '@/data/sessions/changes';
import { sideChatQuery } from '@/data/sessions/queries';
import type { SideChatMessage } from '@/data/sessions/records';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { GROWS_WITH_TEXT } from '@/platform/typing';
import { confirm } from '@/ui/components/feedback/confirm';
import { ErrorNotice, toastError } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { LiveDot } from '@/ui/components/marks/live-dot';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { Aside, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { Markdown } from '@/ui/richtext/markdown';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface SideChatSheetProps {
  threadId: string;
  open: boolean;
  onClose: () => void;
}

/**
 * The questions come from a query, the unsent one from a draft. The sheet itself does not scroll;
 * only the list in it does, so the question box stays in view below.
 */
export function SideChatSheet({ threadId, open, onClose }: SideChatSheetProps) {
  // Without focus the query stops following its cache, so answers that arrive don't redraw a
  // screen nobody is looking at.
  const subscribed = useFocused();
  // Nothing is asked of the hub until the sheet is open. Until there is data the list is empty,
  // and the loading flag keeps the hint for an empty chat from flashing up meanwhile.
  const { data: messages = [], error, isLoading } = useQuery({ ...sideChatQuery(threadId), enabled: open, subscribed });
  const { mutateAsync: clearSide } = useClearSide(threadId);
  // The question to the person is part of the guarded run, so the key is busy and takes no second
  // press while the dialog is up.
  const [clear, clearing] = useOnce(async () => {
    const sure = await confirm({ title: 'Clear the questions and answers on the side?', action: 'Clear' });
    // The failure is told by a toast and ends here, as the list's own notice only tells errors of
    // reading.
    if (sure) await clearSide().catch(toastError);
  });
  // Moved to its end each time the content changes in height, so a new question, and the answer
  // that takes the place of “Thinking…”, come into view.
  const list = useRef<ScrollView>(null);
  // Passed down to the text field, so the sheet can focus it once shown. That happens only when
  // the draft holds text, as after “Ask about this”; with an empty draft the keyboard stays down.
  const box = useRef<TextFieldHandle>(null);
  return (
    <WritingSheet
      testID="side-chat"
      open={open}
      onClose={onClose}
      onShown={() => draftOf(DRAFT_KEYS.sideQuestion(threadId)).text !== '' && box.current?.focus()}
      title="Ask on the side"
      subtitle="Answered from this session's conversation. The agent is not interrupted."
      maxShare={0.9}
      scroll={false}
      action={
        messages.length > 0 ? (
          <Key testID="side-clear" label="Clear" kind="quiet" size="sm" busy={clearing} onPress={clear} />
        ) : undefined
      }
    >
      <ScrollView
        ref={list}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={() => list.current?.scrollToEnd({ animated: false })}
        style={styles.list}
        contentContainerStyle={styles.block}
      >
        {messages.length === 0 && !isLoading && (
          <Aside>Ask what a reply meant, where something is, or what the agent did, while it keeps working.</Aside>
        )}
        {messages.map((message) => (
          <Exchange key={message.id} message={message} />
        ))}
        <ErrorNotice error={error} />
      </ScrollView>
      <QuestionBox ref={box} threadId={threadId} />
    </WritingSheet>
  );
}

/**
 * The order of the checks matters: while pending, neither error nor answer is looked at, and an
 * error goes before an answer. The question is drawn as plain text, the answer as Markdown.
 */
function Exchange({ message: { question, answer, pending, error } }: { message: SideChatMessage }) {
  const { c } = useTheme();
  return (
    <>
      <View style={[styles.bubble, { backgroundColor: c['color-accent-soft'] }]}>
        <Txt selectable>{question}</Txt>
      </View>
      {pending ? (
        <View style={styles.thinking}>
          <LiveDot live />
          <Txt variant="small" tone="accent">
            Thinking…
          </Txt>
        </View>
      ) : error ? (
        <Notice message={error} />
      ) : (
        <Markdown text={answer} />
      )}
    </>
  );
}

/**
 * Kept apart from the list, so that typing redraws the box and not the exchanges above it.
 */
function QuestionBox({ threadId, ref }: { threadId: string; ref: Ref<TextFieldHandle> }) {
  // The text lives under this key and not in the component's state. So it outlasts the closing of
  // the sheet, and a question begun from a message arrives here by the same key.
  const draftKey = DRAFT_KEYS.sideQuestion(threadId);
  const { text } = useDraft(draftKey);
  // Follows the sending of this draft by its key, so the Ask key is busy while its question is on
  // the way.
  const asking = useSending(draftKey);
  // Sending takes the promise, and only the draft's text is passed to it. The error is shown above
  // the box.
  const { mutateAsync, error } = useAskSide(threadId);
  return (
    <View style={styles.block}>
      <ErrorNotice error={error} />
      <TextBox
        ref={ref}
        testID="side-question"
        placeholder="Your question"
        value={text}
        onChangeText={(typed) => fillDraft(draftKey, typed)}
        multiline
        style={[styles.box, GROWS_WITH_TEXT]}
      />
      <Key
        testID="side-ask"
        label="Ask"
        icon="send"
        kind="primary"
        wide
        busy={asking}
        disabled={text.trim() === ''}
        onPress={() => sendDraft(draftKey, (question) => mutateAsync(question.text))}
      />
    </View>
  );
}

/**
 * The list is as high as its content and gives way when room runs short, which leaves the box its
 * place. The box starts at 66 and grows with its text up to 140.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
  block: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
  bubble: {
    alignSelf: 'flex-end',
    maxWidth: '90%',
    paddingHorizontal: SPACE.md,
    paddingVertical: SPACE.sm,
    borderRadius: RADIUS.xl,
    borderBottomRightRadius: RADIUS.sm,
  },
  thinking: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  box: { minHeight: 66, maxHeight: 140 },
});
