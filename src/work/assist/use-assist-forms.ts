import { useEffect, useState } from 'react';

import { keepWords, ownDrawer, wordsAt } from '@/common/drafts/draft-store';

import type { AssistForm, DraftField, EditedFields } from './forms';
import { mergeEdited, mergeForms } from './forms';
import type { AssistCreateResult, IssueAssistRecord } from './records';

interface FormsState {
  forms: readonly AssistForm[];
  edited: EditedFields;
  /** The number of the proposal that was merged last. */
  merged: number;
  /** Why a draft was not created, by its key. */
  errors: ReadonlyMap<string, string>;
}

const NO_FORMS: FormsState = { forms: [], edited: [], merged: 0, errors: new Map() };

export type AssistForms = ReturnType<typeof useAssistForms>;

const TEXTS: DraftField[] = ['title', 'description'];

/** The forms of a conversation. What was written in them is kept until they are filed. */
export function useAssistForms(
  assistId: string,
  assist: Pick<IssueAssistRecord, 'proposal' | 'proposals'> | undefined,
) {
  const key = `assist-forms:${assistId}`;
  const [drawer] = useState(ownDrawer);
  const [found, setFound] = useState(() => wordsAt<Partial<FormsState>>(key));
  const [state, setState] = useState<FormsState>({ ...NO_FORMS, ...found });
  useEffect(() => {
    const { forms, edited, merged } = state;
    const unfiled = forms.some(({ picked }, at) => picked && edited[at]?.some((field) => TEXTS.includes(field)));
    keepWords(key, unfiled ? { forms, edited, merged } : undefined, drawer);
  }, [key, drawer, state]);

  const count = assist?.proposals ?? 0;
  if (assist?.proposal && count !== state.merged) {
    const { drafts } = assist.proposal;
    setState({
      forms: mergeForms(state.forms, state.edited, drafts),
      edited: mergeEdited(state.edited, drafts),
      merged: count,
      errors: new Map(),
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
    setState((now) => ({
      ...now,
      forms: now.forms.map((form) => (made.includes(form.key) ? { ...form, picked: false } : form)),
      errors: new Map(results.flatMap(({ key, error }) => (error ? [[key, error]] : []))),
    }));
  }

  /** Goes back to what the assistant has proposed. */
  function startAfresh() {
    setFound(undefined);
    setState(NO_FORMS);
  }

  const { forms, errors } = state;
  return { forms, errors, edit, pick, filed, found: !!found, startAfresh };
}

const changeAt = <Item>(list: readonly Item[], index: number, change: (item: Item) => Item) =>
  list.map((item, at) => (at === index ? change(item) : item));
