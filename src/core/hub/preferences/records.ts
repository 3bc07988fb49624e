// What the person likes, kept on the hub for all their clients, and the company's own colour themes.

/** Many are for the web and desktop apps; the phone only knows their defaults. */
export interface Preferences {
  send_key: string;
  tool_calls: 'show' | 'hide_ok' | 'answers';
  timestamps: 'relative' | 'clock_24' | 'clock_12';
  confirm_archive: boolean;
  confirm_delete: boolean;
  chat_width: 'narrow' | 'normal' | 'wide' | 'full';
  font_ui: number;
  font_code: number;
  font_terminal: number;
  word_wrap: boolean;
  diff_layout: string;
  auto_settle_days: number;
  /** Minutes. */
  snooze_presets: number[];
  resume_after_limit: boolean;
  diff_ignore_whitespace: boolean;
  diff_hide_tests: boolean;
  diff_file_tree: boolean;
  diff_wrap: boolean;
  session_sort: 'activity' | 'created';
  session_group: string;
  hidden_tags: string[];
  /** The provider, ":" and the model's value. */
  favourite_models: string[];
  pinned_projects: string[];
  idle_compact_tokens: number;
  fallback_model: string;
  side_chat_choice: string;
  title_instructions: string;
  sidebar_collapsed: boolean;
  sidebar_side: string;
  palette: string;
  /** A colour over any palette; empty for the palette's own accent. */
  palette_accent: string;
  next_prompts: boolean;
  /** A custom theme's id; empty when the palette applies. */
  theme: string;
  transparency: 'system' | 'solid' | 'glass';
  continue_after_restart: boolean;
  continue_on: 'all' | 'picked';
  continue_devices: string[];
  provider_update_checks: boolean;
  provider_checks_on: 'all' | 'picked';
  provider_check_devices: string[];
  models_seen_at: string;
  whats_new_seen: string;
}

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
