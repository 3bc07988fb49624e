// Checks theme documents. Whatever the hub or the phone's own file holds, a document that passes can be drawn.
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, textOf } from '@/lib/wire-data';

import type { Bounds } from './theme-checks';
import { isColour, isOneOf, isWithin } from './theme-checks';
import { COLOUR_KEYS } from './theme-colours';
import type { Density, ThemeDocument, ThemeFlyout, ThemeGlass, ThemeHalf } from './theme-document';
import { DEFAULT_SHAPE, docFromPalette, THEME_FORMAT } from './theme-from-palette';
import { cleanBackground } from './theme-ground';

export const DENSITIES: readonly Density[] = ['compact', 'comfortable', 'roomy'];

/**
 * Pairs are the lowest and the highest value, both allowed. The single numbers are greatest
 * lengths, counted in UTF-16 units, so an emoji can take two or more.
 */
export const LIMITS = {
  name: 60,
  radius: [0, 24],
  blur: [0, 80],
  opacity: [20, 100],
  saturation: [100, 250],
  fontUi: [12, 18],
  fontCode: [11, 18],
  fontTerminal: [10, 20],
  fontName: 48,
  hue: [0, 360],
  percent: [0, 100],
  flyout: [0, 100],
} as const;

/** null for anything that is not a whole theme. Colours that it leaves out come from the palette it started from. */
export function cleanDoc(value: unknown): ThemeDocument | null {
  // The format is compared strictly, so "1" as text is refused.
  if (!isRecord(value) || value.orvane_theme !== THEME_FORMAT) return null;
  // The default for the origin covers only undefined. An origin of null stays null and is refused
  // below, unlike a font size of null, which counts as not given.
  const { from = '', radius, density, glass, font_ui, font_code, font_terminal, flyout, smart } = value;
  // Trimmed before the checks, so a name of blanks becomes empty and is refused.
  const name = textOf(value.name).trim();
  const bodyFont = textOf(value.font_body);
  const monoFont = textOf(value.font_mono);
  // Undefined means that no ground was given, null that the one given is bad. Only the latter
  // refuses the document.
  const background = isGiven(value.background) ? cleanBackground(value.background) : undefined;
  // These guards also narrow the types, which lets the return below use the values without casts.
  if (
    !isThemeName(name) ||
    !isOrigin(from) ||
    !isWithin(radius, LIMITS.radius) ||
    !isOneOf(DENSITIES, density) ||
    !isFontName(bodyFont) ||
    !isFontName(monoFont) ||
    !isGlass(glass) ||
    !isOptionalSize(font_ui, LIMITS.fontUi) ||
    !isOptionalSize(font_code, LIMITS.fontCode) ||
    !isOptionalSize(font_terminal, LIMITS.fontTerminal) ||
    !(isFlyout(flyout) || !isGiven(flyout)) ||
    background === null
  ) {
    return null;
  }

  // By now the origin is a short lowercase word or empty, never some other value from the
  // document.
  const filled = docFromPalette(from);
  const dark = cleanHalf(value.dark, filled.dark);
  const light = cleanHalf(value.light, filled.light);
  if (!dark || !light) return null;

  // Built member by member, so unknown members do not get through. Optional ones are left out when
  // empty or null. Testing sizes for truth loses nothing, as 0 lies below their bounds and has
  // been refused.
  return {
    orvane_theme: THEME_FORMAT,
    name,
    ...(from && { from }),
    dark,
    light,
    radius,
    density,
    font_body: bodyFont || DEFAULT_SHAPE.font_body,
    font_mono: monoFont || DEFAULT_SHAPE.font_mono,
    glass: { blur: glass.blur, opacity: glass.opacity, saturation: glass.saturation },
    ...(font_ui && { font_ui }),
    ...(font_code && { font_code }),
    ...(font_terminal && { font_terminal }),
    ...(flyout && { flyout: { border: flyout.border, shadow: flyout.shadow } }),
    ...(background && { background }),
    ...(isRecord(smart) && { smart: cleanSmart(smart) }),
  };
}

/**
 * Lays the given colours over those of the palette. A missing colour keeps the palette's, but a
 * bad one, null included, makes the half null, and with it the whole document. An empty half is
 * fine, a missing one is not.
 */
function cleanHalf(value: unknown, filled: ThemeHalf): ThemeHalf | null {
  if (!isRecord(value)) return null;
  const half = { ...filled };
  // "flyout" is named apart because it is an optional colour of the half, not one of the regular
  // keys.
  for (const key of [...COLOUR_KEYS, 'flyout'] as const) {
    const colour = value[key];
    if (colour === undefined) continue;
    if (!isColour(colour)) return null;
    half[key] = colour.toLowerCase();
  }
  return half;
}

/** Settings of an assistant in the web's theme editor. Nothing is drawn from them, so no value is refused. */
const cleanSmart = ({ hue, tint, contrast, accent }: WireRecord): ThemeDocument['smart'] => ({
  ...(isWithin(hue, LIMITS.hue) && { hue }),
  ...(isWithin(tint, LIMITS.percent) && { tint }),
  ...(isWithin(contrast, LIMITS.percent) && { contrast }),
  ...(isColour(accent) && { accent: accent.toLowerCase() }),
});

/**
 * Zero, false and the empty text count as given.
 */
const isGiven = (value: unknown) => value !== undefined && value !== null;

const isThemeName = (name: string) => name !== '' && name.length <= LIMITS.name && !/[\n\r\0]/.test(name);

const isOrigin = (value: unknown): value is string => typeof value === 'string' && /^[a-z]{0,20}$/.test(value);

/**
 * Quotes, semicolons and brackets do not match, so a name cannot end the quoted string or the
 * style that it is put into.
 */
const FONT_NAME = /^[a-z0-9][a-z0-9 ._-]*$/i;

/** The empty name stands for the default font. */
export const isFontName = (name: string) => name === '' || (name.length <= LIMITS.fontName && FONT_NAME.test(name));

const isOptionalSize = (value: unknown, bounds: Bounds): value is number | null | undefined =>
  !isGiven(value) || isWithin(value, bounds);

/**
 * All three numbers are required. Further members do not matter here, as cleanDoc copies only
 * these three.
 */
const isGlass = (value: unknown): value is ThemeGlass =>
  isRecord(value) &&
  isWithin(value.blur, LIMITS.blur) &&
  isWithin(value.opacity, LIMITS.opacity) &&
  isWithin(value.saturation, LIMITS.saturation);

const isFlyout = (value: unknown): value is ThemeFlyout =>
  isRecord(value) && isWithin(value.border, LIMITS.flyout) && isWithin(value.shadow, LIMITS.flyout);
