/*
 * Keeps each user's preferences, and the themes that users make and may share. Preferences are one
 * set per user, created at the first use and then changed in place. Themes lie in one list for the
 * company: a visitor sees their own and the shared ones, but changes only their own.
 */
import type { PreferenceSet, ThemeRecord } from '@/core/hub/preferences/records';

import type { MemberCalls, Visitor } from '../calls';
import { find, HubError } from '../hub-error';
import type { HubTheme } from '../sample/preferences';

/**
 * The assignment stores the new empty set as well as returning it, so a change made to the result
 * is kept.
 */
const preferencesOf = ({ company, userId }: Visitor): PreferenceSet =>
  (company.preferences[userId] ??= { preferences: {}, keybindings: {} });

/**
 * The name shown is the one inside the theme's document, so there is no second name to keep in
 * step. If the owner has left the company, owner_name is empty and a shared theme stays visible.
 */
function shownTheme({ company, userId }: Visitor, { ownerId, shared: _, ...theme }: HubTheme): ThemeRecord {
  const owner = company.members.find(({ id }) => id === ownerId);
  return { ...theme, name: theme.doc.name, mine: ownerId === userId, owner_name: owner?.name ?? '' };
}

/**
 * Another user's theme is not found here even when it is shared and in the visitor's list.
 */
const myTheme = ({ company, userId }: Visitor, themeId: string) =>
  find(company.themes, ({ id, ownerId }) => id === themeId && ownerId === userId, 'theme of yours');

/**
 * Asks for no more than an object with a name that is a string; other fields are passed on
 * unchecked. Repeating the name in the copy gives the result the type that HubTheme needs.
 */
function themeDoc(doc: unknown): HubTheme['doc'] {
  if (doc && typeof doc === 'object' && 'name' in doc && typeof doc.name === 'string')
    return { ...doc, name: doc.name };
  throw new HubError(422, 'bad_theme', 'This is no theme.');
}

export const preferenceCalls: MemberCalls = {
  'GET /me/preferences': preferencesOf,

  'PATCH /me/preferences': (visit) => {
    const set = preferencesOf(visit);
    if (!visit.body?.preferences) throw new HubError(422, 'missing_field', 'The field “preferences” is missing.');
    // Merges at the top level: preferences that are not sent stay, and one that holds an object is
    // replaced as a whole.
    Object.assign(set.preferences, visit.body.preferences);
    return set;
  },

  'GET /themes': (visit) => ({
    themes: visit.company.themes
      .filter(({ ownerId, shared }) => shared || ownerId === visit.userId)
      .map((theme) => shownTheme(visit, theme)),
  }),

  'POST /themes': (visit) => {
    const theme = { id: crypto.randomUUID(), doc: themeDoc(visit.body?.doc), ownerId: visit.userId, shared: false };
    visit.company.themes.push(theme);
    return shownTheme(visit, theme);
  },

  'PUT /themes/{id}': (visit) => {
    const theme = myTheme(visit, visit.path.id);
    // A document that is refused throws before the assignment, so the old theme survives.
    theme.doc = themeDoc(visit.body?.doc);
    return shownTheme(visit, theme);
  },

  'PUT /themes/{id}/share': (visit) => {
    const theme = myTheme(visit, visit.path.id);
    theme.shared = visit.body.shared;
    return shownTheme(visit, theme);
  },

  'DELETE /themes/{id}': (visit) => {
    const theme = myTheme(visit, visit.path.id);
    visit.company.themes = visit.company.themes.filter((one) => one !== theme);
  },
};
