/** An answer other than success, with the hub's error body. */
export class HubError extends Error {
  constructor(
    readonly status: 400 | 401 | 403 | 404 | 409 | 422 | 429 | 500 | 503,
    readonly code: string,
    message: string,
    readonly headers: Record<string, string> = {},
  ) {
    super(message);
  }
}

export const missing = (what: string) => new HubError(404, 'not_found', `There is no such ${what}.`);

/** Takes the first record that fits, or answers 404. */
export function find<T>(list: readonly T[], fits: (item: T) => boolean, what: string): T {
  const found = list.find(fits);
  if (!found) throw missing(what);
  return found;
}

export const byId = <T extends { id: string }>(list: readonly T[], id: string | null | undefined, what: string) =>
  find(list, (item) => item.id === id, what);

/** Refuses a body that lacks one of these texts. */
export function requireTexts<Body extends object>(body: Body | undefined, ...names: (keyof Body & string)[]) {
  const name = names.find((each) => typeof body?.[each] !== 'string' || body[each] === '');
  if (name !== undefined) throw new HubError(422, 'missing_field', `The field “${name}” is missing.`);
}

export function errorAnswer({ status, code, message, headers }: HubError) {
  return Response.json({ error: { code, message } }, { status, headers });
}
