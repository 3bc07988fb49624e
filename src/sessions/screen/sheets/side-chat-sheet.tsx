// Questions about a session, answered from its conversation while its agent works on.
import { useQuery } from '@tanstack/react-query';
import type { Dispatch, Ref, SetStateAction } from 'react';
import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useAskSide, useClearSide } from '@/data/sessions/changes';
import { sideChatQuery } from '@/data/sessions/queries';
import type { SideChatMessage } from '@/data/sessions/records';
import { GROWS_WITH_TEXT } from '@/platform/typing';
import { confirm } from '@/ui/components/confirm';
import { ErrorNotice, toastError, toastFailure } from '@/ui/components/errors';
import { Key } from '@/ui/components/key';
import { LiveDot } from '@/ui/components/live-dot';
import { Notice } from '@/ui/components/notice';
import { WritingSheet } from '@/ui/components/sheet';
import { TextBox } from '@/ui/components/text-box';
import { Txt } from '@/ui/components/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { Markdown } from '@/ui/richtext/markdown';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface SideChatSheetProps {
  threadId: string;
  open: boolean;
  /** What the box starts with. */
  initial: string;
  onClose: () => void;
}

export function SideChatSheet(props: SideChatSheetProps) {
  const { opening } = useKept(props.open || null);
  return <Opening key={opening} {...props} />;
}

function Opening({ threadId, open, initial, onClose }: SideChatSheetProps) {
  const [question, setQuestion] = useState(initial);
  const subscribed = useFocused();
  const { data: messages = [], error, isLoading } = useQuery({ ...sideChatQuery(threadId), enabled: open, subscribed });
  const { mutateAsync: clearSide } = useClearSide(threadId);
  const [clear, clearing] = useOnce(async () => {
    const sure = await confirm({ title: 'Clear the questions and answers on the side?', action: 'Clear' });
    if (sure) await clearSide().catch(toastError);
  });
  const list = useRef<ScrollView>(null);
  const box = useRef<TextInput>(null);
  return (
    <WritingSheet
      testID="side-chat"
      open={open}
      onClose={onClose}
      onShown={() => question !== '' && box.current?.focus()}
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
          <Txt variant="small" tone="faint">
            Ask what a reply meant, where something is, or what the agent did, while it keeps working.
          </Txt>
        )}
        {messages.map((message) => (
          <Exchange key={message.id} message={message} />
        ))}
        <ErrorNotice error={error} />
      </ScrollView>
      <QuestionBox ref={box} threadId={threadId} text={question} setText={setQuestion} />
    </WritingSheet>
  );
}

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

interface QuestionBoxProps {
  threadId: string;
  text: string;
  setText: Dispatch<SetStateAction<string>>;
  ref: Ref<TextInput>;
}

function QuestionBox({ threadId, text, setText, ref }: QuestionBoxProps) {
  const { mutateAsync, error } = useAskSide(threadId);
  const shown = useRef<View>(null);
  const [ask, asking] = useOnce(() =>
    mutateAsync(text.trim()).then(
      // What was typed meanwhile stays.
      () => setText((now) => (now === text ? '' : now)),
      // The notice goes with the sheet.
      (failure: unknown) => shown.current ?? toastFailure('Not asked', failure),
    ),
  );
  return (
    <View ref={shown} style={styles.block}>
      <ErrorNotice error={error} />
      <TextBox
        ref={ref}
        testID="side-question"
        placeholder="Your question"
        value={text}
        onChangeText={setText}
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
        onPress={ask}
      />
    </View>
  );
}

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
