// Whoever is asked to allow something must see all of it. This file makes the hidden letters of a text visible.
import { counted } from '@/lib/counted';

export interface TextPart {
  text: string;
  /** The name of the invisible character that `text` stands for. */
  mark?: string;
}

/**
 * Control characters, marks that turn the direction of writing, and letters without a shape. The pattern stands in
 * brackets so that a split keeps what it found.
 */
const UNSEEN =
  /([\0-\t\v-\x1f\x7f-\x9f\xad\u034f\u061c\u115f\u1160\u180e\u200b-\u200f\u2028-\u202e\u2060-\u206f\u2800\u3164\ufeff\uffa0\u{e0000}-\u{e0fff}])/u;

/** Splits a text so that its invisible characters can be shown. */
export function markUnseen(text: string): TextPart[] {
  return text.split(UNSEEN).flatMap((part) => {
    if (part === '') return [];
    if (!UNSEEN.test(part)) return [{ text: part }];
    if (part === '\r') return [{ text: '␍', mark: 'carriage return' }];
    if (part === '\t') return [{ text: '→', mark: 'tab' }, { text: part }];
    const mark = `U+${part.codePointAt(0)!.toString(16).toUpperCase().padStart(4, '0')}`;
    return [{ text: `⟨${mark}⟩`, mark }];
  });
}

/** Three or more empty lines, or so many blanks that they would push the words after them out of sight. */
const GAP = /(\n(?:[^\S\n]*\n){3,}|[^\S\n]{80,})/;

function markGap(gap: string): TextPart[] {
  if (!gap.startsWith('\n')) return [{ text: `⟨${gap.length} blanks⟩`, mark: 'gap' }];
  const lines = gap.split('\n').length - 2;
  return [{ text: '\n' }, { text: `⟨${counted(lines, 'empty line')}⟩`, mark: 'gap' }, { text: '\n' }];
}

/** Every letter of a text. Its gaps are counted, not drawn. */
export const verbatimParts = (text: string): TextPart[] =>
  text
    .replaceAll('\r\n', '\n')
    .replaceAll('\t', '    ')
    .split(GAP)
    .flatMap((part, at) => (at % 2 === 1 ? markGap(part) : markUnseen(part)));

export const verbatimText = (text: string) =>
  verbatimParts(text)
    .map((part) => part.text)
    .join('');
