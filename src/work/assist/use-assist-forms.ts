import { useEffect, useState } from 'react';

import { keepWords, ownDrawer, wordsAt } from '@/common/drafts/draft-store';

import type { AssistForm, DraftField, EditedFields } from './forms';
import { draftChanges, mergeEdited, mergeForms } from './forms';
import type { AssistCreateResult, IssueAssistRecord } from './records';

interface FormsState {
  forms: readonly AssistForm[];
  edited: EditedFields;
  changes: ReturnType<typeof draftChanges>;
  /** The number of the proposal that was merged last. */
  merged: number;
  /** Why a draft was not created, by its key. */
  errors: ReadonlyMap<string, string>;
  /** What was to be created by a request without an answer, and how many issues the conversation had made before. */
  unanswered?: { keys: readonly string[]; created: number };
}

const NO_FORMS: FormsState = { forms: [], edited: [], changes: [], merged: 0, errors: new Map() };

export type AssistForms = ReturnType<typeof useAssistForms>;

const TEXTS: DraftField[] = ['title', 'description'];

/** The forms of a conversation. What was written in them is kept until they are filed. */
export function useAssistForms(
  assistId: string,
  assist: Pick<IssueAssistRecord, 'proposal' | 'proposals' | 'created'> | undefined,
) {
  const key = `assist-forms:${assistId}`;
  const [drawer] = useState(ownDrawer);
  const [found, setFound] = useState(() => wordsAt<Partial<FormsState>>(key));
  const [state, setState] = useState<FormsState>({ ...NO_FORMS, ...found });
  useEffect(() => {
    const { forms, edited, merged, unanswered } = state;
    const unfiled = forms.some(({ picked }, at) => picked && edited[at]?.some((field) => TEXTS.includes(field)));
    keepWords(key, unfiled ? { forms, edited, merged, unanswered } : undefined, drawer);
  }, [key, drawer, state]);

  const count = assist?.proposals ?? 0;
  const created = assist?.created.length ?? 0;
  if (assist?.proposal && count !== state.merged) {
    const { drafts } = assist.proposal;
    const forms = mergeForms(state.forms, state.edited, drafts);
    const changes = draftChanges(state.forms, forms);
    setState({ ...state, forms, edited: mergeEdited(state.edited, drafts), changes, merged: count, errors: new Map() });
  } else if (state.unanswered && created > state.unanswered.created) {
    // The hub has created some of the issues, and does not say which. The person picks again what is missing.
    setState({ ...state, forms: leftOut(state.forms, state.unanswered.keys), unanswered: undefined });
  }

  const edit = <Field extends DraftField>(index: number, field: Field, value: AssistForm[Field]) =>
    setState((now) => ({
      ...now,
      forms: changeAt(now.forms, index, (form) => ({ ...form, [field]: value })),
      edited: changeAt(now.edited, index, (fields) => [...new Set([...fields, field])]),
      changes: changeAt(now.changes, index, (change) => ({
        ...change,
        fields: change.fields.filter((one) => one !== field),
      })),
    }));

  const pick = (index: number, picked: boolean) =>
    setState((now) => ({
      ...now,
      forms: changeAt(now.forms, index, (form) => ({ ...form, picked: picked && !form.stale })),
    }));

  /** Shows why drafts were not created. What was created is left out, so that the next press does not file it again. */
  const filed = (results: readonly AssistCreateResult[]) =>
    setState((now) => ({
      ...now,
      forms: leftOut(
        now.forms,
        results.flatMap(({ key, issue }) => (issue ? [key] : [])),
      ),
      unanswered: undefined,
      errors: new Map(results.flatMap(({ key, error }) => (error ? [[key, error]] : []))),
    }));

  /** A create has failed. Perhaps only its answer was lost, which the conversation's record will tell. */
  const unanswered = (keys: readonly string[]) => setState((now) => ({ ...now, unanswered: { keys, created } }));

  /** Goes back to what the assistant has proposed. */
  function startAfresh() {
    setFound(undefined);
    setState(NO_FORMS);
  }

  const { forms, errors, changes } = state;
  return { forms, errors, changes, edit, pick, filed, unanswered, found: !!found, startAfresh };
}

const leftOut = (forms: readonly AssistForm[], keys: readonly string[]) =>
  forms.map((form) => (keys.includes(form.key) ? { ...form, picked: false } : form));

const changeAt = <Item>(list: readonly Item[], index: number, change: (item: Item) => Item) =>
  list.map((item, at) => (at === index ? change(item) : item));
