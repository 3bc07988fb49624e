import { personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { isShownImage } from '@/data/attachments/file-kinds';
import { known } from '@/lib/known';
import { plainText } from '@/ui/richtext/plain-text';

import type { ChatMessage, MessageCard } from './records';

const CARDS: Record<MessageCard['kind'], string> = {
  session: 'Shared a session',
  issue: 'Named an issue',
  pull: 'Named a pull request',
  event: 'Named an event',
};

/** The latest message of a conversation in one line. In a `personal` chat nobody needs to be told who wrote it. */
export function previewText(
  message: ChatMessage,
  members: Member[] | undefined,
  viewerId: string,
  personal: boolean,
): string {
  if (message.deleted) return 'Message deleted';
  const text = messageText(message);
  const { author_id, author_agent: agent } = message;
  if (!agent && author_id === viewerId) return `You: ${text}`;
  const person = personName(members, author_id);
  // An agent may write in the name of a person.
  const author = agent && agent.name !== person ? agent.name : personal ? undefined : person;
  return author ? `${author}: ${text}` : text;
}

/** The results are kept: parsing markdown takes a while, and each new message draws the whole list again. */
const contents = new WeakMap<ChatMessage, string>();

/** What it says, on one line and without markdown. */
export function messageText(message: ChatMessage): string {
  let content = contents.get(message);
  if (content === undefined) {
    content = plainText(message.body).replace(/\s+/g, ' ').trim() || enclosed(message);
    contents.set(message, content);
  }
  return content;
}

function enclosed({ files = [], cards = [] }: ChatMessage): string {
  const pictures = files.every(({ content_type }) => isShownImage(content_type));
  if (files.length === 1) return pictures ? 'Sent a picture' : 'Sent a file';
  if (files.length > 1) return `Sent ${files.length} ${pictures ? 'pictures' : 'files'}`;
  const [card] = cards;
  if (!card) return '';
  const kind = known(CARDS, card.kind, 'Shared');
  return card.access && card.title ? `${kind}: ${card.title}` : kind;
}
