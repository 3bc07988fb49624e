/*
 * Checks which theme documents cleanDoc accepts, what it fills in or drops, and what makes it
 * refuse a document as a whole. The cases are built from one small valid document with single
 * members replaced, so a result can be traced to the member that changed.
 */
import { cleanDoc } from './clean-doc';
import { PALETTE_IDS } from './web-page/palettes';
import { COLOUR_KEYS } from './theme-colours';
import { docFromPalette } from './theme-from-palette';

/**
 * The colour is in capitals to show that cleaning also lowers the colours of lights.
 */
const light = { color: '#ABCDEF', x: 6, y: -8, stop: 0 };
const ground = { kind: 'gradient', mode: 'glow', angle: 160, lights: [light] };
const picture = 'https://pictures.test/sea.png';

/** The smallest document that passes, with some members changed. */
const given = (changes: object) => ({
  orvane_theme: 1,
  name: 'Mine',
  dark: {},
  light: {},
  radius: 8,
  density: 'roomy',
  glass: { blur: 40, opacity: 50, saturation: 175 },
  ...changes,
});
/**
 * Changes only the dark ground and leaves the light one valid, so a refusal shows that one bad
 * half is enough.
 */
const withGround = (changes: object) => given({ background: { light: ground, dark: { ...ground, ...changes } } });

test('a small document is filled up from the palette it names', () => {
  const sea = docFromPalette('sea');
  // The expected document takes radius and glass from the palette's own document, so the values in
  // given() have to equal those, or this comparison fails. The blanks around the name and both
  // "extra" members must be gone.
  const doc = cleanDoc(given({ name: ' Mine ', from: 'sea', dark: { accent: '#ABCDEF', extra: 1 }, extra: 1 }));
  expect(doc).toEqual({
    ...sea,
    name: 'Mine',
    dark: { ...sea.dark, accent: '#abcdef' },
    density: 'roomy',
  });
  expect(Object.keys(doc?.dark ?? {})).toEqual(COLOUR_KEYS);
  // An unknown origin is no error as long as it is a short lowercase word: it is kept, and the
  // colours come from "paper".
  expect(cleanDoc(given({ from: 'ocean' }))).toMatchObject({ from: 'ocean', dark: docFromPalette('paper').dark });
});

test.each(PALETTE_IDS)('a document made from %s stays as it is', (id) => {
  const doc = docFromPalette(id, '#4f7cff');
  // Comparing the JSON texts also checks the order of members, which toEqual would ignore.
  expect(JSON.stringify(cleanDoc(JSON.parse(JSON.stringify(doc))))).toBe(JSON.stringify(doc));
});

test('what is optional is cleaned, left out or kept', () => {
  const doc = cleanDoc(
    given({
      name: 'x'.repeat(60),
      from: '',
      font_body: 5,
      font_ui: null,
      font_code: 11,
      flyout: { border: 0, shadow: 100, extra: 1 },
      background: { light: { ...ground, kind: 'solid', image: picture }, dark: ground, same_in_dark: 'true' },
      smart: { hue: 400, tint: 50 },
    }),
  );
  expect(doc).toMatchObject({
    font_body: 'Geist',
    font_code: 11,
    flyout: { border: 0, shadow: 100 },
    smart: { tint: 50 },
  });
  expect(doc?.background).toEqual({
    light: { ...ground, kind: 'solid', image: picture, lights: [{ ...light, color: '#abcdef' }] },
    dark: { ...ground, lights: [{ ...light, color: '#abcdef' }] },
    same_in_dark: false,
  });
  expect(doc).not.toHaveProperty('from');
  expect(doc).not.toHaveProperty('font_ui');
  expect(doc?.smart).not.toHaveProperty('hue');
});

// Many rows lie just past a limit, such as 61 characters, 361 degrees or a size of 11 where 12 is
// the least. An origin of null is refused although one that is left out passes.
test.each<[string, unknown]>([
  ['nothing', null],
  ['a list', [given({})]],
  ['another format', given({ orvane_theme: 2 })],
  ['a format in words', given({ orvane_theme: '1' })],
  ['no name', given({ name: ' ' })],
  ['a name too long', given({ name: 'x'.repeat(61) })],
  ['a name of two lines', given({ name: 'My\ntheme' })],
  ['an origin that is no word', given({ from: 'Sea' })],
  ['an origin of null', given({ from: null })],
  ['no dark half', given({ dark: undefined })],
  ['a colour without "#"', given({ dark: { accent: 'abcdef' } })],
  ['a colour that ends its style', given({ light: { flyout: '#ffffff;}' } })],
  ['a colour of null', given({ light: { accent: null } })],
  ['no radius', given({ radius: undefined })],
  ['half a pixel', given({ radius: 7.5 })],
  ['another density', given({ density: 'tight' })],
  ['a font that is no name', given({ font_body: 'Comic Sans"' })],
  ['no glass', given({ glass: null })],
  ['text too small', given({ font_ui: 11 })],
  ['a flyout too strong', given({ flyout: { border: 101, shadow: 0 } })],
  ['seven lights', withGround({ lights: Array(7).fill(light) })],
  ['a light too far out', withGround({ lights: [{ ...light, x: 151 }] })],
  ['an angle past the circle', withGround({ angle: 361 })],
  ['a picture ground without a picture', withGround({ kind: 'image', image: '' })],
  ['an open connection', withGround({ image: 'http://pictures.test/sea.png' })],
  ['a picture that ends its quotes', withGround({ image: `${picture}")` })],
  ['an address too long', withGround({ image: picture.padEnd(2049, 'x') })],
])('refuses %s', (_, doc) => {
  expect(cleanDoc(doc)).toBeNull();
});
