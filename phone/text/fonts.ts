// The app's own font files, measured by HarfBuzz, which shapes Android's texts too.
import fs from 'node:fs';

import type * as HarfBuzz from 'harfbuzzjs';

let harfbuzz: typeof HarfBuzz | undefined;

/** The shaper is WebAssembly, which takes a moment to load. */
export async function loadShaper() {
  harfbuzz ??= await import('harfbuzzjs');
}

/** What a line of text needs above and below its baseline, in parts of the font size. */
interface Extents {
  ascent: number;
  descent: number;
  /** The farthest that any letter reaches. */
  top: number;
  bottom: number;
}

/** Letters that the font lacks come from another one: about the width that Android's own fonts give them. */
const widthElsewhere = (char: string) =>
  /\p{Extended_Pictographic}/u.test(char) ? 1.245 : /[\u2E80-\u9FFF\uAC00-\uD7AF\uFF00-\uFFEF]/.test(char) ? 1 : 0.6;

export class Font {
  readonly extents: Extents;
  private readonly font: HarfBuzz.Font;
  private readonly unitsPerEm: number;
  private readonly offsets = new Map<string, Float64Array>();

  constructor(readonly file: string) {
    const { Blob, Face, Font: Shaped } = harfbuzz!;
    const bytes = fs.readFileSync(file);
    this.font = new Shaped(new Face(new Blob(new Uint8Array(bytes).buffer)));
    const head = tableAt(bytes, 'head');
    this.unitsPerEm = bytes.readUInt16BE(head + 18);
    const { ascender, descender } = this.font.hExtents();
    this.extents = {
      ascent: ascender / this.unitsPerEm,
      descent: -descender / this.unitsPerEm,
      top: bytes.readInt16BE(head + 42) / this.unitsPerEm,
      bottom: -bytes.readInt16BE(head + 38) / this.unitsPerEm,
    };
  }

  /** How far each letter of a word lies from its start, and then its end, in parts of the font size. */
  offsetsIn(word: string, features = ''): Float64Array {
    const key = features + word;
    let offsets = this.offsets.get(key);
    if (!offsets) this.offsets.set(key, (offsets = this.shape(word, features)));
    return offsets;
  }

  private shape(word: string, features: string) {
    const { Buffer: Letters, Feature, shape } = harfbuzz!;
    const letters = new Letters();
    letters.addText(word);
    letters.guessSegmentProperties();
    const wanted = features.split(',').flatMap((name) => (name && Feature.fromString(name)) || []);
    shape(this.font, letters, wanted);
    const places = letters.getGlyphPositions();
    const offsets = new Float64Array(word.length + 1);
    for (const [index, { codepoint, cluster }] of letters.getGlyphInfos().entries()) {
      const missing = codepoint === 0;
      const elsewhere = missing && widthElsewhere(String.fromCodePoint(word.codePointAt(cluster) ?? 32));
      offsets[cluster + 1]! += elsewhere || places[index]!.xAdvance / this.unitsPerEm;
    }
    for (let at = 1; at < offsets.length; at++) offsets[at]! += offsets[at - 1]!;
    return offsets;
  }
}

/** Where a table of the font file begins. */
function tableAt(bytes: Buffer, name: string) {
  const count = bytes.readUInt16BE(4);
  for (let entry = 12; entry < 12 + count * 16; entry += 16) {
    if (bytes.toString('latin1', entry, entry + 4) === name) return bytes.readUInt32BE(entry + 8);
  }
  throw new Error(`The font has no table "${name}".`);
}

const byFile = new Map<string, Font>();

/** Every phone of the process shares them. */
export function fontAt(file: string): Font {
  let font = byFile.get(file);
  if (!font) byFile.set(file, (font = new Font(file)));
  return font;
}

/** The fonts that an app has loaded, by the names under which its styles use them. */
export class Fonts {
  private readonly files = new Map<string, string>();

  load(name: string, file: string) {
    this.files.set(name, file);
  }

  has = (name: string) => this.files.has(name);

  /** Without a font of that name Android takes its own, for which the first one stands in. */
  get(name: string | undefined): Font {
    const file = this.files.get(name ?? '') ?? this.files.values().next().value;
    if (!file) throw new Error('A text was measured before the app had loaded a font.');
    return fontAt(file);
  }

  entries = () => [...this.files];
}
