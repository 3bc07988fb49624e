/** A browser lets no page send a Cookie header. The local hub reads this one, which follows no redirect to a stranger. */
export const COOKIE_HEADER = 'Authorization';
