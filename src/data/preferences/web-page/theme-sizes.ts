import type { Preferences } from '@/core/hub/preferences/records';
import type { ThemeDocument } from '@/ui/theme/theme-document';

/** On the platform's web page, the text sizes of a theme come before the person's own. The phone has its own sizes. */
export function withThemeSizes(preferences: Preferences, doc: ThemeDocument | null): Preferences {
  if (!doc) return preferences;
  const {
    font_ui = preferences.font_ui,
    font_code = preferences.font_code,
    font_terminal = preferences.font_terminal,
  } = doc;
  return { ...preferences, font_ui, font_code, font_terminal };
}
