import { useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';
import { StyleSheet, View } from 'react-native';

import { keepWords, useDrawer } from '@/common/drafts/draft-store';
import type { AskChoice, AskedQuestion } from '@/core/session/asks/agent-questions';
import { answerOf, answersOf, choose, NO_CHOICE } from '@/core/session/asks/agent-questions';
import { GROWS_WITH_TEXT } from '@/platform/typing';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { VerbatimTxt } from '@/ui/components/text/verbatim';
import { SPACE } from '@/ui/theme/tokens';

import type { CardProps } from './card-parts';
import { CardBody, CardHead, CardKeys, StopKey } from './card-parts';
import { OptionPick } from './option-pick';
import type { BegunAnswer } from './use-settled-answers';

interface AskCardProps extends CardProps {
  /** Where an unfinished answer is kept. */
  askKey: string;
  questions: AskedQuestion[];
  /** Called with the answers, by the text of their question. */
  onAnswer: (answers: Record<string, string>) => void;
  onSkip: () => void;
}

/** The agent's multiple-choice questions. */
export function AskCard({ askKey, questions, helper, busy, onAnswer, onSkip, onStop }: AskCardProps) {
  const begun = useDrawer(({ words }) => words.get(askKey) as BegunAnswer | undefined);
  const choices = begun?.choices ?? questions.map(() => NO_CHOICE);
  const answers = answersOf(questions, choices);
  const isOpen = (question: AskedQuestion, at: number) => answerOf(question, choices[at] ?? NO_CHOICE) === '';
  const answered = questions.filter((question, at) => !isOpen(question, at)).length;
  const body = useRef<ScrollView>(null);
  const tops = useRef<number[]>([]);

  function change(at: number, choice: AskChoice) {
    keepWords(askKey, { choices: choices.with(at, choice) });
    // The next question does not come yet if the person may pick more here, or has still to type.
    if (questions[at]?.multiSelect || choice.withOther) return;
    const open = questions.findIndex((question, other) => other !== at && isOpen(question, other));
    if (open < 0) return;
    // Its options come to where the finger is.
    holdTaps();
    body.current?.scrollTo({ y: tops.current[open] });
  }

  return (
    <Surface testID="ask-card" kind="accent" style={styles.card}>
      <CardHead
        icon="chat"
        tone="accent"
        text={helper ? `A helper asks · ${helper}` : 'The agent asks'}
        aside={questions.length > 1 ? `${answered} of ${questions.length} answered` : undefined}
      />
      <CardBody ref={body} testID="ask-body">
        {questions.map((question, at) => (
          <Question
            key={at}
            place={at}
            question={question}
            choice={choices[at] ?? NO_CHOICE}
            onChange={(choice) => change(at, choice)}
            onLayout={({ nativeEvent }) => (tops.current[at] = nativeEvent.layout.y)}
          />
        ))}
      </CardBody>
      <CardKeys
        main={
          <Key
            testID="ask-send"
            label="Answer"
            icon="send"
            kind="primary"
            haptic="success"
            busy={busy}
            disabled={!answers}
            onPress={() => answers && onAnswer(answers)}
          />
        }
      >
        <Key testID="ask-skip" label="Skip" disabled={busy} onPress={onSkip} />
        <StopKey testID="ask-stop" kind="danger" disabled={busy} onStop={onStop} />
      </CardKeys>
    </Surface>
  );
}

interface QuestionProps {
  place: number;
  question: AskedQuestion;
  choice: AskChoice;
  onChange: (choice: AskChoice) => void;
  onLayout: (event: LayoutChangeEvent) => void;
}

function Question({ place, question, choice, onChange, onLayout }: QuestionProps) {
  const { header, options, multiSelect } = question;
  return (
    <View
      role={multiSelect ? 'group' : 'radiogroup'}
      accessibilityLabel={question.question}
      onLayout={onLayout}
      style={[styles.question, place > 0 && styles.further]}
    >
      <View>
        <Line variant="caption" tone="faint" text={header} />
        <VerbatimTxt variant="title">{question.question}</VerbatimTxt>
      </View>
      {options.map(({ label, description }, at) => {
        const picked = choice.picked.includes(label);
        return (
          <OptionPick
            key={at}
            testID={`ask-option-${place}-${at}`}
            label={label}
            description={description}
            picked={picked}
            several={multiSelect}
            onPress={() => onChange(choose(question, choice, label, !picked))}
          />
        );
      })}
      <OptionPick
        testID={`ask-other-${place}`}
        label="Something else"
        picked={choice.withOther}
        several={multiSelect}
        onPress={() => onChange(choose(question, choice, undefined, !choice.withOther))}
      />
      {choice.withOther && (
        <TextBox
          testID={`ask-other-text-${place}`}
          placeholder="Your answer"
          value={choice.other}
          onChangeText={(other) => onChange({ ...choice, other })}
          multiline
          autoFocus
          style={[styles.other, GROWS_WITH_TEXT]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexShrink: 1, gap: SPACE.sm, padding: SPACE.md },
  question: { gap: 6 },
  further: { marginTop: SPACE.sm },
  other: { minHeight: 66 },
});
