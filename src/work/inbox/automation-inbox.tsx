/*
 * Draws the questions of automations with a key for each choice, and their digests with a key to
 * mark them as read. Both lists come in as props, and nothing here takes an item out: it goes when
 * the caller passes a list without it. Each kind of change has its own mutation, wrapped in
 * `useOnce` for a busy flag. The cards only report a press; the parent knows which run it belongs
 * to.
 */
import { StyleSheet, View } from 'react-native';

import { formatDateTime } from '@/core/hub/time-words';
import { useAnswerQuestion, useReadDigest } from '@/data/automations/changes';
import { digestParts } from '@/data/automations/digest-parts';
import type { AutomationQuestion, DigestItem } from '@/data/automations/records';
import { go } from '@/shell/go';
import { ErrorNotice, toastError } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { Surface } from '@/ui/components/pages/surface';
import { Wrap } from '@/ui/components/pages/wrap';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { VerbatimTxt } from '@/ui/components/text/verbatim';
import { verbatimText } from '@/ui/components/text/verbatim-text';
import { useOnce } from '@/ui/hooks/use-once';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';
import { PageSection } from '@/work/page-section';

/** What automations ask the person, and what they have sent them. */
export function AutomationInbox({ questions, digests }: { questions: AutomationQuestion[]; digests: DigestItem[] }) {
  // A failed answer shows as a notice above the questions, while a digest that fails gets a toast.
  const { mutateAsync: sendAnswer, error } = useAnswerQuestion();
  // `answering` is one flag for the whole section, so the choices of all questions are disabled
  // while one answer is being sent.
  const [answer, answering] = useOnce(({ run_id, step }: AutomationQuestion, choice: string) =>
    sendAnswer({ runId: run_id, step, choice }),
  );
  const { mutateAsync: sendRead } = useReadDigest();
  // The `catch` turns a failure into a toast and settles the promise, so a press leaves no
  // unhandled rejection. `marking` is likewise shared by all digests.
  const [markRead, marking] = useOnce((runId: string) => sendRead(runId).catch(toastError));

  // A section without items is left out together with its heading. The key of a question joins run
  // and step, so two questions of the same run stay apart.
  return (
    <>
      {questions.length > 0 && (
        <PageSection label="Questions from automations" count={questions.length} tone="accent">
          <ErrorNotice error={error} />
          {questions.map((question) => (
            <Question
              key={`${question.run_id} ${JSON.stringify(question.step)}`}
              question={question}
              disabled={answering}
              onChoose={(choice) => answer(question, choice)}
            />
          ))}
        </PageSection>
      )}
      {digests.length > 0 && (
        <PageSection label="Digests" count={digests.length}>
          {digests.map((digest) => (
            <Digest key={digest.run_id} digest={digest} disabled={marking} onRead={() => markRead(digest.run_id)} />
          ))}
        </PageSection>
      )}
    </>
  );
}

interface QuestionProps {
  question: AutomationQuestion;
  disabled: boolean;
  /**
   * Takes the choice alone; the parent adds the run and the step.
   */
  onChoose: (choice: string) => void;
}

/**
 * The first choice is the primary key. Choices are keyed by their place, so two with the same text
 * do not clash. `verbatimText` is used for the label only, and `onChoose` gets the choice as it
 * came. The key to the session is not bound to `disabled`, so it can be pressed while an answer is
 * on its way.
 */
function Question({ question, disabled, onChoose }: QuestionProps) {
  const { run_id, automation_name, asked_at, text, choices, thread_id } = question;
  return (
    <Surface testID={`question-${run_id}`} kind="flat" gap={SPACE.sm}>
      <Head name={automation_name} line={formatDateTime(asked_at)} />
      <VerbatimTxt>{text}</VerbatimTxt>
      <Wrap>
        {choices.map((choice, place) => (
          <Key
            key={place}
            label={verbatimText(choice)}
            lines={0}
            kind={place === 0 ? 'primary' : 'secondary'}
            size="sm"
            disabled={disabled}
            onPress={() => onChoose(choice)}
          />
        ))}
        {!!thread_id && <Key label="Open the session" kind="quiet" size="sm" onPress={() => go.session(thread_id)} />}
      </Wrap>
    </Surface>
  );
}

function Digest({ digest, disabled, onRead }: { digest: DigestItem; disabled: boolean; onRead: () => void }) {
  const { run_id, automation_name, owner_name, created_at, output } = digest;
  // The output is split in two: `range` becomes a caption under the name, and `body` is drawn as
  // Markdown.
  const { range, body } = digestParts(output);
  // The words take the room that the key leaves, and the range is cut after two lines.
  return (
    <Surface testID={`digest-${run_id}`} kind="flat" gap={SPACE.sm}>
      <View style={styles.beside}>
        <View style={styles.rest}>
          <Head name={automation_name} line={`${owner_name} · ${formatDateTime(created_at)}`} />
          <Line variant="caption" tone="muted" numberOfLines={2} text={range} />
        </View>
        <Key label="Mark read" kind="quiet" size="sm" disabled={disabled} onPress={onRead} />
      </View>
      <Markdown text={body} />
    </Surface>
  );
}

/**
 * Used by both cards. A long name is cut to one line.
 */
const Head = ({ name, line }: { name: string; line: string }) => (
  <View>
    <Txt variant="strong" numberOfLines={1}>
      {name}
    </Txt>
    <Caption>{line}</Caption>
  </View>
);

const styles = StyleSheet.create({
  // The words of the key end where those of the card do.
  beside: { flexDirection: 'row', alignItems: 'flex-start', marginRight: -SPACE.md },
  rest: { flex: 1 },
});
