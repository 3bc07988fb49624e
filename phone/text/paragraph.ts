// A paragraph as Android's text layout makes it, in whole pixels: which words stand on which line, and how high it is.
import type { Font } from './fonts';
import { lineBreaks } from './line-breaks';

/** All sizes are in pixels. */
export interface TextStyle {
  font: Font;
  fontName: string | undefined;
  size: number;
  lineHeight: number | undefined;
  letterSpacing: number;
  /** Features of the font, as HarfBuzz names them. */
  features: string;
  color: unknown;
  backgroundColor: unknown;
  decoration: string | undefined;
  italic: boolean;
}

/** A stretch of text in one style, or the place of a view that stands in the text. */
export interface Piece {
  text: string;
  style: TextStyle;
  /** Whatever the caller wants to find again in the lines. */
  owner?: unknown;
  view?: { width: number; height: number };
}

export interface Run extends Piece {
  x: number;
  width: number;
}

export interface Line {
  top: number;
  height: number;
  /** From the paragraph's top. */
  baseline: number;
  x: number;
  width: number;
  runs: Run[];
}

export interface ParagraphRules {
  /** 0: as many as it takes. */
  maxLines: number;
  ellipsis: 'head' | 'middle' | 'tail' | 'clip';
  align: 'left' | 'center' | 'right';
  fontPadding: boolean;
  /** Even line ends, as texts have them; fields fill each line. */
  even: boolean;
  shrinkToFit: boolean;
}

export interface Paragraph {
  lines: Line[];
  width: number;
  height: number;
  /** Some of the text is not shown. */
  cut: boolean;
}

export type WidthRule = 'free' | 'at most' | 'exactly';

/** A part of a text that no line end may part, with the spaces behind it. */
interface Word {
  runs: Run[];
  width: number;
  /** The width without the spaces at the end, which may hang over. */
  inked: number;
}

const ELLIPSIS = '…';
/** What sums of many widths may be wrong by. */
const SLACK = 0.01;
const SMALLEST_FONT = 4;

/** How far each letter lies from the start of its piece. Letters stand closer together in a word than alone. */
function offsetsIn({ text, style, view }: Piece): number[] {
  if (view) return [0, view.width];
  const { font, size, letterSpacing, features } = style;
  const shaped = letterSpacing === 0 ? features : `${features},-liga,-clig`;
  const offsets = [0];
  for (const word of text.match(/\s|\S+/g) ?? []) {
    const start = offsets.at(-1)!;
    const inWord = font.offsetsIn(word === '\t' ? ' ' : word, shaped);
    for (let at = 1; at <= word.length; at++) offsets.push(start + inWord[at]! * size + at * letterSpacing);
  }
  return offsets;
}

const whole = (piece: Piece): Run => ({ ...piece, x: 0, width: offsetsIn(piece).at(-1)! });

/** Parts a run at some places between its letters. */
function parted(run: Run, places: number[]): Run[] {
  if (places.length === 0) return [run];
  const offsets = offsetsIn(run);
  const ends = [...places, run.text.length];
  return ends.map((end, index) => {
    const start = ends[index - 1] ?? 0;
    return { ...run, text: run.text.slice(start, end), width: offsets[end]! - offsets[start]! };
  });
}

function lettersOf(run: Run): Run[] {
  if (run.view) return [run];
  const places: number[] = [];
  let at = 0;
  for (const letter of run.text) places.push((at += letter.length));
  return parted(run, places.slice(0, -1));
}

const widthOf = (runs: { width: number }[]) => runs.reduce((sum, { width }) => sum + width, 0);

function wordOf(runs: Run[]): Word {
  const width = widthOf(runs);
  const last = runs.at(-1);
  const spaces = last?.text.match(/\s+$/)?.[0].length ?? 0;
  if (!last || spaces === 0) return { runs, width, inked: width };
  const offsets = offsetsIn(last);
  return { runs, width, inked: width - (offsets.at(-1)! - offsets[last.text.length - spaces]!) };
}

function wordsOf(pieces: Piece[]): Word[] {
  const ends = new Set(lineBreaks(pieces.map(({ text }) => text).join('')));
  const words: Run[][] = [[]];
  let start = 0;
  for (const piece of pieces) {
    const { length } = piece.text;
    if (ends.has(start) && start > 0) words.push([]);
    const inside = [...ends].filter((end) => end > start && end < start + length).map((end) => end - start);
    for (const [index, part] of parted(whole(piece), inside).entries()) {
      if (index > 0) words.push([]);
      words.at(-1)!.push(part);
    }
    start += length;
  }
  return words.map(wordOf);
}

