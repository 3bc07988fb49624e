// The person's editable copies of the assistant's drafts. A newer proposal changes all of a form but the fields that the
// person has changed. Forms and drafts are matched by their positions, never by their keys.
import type { AssistCreateBody, AssistDraft, AssistStartNote } from '@/data/assists/records';
import type { IssuePriority } from '@/data/issues/records';
import { withoutUnseen } from '@/ui/components/text/verbatim-text';

export interface AssistForm {
  key: string;
  title: string;
  description: string;
  priority: IssuePriority;
  labelIds: string[];
  /** Both texts are empty when nothing is chosen. */
  milestoneId: string;
  assigneeId: string;
  repositoryIds: string[];
  /** Whether the issue will be created. */
  picked: boolean;
  /** A newer proposal has dropped the form's draft. Such a form is never created. */
  stale?: boolean;
}

export const DRAFT_FIELDS = [
  'title',
  'description',
  'priority',
  'labelIds',
  'milestoneId',
  'assigneeId',
  'repositoryIds',
] as const;

export type DraftField = (typeof DRAFT_FIELDS)[number];

/** For each form, the fields that were changed by hand. */
export type EditedFields = readonly (readonly DraftField[])[];

type Forms = readonly AssistForm[];

/** An agent may take up the issue, so that it holds only what the person has seen. */
export const formOf = (draft: AssistDraft): AssistForm => ({
  key: draft.key,
  title: withoutUnseen(draft.title),
  description: withoutUnseen(draft.description),
  priority: draft.priority ?? 'none',
  labelIds: [...draft.label_ids],
  milestoneId: draft.milestone_id ?? '',
  assigneeId: draft.assignee_id ?? '',
  repositoryIds: [...draft.repository_ids],
  picked: true,
});

export function mergeForms(previous: Forms, edited: EditedFields, drafts: readonly AssistDraft[]): AssistForm[] {
  // When the person has changed the list, new drafts are added to it only if they pick them.
  const shaped = edited.some((fields) => fields.length > 0) || previous.some(({ picked, stale }) => !picked && !stale);
  const merged = drafts.map((draft, at) => {
    const old = previous[at];
    if (!old) return { ...formOf(draft), picked: previous.length === 0 || !shaped };
    const own = (edited[at] ?? []).map((field) => [field, old[field]]);
    return { ...formOf(draft), ...Object.fromEntries(own), picked: old.stale ? own.length === 0 : old.picked };
  });
  const dropped = previous.filter((_, at) => at >= drafts.length && edited[at]?.length);
  return [...merged, ...dropped.map((form) => ({ ...form, picked: false, stale: true }))];
}

/** The marks stay with their forms, which move up when forms before them have been dropped for good. */
export const mergeEdited = (edited: EditedFields, drafts: readonly AssistDraft[]): EditedFields => [
  ...drafts.map((_, at) => edited[at] ?? []),
  ...edited.slice(drafts.length).filter((fields) => fields.length > 0),
];

export const createBody = (forms: Forms, attachFiles: boolean): AssistCreateBody => ({
  attach_files: attachFiles,
  drafts: forms
    .filter(({ picked, stale, title }) => picked && !stale && title.trim() !== '')
    .map(({ key, title, description, priority, assigneeId, milestoneId, labelIds, repositoryIds }) => ({
      key,
      title: title.trim(),
      ...(description.trim() && { description }),
      ...(priority !== 'none' && { priority }),
      ...(assigneeId && { assignee_id: assigneeId }),
      ...(milestoneId && { milestone_id: milestoneId }),
      ...(labelIds.length > 0 && { label_ids: labelIds }),
      ...(repositoryIds.length > 0 && { repository_ids: repositoryIds }),
    })),
});

export function createLabel(forms: Forms): string {
  const all = forms.filter(({ stale }) => !stale);
  const picked = all.filter((form) => form.picked);
  if (all.length <= 1) return 'Create issue';
  return picked.length === all.length ? `Create all ${all.length}` : `Create ${picked.length} of ${all.length}`;
}

/** What would start by itself if the form were filed as it is. */
export const startsOf = ({ labelIds, assigneeId }: AssistForm, notes?: readonly AssistStartNote[] | null) =>
  (notes ?? [])
    .filter(({ field, id }) => (field === 'label' ? labelIds.includes(id) : assigneeId === id))
    .map(({ text }) => text);
