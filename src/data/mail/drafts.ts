import type { MailDraft } from './records';

/** The draft is being sent, and the hub takes no more changes. */
export const isLeaving = ({ state }: Pick<MailDraft, 'state'>) => !['draft', 'failed', ''].includes(state);
