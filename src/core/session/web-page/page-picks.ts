/*
 * Makes short labels for a source place, a picked element and a whole pick.
 */
import type { PagePick, PickedElement, SourcePlace } from '@/core/session/pending/page-picks';
import { counted } from '@/lib/counted';

const LABEL_TEXT_MAX = 24;

export function sourceLabel({ file, line, column }: SourcePlace): string {
  if (line <= 0) return file;
  return column > 0 ? `${file}:${line}:${column}` : `${file}:${line}`;
}

export function elementLabel({ component, tag, text }: PickedElement): string {
  const name = `<${component || tag}>`;
  if (text === '') return name;
  // Cut text keeps 23 units plus the ellipsis, 24 in all.
  return `${name} ${text.length > LABEL_TEXT_MAX ? `${text.slice(0, LABEL_TEXT_MAX - 1)}…` : text}`;
}

/**
 * Three elements give the first one's label and "+2".
 */
export function pickChipLabel({ kind, elements, marks }: PagePick): string {
  const [first, ...more] = elements;
  if (kind === 'markup' || !first) return `Mark up · ${counted(marks.length, 'mark')}`;
  return more.length > 0 ? `${elementLabel(first)} +${more.length}` : elementLabel(first);
}

export const sentPickLabel = pickChipLabel;
