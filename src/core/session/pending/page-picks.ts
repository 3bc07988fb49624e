// Elements that a person picked on a page, or boxes and arrows drawn on it, as a message to an agent carries them.
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, listOf, numberOf, recordOf, textOf } from '@/lib/wire-data';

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
  const viewport = recordOf(value.viewport);
  return {
    kind: value.kind === 'markup' ? 'markup' : 'elements',
    url: value.url,
    title: textOf(value.title),
    viewport: { width: numberOf(viewport.width), height: numberOf(viewport.height) },
    note: textOf(value.note),
    elements: listOf(value.elements).map(elementFrom),
    marks: listOf(value.marks).filter(isRecord).map(markFrom),
    ...(typeof value.screenshot === 'string' && { screenshot: value.screenshot }),
  };
}

const markFrom = ({ kind, x1, y1, x2, y2 }: WireRecord): PickMark => ({
  kind: kind === 'arrow' ? 'arrow' : 'box',
  x1: numberOf(x1),
  y1: numberOf(y1),
  x2: numberOf(x2),
  y2: numberOf(y2),
});

export function elementFrom(value: unknown): PickedElement {
  const element = recordOf(value);
  const rect = recordOf(element.rect);
  const source = recordOf(element.source);
  return {
    selector: textOf(element.selector),
    path: textOf(element.path),
    tag: textOf(element.tag),
    html: textOf(element.html),
    text: textOf(element.text),
    rect: { x: numberOf(rect.x), y: numberOf(rect.y), width: numberOf(rect.width), height: numberOf(rect.height) },
    styles: textOf(element.styles),
    component: textOf(element.component),
    owners: listOf(element.owners).filter((owner) => typeof owner === 'string'),
    source:
      typeof source.file === 'string'
        ? { file: source.file, line: numberOf(source.line), column: numberOf(source.column) }
        : null,
    frame: textOf(element.frame),
  };
}
