// Chat texts cut at their tokens, for those who draw them.
import type { Member } from '@/core/hub/people/records';
import type { ColourTokens } from '@/ui/theme/color-tokens';

import type { ChatToken } from './chat-tokens';
import { chatTokens, sentTokens } from './chat-tokens';
import type { MessageCard } from './records';

export function tokenParts(text: string, tokens: ChatToken[]): (string | ChatToken)[] {
  const parts: (string | ChatToken)[] = [];
  let done = 0;
  for (const token of tokens) {
    if (token.start > done) parts.push(text.slice(done, token.start));
    parts.push(token);
    done = token.end;
  }
  if (done < text.length) parts.push(text.slice(done));
  return parts;
}

/** A stretch of text to draw, and what it stands for. */
export interface TextPart<Token> {
  text: string;
  token?: Token;
}

function partsOf<Token>(text: string, tokens: ChatToken[], draw: (token: ChatToken) => Token): TextPart<Token>[] {
  return tokenParts(text, tokens).map((part) =>
    typeof part === 'string' ? { text: part } : { text: text.slice(part.start, part.end), token: draw(part) },
  );
}

export interface BodyToken {
  kind: ChatToken['kind'];
  refKind?: ChatToken['refKind'];
  id: string;
  /** It mentions the viewer. */
  self: boolean;
}

/** A stretch of a sent message. `refs` are its cards. */
export function bodyParts(
  text: string,
  members: Member[],
  mentionIds: string[],
  refs: MessageCard[],
  viewerId: string,
): TextPart<BodyToken>[] {
  const people = mentionIds.length > 0 ? members.filter(({ id }) => mentionIds.includes(id)) : [];
  return partsOf(text, sentTokens(text, people, refs), ({ kind, refKind, id = '' }) => ({
    kind,
    refKind,
    id,
    self: kind === 'person' && id === viewerId,
  }));
}

export type ComposerToken = Pick<ChatToken, 'kind' | 'resolved' | 'refKind'>;

/** The text in the composer, with the people and cards chosen so far. */
export const composerParts = (text: string, people: Member[], refs: MessageCard[]): TextPart<ComposerToken>[] =>
  partsOf(text, chatTokens(text, people, refs), ({ kind, resolved, refKind }) => ({ kind, resolved, refKind }));

/** The colours of a token's letters and of the ground behind them. */
export function tokenTone(
  colours: ColourTokens,
  kind: ChatToken['kind'],
  refKind?: ChatToken['refKind'],
  self = false,
) {
  if (self || (kind === 'ref' && refKind === 'issue')) {
    return { ink: colours['color-warning'], wash: colours['color-warning-soft'] };
  }
  if (kind === 'ref' && refKind === 'pull') {
    return { ink: colours['color-review-ink'], wash: colours['color-accent-soft'] };
  }
  if (kind === 'ref' && refKind === 'event') {
    return { ink: colours['color-success'], wash: colours['color-success-soft'] };
  }
  return { ink: colours['color-accent-ink'], wash: colours['color-accent-soft'] };
}
