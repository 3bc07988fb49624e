import { useEffect, useState } from 'react';

import type { Drawer } from '@/common/drafts/draft-store';
import { keepWords, ownDrawer, wordsAt } from '@/common/drafts/draft-store';
import { withUndo } from '@/common/drafts/kept-form';

import { ASSIST_DRAFTS } from './assist-drafts';
import type { AssistForm, DraftField, EditedFields } from './forms';
import { mergeEdited, mergeForms } from './forms';
import type { AssistCreateResult, IssueAssistRecord } from '@/data/assists/records';

interface FormsState {
  forms: readonly AssistForm[];
  edited: EditedFields;
  /** The number of the proposal that was merged last. */
  merged: number;
  /** Not all drafts could be created. Those that were must stay left out. */
  unfinished: boolean;
  /** Why a draft was not created, by its key. */
  errors: Readonly<Record<string, string>>;
}

const NO_FORMS: FormsState = { forms: [], edited: [], merged: 0, unfinished: false, errors: {} };

export type AssistForms = ReturnType<typeof useAssistForms>;

const TEXTS: DraftField[] = ['title', 'description'];

const hasWords = ({ edited }: FormsState) => edited.some((fields) => fields.some((field) => TEXTS.includes(field)));

const keep = (key: string, state: FormsState, drawer: Drawer) =>
  keepWords(key, state.unfinished || hasWords(state) ? state : undefined, drawer);

/** The forms of a conversation. What was written in them is kept until they are filed. */
export function useAssistForms(
  assistId: string,
  assist: Pick<IssueAssistRecord, 'proposal' | 'proposals'> | undefined,
) {
  const key = ASSIST_DRAFTS.forms(assistId);
  const [drawer] = useState(ownDrawer);
  const [state, setState] = useState<FormsState>(() => ({ ...NO_FORMS, ...wordsAt<FormsState>(key) }));
  const [found, setFound] = useState(() => hasWords(state));
  useEffect(() => keep(key, state, drawer), [key, drawer, state]);
  /** Whether the conversation's files are added to the issues. */
  const [attach, setAttach] = useState(true);

  const count = assist?.proposals ?? 0;
  if (assist?.proposal && count !== state.merged) {
    const { drafts } = assist.proposal;
    setState({
      ...state,
      forms: mergeForms(state.forms, state.edited, drafts),
      edited: mergeEdited(state.edited, drafts),
      merged: count,
      errors: {},
    });
  }

  const edit = <Field extends DraftField>(index: number, field: Field, value: AssistForm[Field]) =>
    setState((now) => ({
      ...now,
      forms: changeAt(now.forms, index, (form) => ({ ...form, [field]: value })),
      edited: changeAt(now.edited, index, (fields) => [...new Set([...fields, field])]),
    }));

  const pick = (index: number, picked: boolean) =>
    setState((now) => ({
      ...now,
      forms: changeAt(now.forms, index, (form) => ({ ...form, picked: picked && !form.stale })),
    }));

  /** Shows why drafts were not created. What was created is left out, so that the next press does not file it again. */
  function filed(results: readonly AssistCreateResult[]) {
    const made = results.flatMap(({ key, issue }) => (issue ? [key] : []));
    const errors = Object.fromEntries(results.flatMap(({ key, error }) => (error ? [[key, error]] : [])));
    const unfinished = results.some(({ error }) => error);
    const after = (now: FormsState) => ({
      ...now,
      forms: now.forms.map((form) => (made.includes(form.key) ? { ...form, picked: false } : form)),
      edited: unfinished ? now.edited : [],
      unfinished,
      errors,
    });
    setState(after);
    // The screen may have closed meanwhile.
    keep(key, after({ ...state, ...wordsAt<FormsState>(key, drawer) }), drawer);
  }

  /** Goes back to what the assistant has proposed. */
  function startAfresh() {
    setFound(false);
    const { forms, unfinished } = state;
    withUndo(
      key,
      () => setState({ ...NO_FORMS, forms, unfinished }),
      () => setState(state),
    );
  }

  const { forms, errors } = state;
  return { forms, errors, edit, pick, filed, found, startAfresh, attach, setAttach };
}

const changeAt = <Item>(list: readonly Item[], index: number, change: (item: Item) => Item) =>
  list.map((item, at) => (at === index ? change(item) : item));
