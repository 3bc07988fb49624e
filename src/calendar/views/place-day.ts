/** Shorter items are drawn as long as this, and take up their column for as long. */
export const MIN_MINUTES = 20;

/** In minutes since the day's midnight. */
export interface MinuteSpan {
  start: number;
  end: number;
}

export interface Placement<Span> {
  span: Span;
  /** Counted from 0. */
  column: number;
  /** How many columns share the day's width here, with this item's own. */
  columns: number;
}

export const drawnEnd = ({ start, end }: MinuteSpan) => Math.max(end, start + MIN_MINUTES);

/** Spans that overlap, by themselves or through others, stand side by side, each in the first column that is free. */
export function placeDay<Span extends MinuteSpan>(spans: Span[]): Placement<Span>[] {
  const placed: { span: Span; column: number; ends: number[] }[] = [];
  // Where each column of the present cluster ends.
  let ends: number[] = [];
  for (const span of [...spans].sort((a, b) => a.start - b.start || b.end - a.end)) {
    const isFree = (end: number) => end <= span.start;
    if (ends.every(isFree)) ends = [];
    const free = ends.findIndex(isFree);
    const column = free < 0 ? ends.length : free;
    ends[column] = drawnEnd(span);
    placed.push({ span, column, ends });
  }
  return placed.map(({ span, column, ends: { length } }) => ({ span, column, columns: length }));
}
