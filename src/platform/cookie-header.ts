/** The header that carries the session. A browser lets no page write this one, so its build has a name of its own. */
export const COOKIE_HEADER = 'Cookie';