/** Words that are wider than a line break anywhere. */
function splitLongWords(words: Word[], width: number): Word[] {
  if (words.every(({ inked }) => inked <= width + SLACK)) return words;
  return words.flatMap((word) => {
    if (word.inked <= width + SLACK) return [word];
    const parts: Run[][] = [[]];
    let used = 0;
    for (const letter of word.runs.flatMap(lettersOf)) {
      if (used > 0 && used + letter.width > width && letter.text !== ' ') {
        parts.push([]);
        used = 0;
      }
      parts.at(-1)!.push(letter);
      used += letter.width;
    }
    return parts.map((part) => wordOf(joined(part)));
  });
}

/** Fills each line as far as it goes. */
function fill(words: Word[], width: number): number[] {
  const ends: number[] = [];
  let used = 0;
  for (const [index, { inked, width: full }] of words.entries()) {
    if (index > 0 && used + inked > width + SLACK && used > 0) {
      ends.push(index);
      used = 0;
    }
    used += full;
  }
  return [...ends, words.length];
}

/** Chooses the line ends that leave the least room, counted by its square, and costs for each line. */
function balance(words: Word[], width: number, size: number): number[] {
  const offsets = [0];
  for (const word of words) offsets.push(offsets.at(-1)! + word.width);
  const best: { score: number; from: number }[] = [{ score: 0, from: 0 }];
  for (let end = 1; end <= words.length; end++) {
    const last = words[end - 1]!;
    const inkedEnd = offsets[end - 1]! + last.inked;
    let choice = { score: Infinity, from: end - 1 };
    for (let from = end - 1; from >= 0; from--) {
      const room = width - (inkedEnd - offsets[from]!);
      if (room < -SLACK && from < end - 1) break;
      const score = best[from]!.score + (end === words.length ? 0 : room * room) + size * width;
      if (score <= choice.score) choice = { score, from };
    }
    best.push(choice);
  }
  const ends: number[] = [];
  for (let end = words.length; end > 0; end = best[end]!.from) ends.unshift(end);
  return ends;
}

/** Runs that belong together become one again. */
function joined(runs: Run[]): Run[] {
  const out: Run[] = [];
  for (const one of runs) {
    const last = out.at(-1);
    if (last && !last.view && !one.view && last.style === one.style && last.owner === one.owner) {
      last.text += one.text;
      last.width += one.width;
    } else out.push({ ...one });
  }
  return out;
}

const round = Math.round;

/** What a line needs above and below its baseline. The line heights of a whole paragraph act on each of its lines. */
function heightsOf(runs: Run[], paragraph: Piece[], isFirst: boolean, isLast: boolean, fontPadding: boolean) {
  let [ascent, descent, top, bottom] = [0, 0, 0, 0];
  for (const { style, view } of runs.length > 0 ? runs : paragraph.slice(0, 1)) {
    const { extents } = style.font;
    ascent = Math.max(ascent, view ? view.height : round(extents.ascent * style.size));
    descent = Math.max(descent, view ? 0 : round(extents.descent * style.size));
    top = Math.max(top, view ? view.height : Math.ceil(extents.top * style.size));
    bottom = Math.max(bottom, view ? 0 : Math.ceil(extents.bottom * style.size));
  }
  for (const { style, view } of paragraph) {
    if (style.lineHeight === undefined || view) continue;
    const leading = Math.ceil(style.lineHeight) - (ascent + descent);
    ascent += Math.ceil(leading / 2);
    descent += Math.floor(leading / 2);
    if (isFirst) top = ascent;
    if (isLast) bottom = descent;
  }
  return { above: isFirst && fontPadding ? top : ascent, below: isLast && fontPadding ? bottom : descent };
}

/** Takes letters away until the rest and an ellipsis fit. */
function shorten(runs: Run[], width: number, where: 'head' | 'middle' | 'tail'): Run[] {
  const letters = runs.flatMap(lettersOf);
  const dots = whole({ ...(runs.find(({ view }) => !view) ?? runs[0]!), text: ELLIPSIS, view: undefined });
  const room = width - dots.width;
  const [before, after]: Run[][] = [[], []];
  let used = 0;
  while (letters.length > 0) {
    const fromEnd = where === 'head' || (where === 'middle' && widthOf(after!) < widthOf(before!));
    const next = fromEnd ? letters.pop()! : letters.shift()!;
    if ((used += next.width) > room) break;
    if (fromEnd) after!.unshift(next);
    else before!.push(next);
  }
  return joined([...before!, dots, ...after!]);
}

