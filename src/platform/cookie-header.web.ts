/** A browser lets no page send a Cookie header; the local hub reads this one in its place. */
export const COOKIE_HEADER = 'X-Orvane-Cookie';
