import type { ChatToken } from '../chat-tokens';
import { resolvedLabels } from '../chat-tokens';

/** Says what the tokens of a text will do, for those who cannot see their colours. */
export function tokenSummary(text: string, tokens: ChatToken[]): string {
  const list = (words: Iterable<string>) => [...new Set(words)].join(', ');
  const unresolved = tokens.filter(({ resolved }) => !resolved);
  return [
    ['Mentions', list(resolvedLabels(tokens, 'person'))],
    ['Names', list(resolvedLabels(tokens, 'ref'))],
    ['Not linked:', list(unresolved.map(({ start, end }) => text.slice(start, end)))],
  ]
    .filter(([, words]) => words !== '')
    .map((sentence) => `${sentence.join(' ')}.`)
    .join(' ');
}
