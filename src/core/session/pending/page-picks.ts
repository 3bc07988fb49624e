// Elements that a person picked on a page, or boxes and arrows drawn on it, as a message to an agent carries them.
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, listOf, numbersOf, recordOf, textsOf } from '@/lib/wire-data';

export interface PagePick {
  kind: 'elements' | 'markup';
  url: string;
  /** Empty when unknown. */
  title: string;
  viewport: { width: number; height: number };
  note: string;
  elements: PickedElement[];
  marks: PickMark[];
  /** The id of the attachment with a picture of the page. */
  screenshot?: string;
}

export interface PickedElement {
  selector: string;
  path: string;
  tag: string;
  html: string;
  text: string;
  rect: { x: number; y: number; width: number; height: number };
  styles: string;
  /** The component that drew it, and those above. */
  component: string;
  owners: string[];
  /** The place in the page's source code that made it. */
  source: SourcePlace | null;
  /** "cross-origin" inside a frame of another origin. */
  frame: string;
}

export interface SourcePlace {
  file: string;
  /** From 1; 0 when unknown, like the column. */
  line: number;
  column: number;
}

export interface PickMark {
  kind: 'box' | 'arrow';
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

/** A pick as a message to the hub carries it, without what is empty. */
export interface WirePick extends Omit<PagePick, 'note' | 'elements'> {
  note?: string;
  elements: WireElement[];
}

export interface WireElement extends Omit<PickedElement, 'source' | 'frame'> {
  source?: SourcePlace;
  frame?: 'cross-origin';
}

/** The picks that a logged message carried. */
export const picksOf = (data: WireRecord) => listOf(data.elements).flatMap((pick) => pickFrom(pick) ?? []);

function pickFrom(value: unknown): PagePick | undefined {
  if (!isRecord(value) || typeof value.url !== 'string') return undefined;
  return {
    kind: value.kind === 'markup' ? 'markup' : 'elements',
    ...textsOf(value, 'url', 'title', 'note'),
    viewport: numbersOf(recordOf(value.viewport), 'width', 'height'),
    elements: listOf(value.elements).map(elementFrom),
    marks: listOf(value.marks).filter(isRecord).map(markFrom),
    ...(typeof value.screenshot === 'string' && { screenshot: value.screenshot }),
  };
}

const markFrom = (mark: WireRecord): PickMark => ({
  kind: mark.kind === 'arrow' ? 'arrow' : 'box',
  ...numbersOf(mark, 'x1', 'y1', 'x2', 'y2'),
});

export function elementFrom(value: unknown): PickedElement {
  const element = recordOf(value);
  const source = recordOf(element.source);
  return {
    ...textsOf(element, 'selector', 'path', 'tag', 'html', 'text', 'styles', 'component', 'frame'),
    rect: numbersOf(recordOf(element.rect), 'x', 'y', 'width', 'height'),
    owners: listOf(element.owners).filter((owner) => typeof owner === 'string'),
    source: typeof source.file === 'string' ? { file: source.file, ...numbersOf(source, 'line', 'column') } : null,
  };
}
