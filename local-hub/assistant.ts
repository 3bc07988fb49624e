// The scripted assistant that drafts issues. It makes one draft of each paragraph of the first message, and adds every
// later message to their descriptions. Words choose what else happens:
//
//   fewer than four words, or "not sure"   it asks a question and proposes nothing
//   three words of an open issue's title   it objects to the double
//   "everything"                           it finds it too big; after "split" it makes a draft of each sentence
//   "only the first"                       it drops the other drafts
//   "urgent"                               it raises the priority
//   "take your time"                       it works until it is stopped
//   "flaky" in a title                     the first try to create that issue fails
import { withoutFileTokens } from '@/work/assist/message-text';
import type { AssistDraft, AssistObjection, AssistProposal, IssueAssistRecord } from '@/data/assists/records';

import type { Company } from './company';

const LONGEST_TITLE = 80;

export const takesItsTime = (text: string) => /take your time/i.test(text);

const longWords = (text: string) => new Set(text.toLowerCase().match(/\p{L}{5,}/gu));

export function answerTo(company: Company, assist: IssueAssistRecord): { text: string; proposal: AssistProposal } {
  const [first = '', ...later] = assist.messages
    .filter(({ role }) => role === 'person')
    .map(({ text }) => withoutFileTokens(text));
  const newest = later.at(-1) ?? first;
  if (/not sure/i.test(newest) || (later.length === 0 && first.split(/\s+/).length < 4)) {
    const question = 'Where do you see it, and what did you expect instead?';
    return {
      text: 'I need one more thing before I can draft this.',
      proposal: { question, objections: [], drafts: [] },
    };
  }

  const asked = (words: RegExp) => [first, ...later].some((text) => words.test(text));
  const split = asked(/split/i);
  const parts = first.split(split ? /(?<=[.!?])\s+/ : /\n{2,}/).slice(0, asked(/only the first/i) ? 1 : undefined);
  const drafts = parts.map((part, at) =>
    draftOf(company, assist.project_id, `draft-${at + 1}`, part, later, asked(/urgent/i)),
  );
  const objections = drafts.flatMap((draft) => doubleOf(company, assist.project_id, draft) ?? []);
  if (/everything/i.test(first) && !split) {
    objections.push({ kind: 'too_big', text: 'These are several pieces of work that can be done and checked apart.' });
  }
  const starts = drafts[0]?.label_ids.map((id) => ({ field: 'label', id, text: 'Scout looks for the cause' }));
  const count = drafts.length === 1 ? '**one issue**' : `**${drafts.length} issues**`;
  return {
    text: `I read the code and the open issues, and drafted ${count}.`,
    proposal: { objections, drafts, starts },
  };
}

function draftOf(
  company: Company,
  project: string,
  key: string,
  words: string,
  notes: string[],
  urgent: boolean,
): AssistDraft {
  const bug = /\b(not|nothing|never|wrong|fails?|broken)\b/i.test(words);
  const repository = company.repositories.find(({ project_ids }) => project_ids.includes(project));
  const path = Object.keys(repository?.files ?? {}).find((file) => file.startsWith('src/'));
  const [sentence = words] = words.split(/[.!?](?:\s|$)|\n/, 1);
  return {
    key,
    type: bug ? 'bug' : 'feature',
    title: sentence.charAt(0).toUpperCase() + sentence.slice(1, LONGEST_TITLE),
    description: [
      `## ${bug ? 'What happens' : 'What is needed'}`,
      words,
      ...notes.filter(Boolean).map((note) => `> ${note}`),
    ].join('\n\n'),
    priority: urgent ? 'urgent' : bug ? 'high' : undefined,
    label_ids: company.labels
      .filter((label) => bug && label.project_id === project && label.name === 'bug')
      .map(({ id }) => id),
    repository_ids: repository ? [repository.id] : [],
    why: bug ? { priority: 'People meet it in their daily work.' } : undefined,
    related_issues: company.issues
      .filter((issue) => issue.project_id === project && sharedWords(issue.title, words) > 0)
      .slice(0, 2)
      .map(({ ref, title }) => ({ ref, title })),
    files: path ? [{ path, line: 12, why: 'the place to start' }] : undefined,
    unresolved: bug ? ['Since when it happens.'] : [],
  };
}

function sharedWords(one: string, other: string) {
  const words = longWords(other);
  return [...longWords(one)].filter((word) => words.has(word)).length;
}

function doubleOf(company: Company, project: string, draft: AssistDraft): AssistObjection | undefined {
  const double = company.issues.find(
    (issue) =>
      issue.project_id === project &&
      !['done', 'cancelled'].includes(issue.state) &&
      sharedWords(issue.title, draft.title) >= 3,
  );
  if (!double) return undefined;
  const { id, ref, title, state } = double;
  return {
    kind: 'duplicate',
    text: `${ref} describes the same thing and is still open.`,
    issue_link: { id, ref, title, state },
    draft_key: draft.key,
  };
}
