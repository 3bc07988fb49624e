// The session token that each request was sent with, for as long as the request lives.
const tokens = new WeakMap<Request, string | null>();

export const rememberSentToken = (request: Request, token: string | null) => void tokens.set(request, token);

/** null: sent without a session. undefined: not a request to the hub. */
export const sentToken = (request: Request) => tokens.get(request);
