// Where a message goes that a person wrote to a session.
import type { ComposerAction } from './composer-keys';

type MessageRoute =
  /** A question beside the conversation, which the agent's work doesn't see. */
  { to: 'side'; question: string } | { to: 'steer' } | { to: 'queue' } | { to: 'send' };

/** `action` is what the composer's button says. A guest has no side questions. */
export function routeMessage(text: string, action: ComposerAction, guest = false): MessageRoute {
  const question = guest ? null : btwQuestion(text);
  if (question) return { to: 'side', question };
  if (action === 'Steer') return { to: 'steer' };
  if (action === 'Queue') return { to: 'queue' };
  return { to: 'send' };
}

/** What follows "/btw", empty when nothing does; null for any other message. */
export function btwQuestion(text: string): string | null {
  const match = /^\/btw(?:\s+(.*))?$/s.exec(text.trim());
  return match && (match[1] ?? '');
}
