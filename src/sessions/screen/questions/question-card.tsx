import { StyleSheet, View } from 'react-native';

import { keepWords, ownDrawer, whileSending, wordsAt } from '@/common/drafts/draft-store';
import type { ThreadAnswerBody } from '@/core/hub/threads/records';
import { askedQuestions, isAsk, SKIP_MESSAGE } from '@/core/session/asks/agent-questions';
import type { PermissionItem } from '@/core/session/log/log-item';
import type { Thread } from '@/core/session/thread';
import { useTapsHeldFor } from '@/ui/components/keys/tap-shield';
import { useOnce } from '@/ui/hooks/use-once';

import { AskCard } from './ask-card';
import { PermissionCard } from './permission-card';
import { answerKey } from './use-settled-answers';

interface QuestionCardProps {
  thread: Thread;
  question: PermissionItem;
  answer: (body: ThreadAnswerBody) => Promise<unknown>;
  onStop: (() => void) | undefined;
}

/** What the agent asks, in the place of the composer. */
export function QuestionCard({ thread, question, answer, onStop }: QuestionCardProps) {
  const { requestId, tool, input, always, helper } = question;
  const askKey = answerKey(thread.id, question.key);
  const [send, busy] = useOnce((body: Omit<ThreadAnswerBody, 'request_id'>) => {
    const sent = wordsAt(askKey);
    return whileSending(askKey, ownDrawer(), async () => {
      await answer({ request_id: requestId, ...body });
      // What was typed meanwhile, or not sent at all, goes into the session's box: see `useSettledAnswers`.
      if (body.answers && wordsAt(askKey) === sent) keepWords(askKey, undefined);
    });
  });
  const shared = { helper, busy, onStop };

  useTapsHeldFor(requestId);

  return (
    <View testID="question" style={styles.card}>
      {isAsk(tool) ? (
        <AskCard
          {...shared}
          askKey={askKey}
          questions={askedQuestions(input)}
          onAnswer={(answers) => send({ allow: true, answers })}
          onSkip={() => send({ allow: false, message: SKIP_MESSAGE })}
        />
      ) : (
        <PermissionCard
          {...shared}
          tool={tool}
          input={input}
          workDir={thread.work_dir}
          always={always}
          gone={thread.state === 'idle' || thread.state === 'failed'}
          onAnswer={(allow, forGood) => send({ allow, always: forGood })}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // When there is little room, the card shrinks after the notes and before the composer.
  card: { flexShrink: 1e3, maxHeight: '100%' },
});
