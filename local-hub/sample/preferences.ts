// What people have chosen for themselves, and the company's own colours.
import type { PreferenceSet, ThemeRecord } from '@/core/hub/preferences/records';

import type { CompanySeed } from '../seed';
import { TIDEWATER, userId } from './people';

/**
 * A theme as the hub stores it. The three omitted fields are not kept beside the record: the name
 * sits inside `doc`, the one field there that must be present, and the owner is held as an id.
 */
export interface HubTheme extends Omit<ThemeRecord, 'name' | 'mine' | 'owner_name'> {
  doc: { name: string; [field: string]: unknown };
  ownerId: string;
  shared: boolean;
}

/**
 * Both themes spread this first, so a field that a theme's own `doc` sets later wins over it. The
 * spread goes one level deep: the `glass` object is the same one in both themes.
 */
const shape = {
  orvane_theme: 1,
  radius: 8,
  density: 'comfortable',
  font_body: 'Geist',
  font_mono: 'Geist Mono',
  glass: { blur: 40, opacity: 50, saturation: 175 },
};

/**
 * Spreads the colours along a diagonal by their place in the list. Three colours land at x 15, 50
 * and 85, y 8, 38 and 68, with stops 0, 50 and 100. A fourth would get x 120 and stop 150, so
 * three is the most that stays within 100.
 */
const lights = (...colours: string[]) => ({
  kind: 'gradient',
  mode: 'glow',
  angle: 0,
  lights: colours.map((color, at) => ({ color, x: 15 + at * 35, y: 8 + at * 30, stop: at * 50 })),
});

/**
 * One theme is kept private and the other is shared, and only the shared one has a background, so
 * both forms of each can be seen.
 */
const themes: HubTheme[] = [
  {
    id: 'theme-night-watch',
    ownerId: userId('mara'),
    shared: false,
    // Colours that are not named come from the palette it started from.
    doc: {
      ...shape,
      name: 'Night watch',
      from: 'graphite',
      dark: { field: '#140b0b', accent: '#e5484d', accentText: '#ffffff', accentInk: '#ff8a8a' },
      light: { field: '#faf5f2', accent: '#b4262d', accentText: '#ffffff', accentInk: '#9c1f26' },
    },
  },
  {
    id: 'theme-aurora',
    ownerId: userId('yuki'),
    shared: true,
    doc: {
      ...shape,
      name: 'Tromsø in February',
      from: 'fjord',
      dark: { field: '#07131f', accent: '#3ddc97', accentText: '#04120c', accentInk: '#6ee7b7' },
      light: { field: '#eef6f4', accent: '#0f766e', accentText: '#ffffff', accentInk: '#0f5f59' },
      background: {
        dark: lights('#123b4a', '#0f5f4a', '#3b2a6b'),
        light: lights('#cfeee6', '#d7e6fb', '#e6dcfa'),
        same_in_dark: false,
      },
    },
  },
];

interface PreferenceData {
  /** By user id. */
  preferences: Record<string, PreferenceSet>;
  themes: HubTheme[];
}

/**
 * Only one company has choices and themes; any other gets an empty record and an empty list, never
 * undefined. Each call copies the theme objects, so setting `shared` on one stays within that
 * result, while `doc` is still the object held in `themes`. The pinned projects are ids from the
 * sample projects.
 */
export const samplePreferences = ({ id }: CompanySeed): PreferenceData =>
  id === TIDEWATER
    ? {
        preferences: {
          [userId('mara')]: {
            preferences: {
              pinned_projects: ['harbour', 'gauge'],
              favourite_models: ['claude:opus', 'claude:haiku'],
              snooze_presets: [60, 240, 1440],
            },
            keybindings: { new_session: ['mod+shift+n'] },
          },
        },
        themes: themes.map((theme) => ({ ...theme })),
      }
    : { preferences: {}, themes: [] };
