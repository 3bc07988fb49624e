import type { MeRecord } from '@/core/hub/people/records';
import { canManageMembers } from '@/data/access/roles';

import type { ChatMessage } from './records';

type Message = Pick<ChatMessage, 'author_id' | 'deleted'>;
type Viewer = Pick<MeRecord, 'user' | 'role'>;

export const canEditMessage = ({ author_id, deleted }: Message, { user }: Viewer) => !deleted && author_id === user.id;

/** Owners and admins may delete every message, but change only their own. */
export const canDeleteMessage = (message: Message, viewer: Viewer) =>
  canEditMessage(message, viewer) || (!message.deleted && canManageMembers(viewer.role));
