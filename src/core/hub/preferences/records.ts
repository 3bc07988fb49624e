// What the person likes, kept on the hub for all their clients, and the company's own colour themes.
import type { DEFAULT_PREFERENCES } from './defaults';

export type Preferences = typeof DEFAULT_PREFERENCES;

export interface PreferenceSet {
  /** Either all preferences, or only those that differ from their defaults. */
  preferences: Partial<Preferences>;
  /** The keys of each shortcut that the person changed. */
  keybindings?: Record<string, string[]>;
}

export interface ThemeRecord {
  id: string;
  name: string;
  /** A `ThemeDocument` once it has been checked. */
  doc: unknown;
  /** The person made it. */
  mine: boolean;
  owner_name: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /me/preferences': { answer: PreferenceSet };
    'PATCH /me/preferences': { body: { preferences: Partial<Preferences> }; answer: PreferenceSet };
    'GET /themes': { answer: { themes: ThemeRecord[] } };
  }
}
