// What a card is called, and where it leads.
import type { Href } from 'expo-router';

import type { Project } from '@/core/hub/projects/records';
import { cardKindName } from '@/data/chat/cards';
import { refLabel } from '@/data/chat/chat-tokens';
import type { MessageCard } from '@/data/chat/records';
import { dotted } from '@/lib/dotted';

export function cardTarget(
  { kind, id, access, own, shared_here, project_key }: MessageCard,
  channelId: string,
  projects: Pick<Project, 'id' | 'key'>[] | undefined,
): Href | undefined {
  if (!access) return undefined;
  switch (kind) {
    case 'session':
      if (own) return { pathname: '/session/[id]', params: { id } };
      return shared_here
        ? { pathname: '/shared/[channelId]/[threadId]', params: { channelId, threadId: id } }
        : undefined;
    case 'issue': {
      const project = projects?.find(({ key }) => key === project_key);
      return project && { pathname: '/issue/[projectId]/[issueId]', params: { projectId: project.id, issueId: id } };
    }
    case 'pull':
      return { pathname: '/pull/[id]', params: { id, kind: 'orvane' } };
    default:
      return undefined;
  }
}

/** "Issue · PAY-12", "Pull request · PAY !7", "Session · PAY · Ada Moor". */
export const cardHeading = (card: MessageCard) => dotted(cardKindName(card), ...(card.access ? identity(card) : []));

function identity(card: MessageCard) {
  const { kind, project_key, number, own, owner_name } = card;
  if (kind === 'session') return [project_key, !own && owner_name];
  if (kind === 'issue') return [project_key && refLabel(card)];
  return kind === 'pull' ? [project_key && `${project_key} !${number ?? ''}`] : [];
}
