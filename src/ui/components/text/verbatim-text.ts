// Whoever is asked to allow something must see all of it. This file makes the hidden letters of a text visible.
import { counted } from '@/lib/counted';

export interface TextPart {
  text: string;
  /** The name of the invisible character that `text` stands for. */
  mark?: string;
}

/** Control characters, marks that turn the direction of writing, and letters without a shape. */
const SHAPELESS = String.raw`[\0-\t\v-\x1f\x7f-\x9f\xad\u034f\u061c\u115f\u1160\u17b4\u17b5\u180e\u200b\u200e\u200f\u2028-\u202e\u2060-\u206f\u2800\u3164\ufeff\uffa0\ufff0-\ufffb\u{1bca0}-\u{1bca3}\u{1d173}-\u{1d17a}\u{e0000}-\u{e0fff}]`;

/** Joiners and selectors change the look of such a letter, as in "👩‍💻" and in Persian words. Elsewhere they hide. */
const SHAPED = String.raw`[^\0-\x7f\p{C}\p{Z}\u180b-\u180f\ufe00-\ufe0f]`;
const JOINER = String.raw`[\u200c\u200d](?:(?<!${SHAPED}\ufe0f?.)|(?!${SHAPED}))`;
const SELECTOR = String.raw`[\u180b-\u180f\ufe00-\ufe0f](?<!(?:${SHAPED}|[\d#*]).)`;

/** In brackets, so that a split keeps what it found. */
const UNSEEN = new RegExp(`(${SHAPELESS}|${JOINER}|${SELECTOR})`, 'u');

/** Splits a text so that its invisible characters can be shown. */
export const markUnseen = (text: string): TextPart[] =>
  text.split(UNSEEN).flatMap((part, at) => {
    if (at % 2 === 0) return part === '' ? [] : [{ text: part }];
    if (part === '\r') return [{ text: '␍', mark: 'carriage return' }];
    if (part === '\t') return [{ text: '→', mark: 'tab' }, { text: part }];
    const mark = `U+${part.codePointAt(0)!.toString(16).toUpperCase().padStart(4, '0')}`;
    return [{ text: `⟨${mark}⟩`, mark }];
  });

/** Office programs end lines with these. */
const LINE_ENDS = /\r\n?|[\v\f\x85\u2028\u2029]/g;

/** For the words of somebody else that go into a box: what leaves it is then what the person sees there. */
export const withoutUnseen = (text: string) =>
  markUnseen(text.replace(LINE_ENDS, '\n'))
    .map((part) => (part.mark ? '' : part.text))
    .join('');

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
