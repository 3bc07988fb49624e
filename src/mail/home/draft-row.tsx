import { dateOf } from '@/data/calendar/days';
import { isLeaving } from '@/data/mail/drafts';
import type { MailDraft } from '@/data/mail/records';
import { formatAddresses } from '@/mail/words/addresses';
import { mailListDate, subjectLine } from '@/mail/words/mail-words';
import { ListRow } from '@/ui/components/lists/list-row';
import { Caption } from '@/ui/components/text/txt';

import { openDraft } from './use-start-draft';

export const DraftRow = ({ draft, today }: { draft: MailDraft; today: string }) => (
  <ListRow
    testID={`mail-draft-${draft.id}`}
    title={subjectLine(draft.subject)}
    subtitle={stateLine(draft)}
    tone={draft.state === 'failed' ? 'danger' : 'text'}
    trailing={<Caption>{mailListDate(draft.updated_at, dateOf(today))}</Caption>}
    chevron
    onPress={() => openDraft(draft.id)}
  />
);

function stateLine(draft: MailDraft): string {
  const { state, to, error = '' } = draft;
  if (isLeaving(draft)) return 'Sending…';
  return state === 'failed' ? `Not sent: ${error}` : `To ${formatAddresses(to) || 'no one yet'}`;
}