function linesOf(pieces: Piece[], width: number, rules: ParagraphRules): Pick<Paragraph, 'lines' | 'height' | 'cut'> {
  const paragraphs: Piece[][] = [[]];
  for (const piece of pieces) {
    for (const [index, text] of piece.text.split('\n').entries()) {
      if (index > 0) paragraphs.push([]);
      if (text || pieces.length === 1) paragraphs.at(-1)!.push({ ...piece, text });
    }
  }
  const rows = paragraphs.flatMap((paragraph) => {
    const own = paragraph.length > 0 ? paragraph : [{ ...pieces.at(-1)!, text: '', view: undefined }];
    const words = splitLongWords(wordsOf(own), width);
    const size = Math.max(...own.map(({ style }) => style.size));
    const ends = rules.even ? balance(words, width, size) : fill(words, width);
    return ends.map((end, index) => ({ own, words: words.slice(ends[index - 1] ?? 0, end) }));
  });
  const most = rules.maxLines > 0 ? rules.maxLines : Infinity;
  const shown = rows.slice(0, most);
  let cut = rows.length > most;
  let height = 0;
  const lines = shown.map(({ own, words }, index): Line => {
    let runs = joined(words.flatMap((word) => word.runs));
    let inked = widthOf(words) - (words.at(-1)?.width ?? 0) + (words.at(-1)?.inked ?? 0);
    const isLast = index === shown.length - 1;
    if (isLast && most < Infinity && rules.ellipsis !== 'clip' && (rows.length > most || inked > width + SLACK)) {
      const rest = rows.slice(index).filter((row) => row.own === own);
      runs = shorten(joined(rest.flatMap((row) => row.words.flatMap((word) => word.runs))), width, rules.ellipsis);
      inked = widthOf(runs);
      cut = true;
    }
    const { above, below } = heightsOf(runs, own, index === 0, index === rows.length - 1, rules.fontPadding);
    const room = Math.max(width - inked, 0);
    const left = rules.align === 'left' || width === Infinity ? 0 : rules.align === 'center' ? room / 2 : room;
    let x = left;
    for (const one of runs) {
      one.x = x;
      x += one.width;
    }
    const line = { top: height, height: above + below, baseline: height + above, x: left, width: inked, runs };
    height += above + below;
    return line;
  });
  return { lines, height, cut };
}

/** The width that the text would take without a limit, in whole pixels. */
function desiredWidth(pieces: Piece[]) {
  let [widest, current] = [0, 0];
  for (const piece of pieces) {
    for (const [index, text] of piece.text.split('\n').entries()) {
      if (index > 0) current = 0;
      current += whole({ ...piece, text }).width;
      widest = Math.max(widest, current);
    }
  }
  return Math.ceil(Math.fround(widest));
}

/** The largest whole font size at which all of the text fits, down to the smallest that Android allows. */
function shrunk(pieces: Piece[], width: number, rules: ParagraphRules, density: number): Piece[] {
  const smallest = SMALLEST_FONT * density;
  const largest = Math.max(...pieces.map(({ style }) => style.size));
  for (let size = largest; size > smallest; size--) {
    const smaller = pieces.map((piece) => {
      const own = Math.max(Math.trunc((piece.style.size * size) / largest), smallest);
      return own === piece.style.size ? piece : { ...piece, style: { ...piece.style, size: own } };
    });
    const { lines } = linesOf(smaller, width, { ...rules, maxLines: 0 });
    if (lines.length <= (rules.maxLines || Infinity)) return smaller;
  }
  return pieces;
}

export function layOutParagraph(
  given: Piece[],
  limit: { width: number; rule: WidthRule },
  rules: ParagraphRules,
  density: number,
): Paragraph {
  if (given.length === 0) return { lines: [], width: 0, height: 0, cut: false };
  const most = limit.rule === 'exactly' ? Math.ceil(limit.width - SLACK) : Math.floor(limit.width + SLACK);
  const pieces = rules.shrinkToFit && limit.rule !== 'free' ? shrunk(given, most, rules, density) : given;
  const desired = limit.rule === 'exactly' ? most : desiredWidth(pieces);
  const width = limit.rule === 'at most' ? Math.min(desired, most) : desired;
  const { lines, height, cut } = linesOf(pieces, width, rules);
  return { lines, height, cut, width: limit.rule === 'exactly' ? limit.width : width };
}

/** Where a caret stands before the letter at a place of the text, in pixels. */
export function caretAt({ lines }: Paragraph, text: string, place: number): { x: number; top: number; height: number } {
  let start = 0;
  for (const [index, { runs, top, height, x: left }] of lines.entries()) {
    const length = runs.reduce((sum, one) => sum + one.text.length, 0);
    if (place <= start + length && (place < start + length || index === lines.length - 1 || text[place] === '\n')) {
      let x = left;
      let rest = place - start;
      for (const one of runs) {
        x += offsetsIn(one)[Math.min(Math.max(rest, 0), one.text.length)] ?? 0;
        rest -= one.text.length;
      }
      return { x, top, height };
    }
    start += length + (text[start + length] === '\n' ? 1 : 0);
  }
  return { x: 0, top: 0, height: lines[0]?.height ?? 0 };
}
