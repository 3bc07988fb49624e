/*
 * Checks how the forms follow a row of proposals, and what is then filed or offered. Most of it
 * drives the forms hook through `conversation`, where each call of `propose` plays a newer record
 * from the assistant. The rest calls the plain functions for the request body, the objection keys
 * and the comment. The expected lists are written in a short notation with one sign before each
 * title.
 */
import { act, renderHook } from '@testing-library/react-native';

import { createBody, createLabel, formOf } from './forms';
import { commentForm, objectionActions } from './objections';
import type { AssistDraft } from '@/data/assists/records';
import type { AssistForms } from './use-assist-forms';
import { useAssistForms } from './use-assist-forms';

/**
 * The key is the first letter of the title. "A", "A2" and "A3" are therefore the same draft in
 * successive proposals, while "B2" is another one.
 */
const draft = (title: string): AssistDraft => ({
  key: title.charAt(0),
  title,
  description: `about ${title}`,
  label_ids: [],
  repository_ids: [],
  related_issues: [],
  unresolved: [],
});

/**
 * The joined titles serve as the id under which the forms are kept. Two tests must not start with
 * the same titles, or the second would find the forms of the first.
 */
function conversation(...first: string[]) {
  let proposals = 0;
  // The count goes up with every proposal, which marks each record as newer than the one before.
  const proposalOf = (titles: string[]) => ({
    proposals: ++proposals,
    proposal: { objections: [], drafts: titles.map(draft) },
  });
  const shownIn = ({ forms }: AssistForms) =>
    forms.map(({ title, picked, stale }) => `${stale ? '~' : picked ? '+' : '-'}${title}`);
  const { result, rerender } = renderHook(
    (assist: ReturnType<typeof proposalOf>) => useAssistForms(first.join(), assist),
    {
      initialProps: proposalOf(first),
    },
  );
  return {
    result,
    propose: (...titles: string[]) => rerender(proposalOf(titles)),
    /** "+" is picked, "-" left out, "~" stale. */
    shown: () => shownIn(result.current),
    /** What a second opening of the conversation shows. */
    shownAgain: () => {
      // No record is given, so these forms can only come from what was kept.
      const again = renderHook(() => useAssistForms(first.join(), undefined));
      return shownIn(again.result.current);
    },
  };
}

test('further drafts are picked until the person has shaped the list', () => {
  const { result, propose, shown } = conversation('A');
  propose('A2', 'B2');
  expect([shown(), createLabel(result.current.forms)]).toEqual([['+A2', '+B2'], 'Create all 2']);
  // Leaving one out counts as shaping the list. From then on a new draft such as "C3" arrives left
  // out, where "B2" before was picked at once.
  act(() => result.current.pick(0, false));
  propose('A3', 'B3', 'C3');
  expect([shown(), createLabel(result.current.forms)]).toEqual([['-A3', '+B3', '-C3'], 'Create 1 of 3']);
});

test('what was written by hand outlasts every proposal and the screen, also when its form moves up', () => {
  const { result, propose, shown, shownAgain } = conversation('A', 'B', 'C');
  act(() => result.current.edit(2, 'title', 'Mine'));
  // The proposal shrinks from three drafts to one. The untouched "B" disappears, while the edited
  // third form moves up to the second place and turns stale.
  propose('A2');
  propose('A3');
  // Picking a stale form has no effect: it stays "~", and the label speaks of a single issue.
  act(() => result.current.pick(1, true));
  expect([shown(), createLabel(result.current.forms)]).toEqual([['+A3', '~Mine'], 'Create issue']);
  expect(shownAgain()).toEqual(['+A3', '~Mine']);

  // With a draft at its place again, the form is no longer stale but stays left out. The title
  // written by hand wins, and the untouched description follows the proposal to "about B5".
  propose('A4', 'B4', 'C4');
  propose('A5', 'B5', 'C5');
  expect(shown()).toEqual(['+A5', '-Mine', '-C5']);
  expect(result.current.forms[1]?.description).toBe('about B5');
});

test('after a partial failure only the failed draft is filed again, also once the screen was closed', () => {
  const { result, propose, shownAgain } = conversation('A', 'B');
  // One call reports both results. The filed draft is unpicked, and the failed one stays picked
  // with its error, so the next request holds only "B".
  act(() =>
    result.current.filed([
      { key: 'A', issue: { id: '1', ref: 'PAY-7' } },
      { key: 'B', error: 'No.' },
    ]),
  );
  expect(createBody(result.current.forms, false).drafts.map(({ key }) => key)).toEqual(['B']);
  expect(result.current.errors).toEqual({ B: 'No.' });
  // An error belongs to the proposal it was raised for, and a newer one clears it.
  propose('A2', 'B2');
  expect(result.current.errors).toEqual({});
  expect(shownAgain()).toEqual(['-A2', '+B2']);
  // Starting afresh throws away edits but not the knowledge of what was filed, otherwise "A2"
  // would be created a second time.
  act(() => result.current.startAfresh());
  expect(shownAgain()).toEqual(['-A2', '+B2']);
  // Once the last draft is filed nothing is kept, so opening again without a record shows no
  // forms.
  act(() => result.current.filed([{ key: 'B', issue: { id: '2', ref: 'PAY-8' } }]));
  expect(shownAgain()).toEqual([]);
});

test('a draft is filed without letters that nobody sees, without what is empty, and not at all without a title', () => {
  // The escape is an invisible tag character. It has to be gone from the title in the body, as the
  // last form shows, which takes this title over unchanged.
  const form = formOf(draft('A\u{e0062}'));
  const forms = [
    { ...form, title: ' A ', description: ' ' },
    { ...form, title: ' ' },
    { ...form, description: ' x', priority: 'low' as const, assigneeId: 'u', labelIds: ['l'] },
  ];
  // The strict comparison also fails on keys that are present but undefined, so empty fields must
  // really be absent. The title is trimmed, but a description with content keeps its leading
  // space. The form with the blank title is missing entirely.
  expect(createBody(forms, true).drafts).toStrictEqual([
    { key: 'A', title: 'A' },
    { key: 'A', title: 'A', description: ' x', priority: 'low', assignee_id: 'u', label_ids: ['l'] },
  ]);
});

const link = { id: '1', ref: 'PAY-1', title: '', state: 'todo' };

// The number of forms decides as much as the kind. A duplicate without any form offers only to
// open the issue or discard, because there is nothing to create or to turn into a comment.
test.each([
  [{ kind: 'too_big' }, 0, 'split discard'],
  [{ kind: 'too_big' }, 1, 'create-anyway split discard'],
  [{ kind: 'too_big' }, 2, 'create-anyway discard'],
  [{ kind: 'duplicate', issue_link: link }, 0, 'open-issue discard'],
  [{ kind: 'duplicate', issue_link: link }, 1, 'create-anyway open-issue comment-instead discard'],
])('the objection %j with %i forms offers: %s', (objection, forms, kinds) => {
  expect(objectionActions({ text: '', ...objection }, forms).map(({ kind }) => kind)).toEqual(kinds.split(' '));
});

test('the comment is made of the draft that the objection names, else of a picked one', () => {
  // The first form is left out and still chosen when the objection names its key. Without a key
  // the search passes over it to the picked second one, so the two results equal the list itself.
  const forms = [{ ...formOf(draft('A')), picked: false }, formOf(draft('B'))];
  expect([commentForm(forms, { draftKey: 'A' }), commentForm(forms, {})]).toEqual(forms);
});
