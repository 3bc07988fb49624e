import type { MailDraft } from './records';

/** Whether the draft is being sent. The hub takes no more changes of it then. */
export const isLeaving = ({ state }: Pick<MailDraft, 'state'>) => !['draft', 'failed', ''].includes(state);
