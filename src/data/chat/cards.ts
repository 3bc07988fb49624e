// The cards of a message in words: sessions, issues, pull requests and events that it names.
import { isBusy } from '@/core/session/session-state';
import type { ThreadState } from '@/core/session/thread';
import { known } from '@/lib/known';

import type { MessageCard } from './records';

type Kind = MessageCard['kind'];

const KIND_NAMES: Record<Kind, string> = {
  session: 'Session',
  issue: 'Issue',
  pull: 'Pull request',
  event: 'Event',
};

export const cardKindName = ({ kind }: Pick<MessageCard, 'kind'>) => known(KIND_NAMES, kind, 'Something');

/** The session behind it is at work, so its state may change at any moment. */
export const isLive = ({ kind, access, state }: MessageCard) =>
  kind === 'session' && access && isBusy(state as ThreadState);

/** What a card says to somebody who may not open it. */
export function noAccessLine({ kind, owner_name }: MessageCard): string {
  if (kind !== 'session') return `${cardKindName({ kind })} in a project you cannot see.`;
  return owner_name ? `A session of ${owner_name}'s. Ask them to share it here.` : 'A session you cannot open.';
}
