// The multiple-choice questions that an agent asks, and what a person answers.
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, listOf, recordOf, textOf } from '@/lib/wire-data';

/** The log has no item for a call of this tool. The question comes as a permission to give. */
export const ASK_TOOL = 'AskUserQuestion';

/** What the agent is told when the person skips the question. */
export const SKIP_MESSAGE = 'The person skipped the question.';

export interface AskedQuestion {
  question: string;
  header: string;
  multiSelect: boolean;
  options: { label: string; description: string }[];
}

/** What is chosen while the person answers. */
export interface AskChoice {
  /** Labels of options, in the order in which they were picked. */
  picked: string[];
  /** The typed free answer. It stays while it is not chosen. */
  other: string;
  withOther: boolean;
}

export const NO_CHOICE: AskChoice = { picked: [], other: '', withOther: false };

export const isAsk = (tool: string) => tool === ASK_TOOL;

export const askedQuestions = (input: WireRecord): AskedQuestion[] =>
  listOf(input.questions)
    .filter(isRecord)
    .map(({ question, header, multiSelect, options }) => ({
      question: textOf(question),
      header: textOf(header),
      multiSelect: multiSelect === true,
      options: listOf(options)
        .map(recordOf)
        .map(({ label, description }) => ({ label: textOf(label), description: textOf(description) }))
        .filter(({ label }) => label),
    }))
    .filter(({ question }) => question.trim());

/** The choice after one tap on an option, or on the free answer when there is no label. */
export function choose(
  { multiSelect }: AskedQuestion,
  choice: AskChoice,
  label: string | undefined,
  on: boolean,
): AskChoice {
  if (label === undefined) {
    return { ...choice, withOther: on, picked: on && !multiSelect ? [] : choice.picked };
  }
  if (on && !multiSelect) return { ...choice, picked: [label], withOther: false };
  const others = choice.picked.filter((other) => other !== label);
  return { ...choice, picked: on ? [...others, label] : others };
}

/** Empty while nothing is chosen. */
export function answerOf({ options }: AskedQuestion, { picked, other, withOther }: AskChoice): string {
  const labels = options.map(({ label }) => label).filter((label) => picked.includes(label));
  return [...labels, withOther ? other.trim() : ''].filter(Boolean).join(', ');
}

/** By question text; undefined until every question has an answer. */
export function answersOf(questions: AskedQuestion[], choices: AskChoice[]): Record<string, string> | undefined {
  const answers = questions.map((question, at) => answerOf(question, choices[at] ?? NO_CHOICE));
  if (questions.length === 0 || answers.includes('')) return undefined;
  return Object.fromEntries(questions.map(({ question }, at) => [question, answers[at] ?? '']));
}
