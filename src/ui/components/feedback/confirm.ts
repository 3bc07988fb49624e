import { ask } from '@/platform/ask';

export interface Confirmation {
  title: string;
  message?: string;
  /** The label of the key that goes ahead. */
  action: string;
  /** False for a step that destroys nothing. */
  danger?: boolean;
}

/** The one question before a grave step. True when the person goes ahead. */
export const confirm = async ({ action, danger = true, ...question }: Confirmation) =>
  (await ask({ ...question, keys: [{ id: 'yes', label: action, danger }] })) === 'yes';
