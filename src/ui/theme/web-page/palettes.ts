/*
 * Lists the palettes' ids in the order of `PALETTES`.
 */
import { PALETTES } from '../palettes';

export const PALETTE_IDS = PALETTES.map((palette) => palette.id);
