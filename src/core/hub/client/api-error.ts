/** The one error of hub calls. Its message is fit to show to the person. */
export class ApiError extends Error {
  override name = 'ApiError';

  constructor(
    /** 0 when no answer came. */
    readonly status: number,
    /**
     * The hub's code, "network" without an answer, "unknown" without an error body of the hub's form, "elsewhere" when
     * another account is shown by now, `NO_RECORD` or `UNDER_WAY`.
     */
    readonly code: string,
    message: string,
    readonly detail?: unknown,
    readonly helpUrl?: string,
    readonly signIn?: unknown,
  ) {
    super(message);
  }
}

export const unreachable = () => new ApiError(0, 'network', 'Could not reach the server. Try again.');

export interface ApiErrorBody {
  error: { code: string; message: string; detail?: unknown; help_url?: string; sign_in?: unknown };
}

export function isApiErrorBody(body: unknown): body is ApiErrorBody {
  const error = (body as ApiErrorBody | null | undefined)?.error;
  return typeof error === 'object' && typeof error?.code === 'string' && typeof error.message === 'string';
}

/**
 * What the hub says, or 0 when no answer came. A gateway on the way answers without an error body of the hub's form, and
 * does not know what is there, or whose session is over.
 */
export const hasStatus = (error: unknown, status: number) =>
  error instanceof ApiError && error.status === status && (status === 0 || error.code !== 'unknown');

export const reworded = (error: Error, message: string) => Object.assign(new Error(message), { cause: error });

/** The error as it first came, before it was reworded. */
export const rootOf = (error: unknown): unknown =>
  error instanceof Error && error.cause ? rootOf(error.cause) : error;

/** The hub has understood and said no: asking again would not help. */
export const isRefusal = (error: unknown): error is ApiError =>
  error instanceof ApiError && error.status >= 400 && error.status < 500;

/** No session, too slow, too early, and too many requests: later the same request may succeed. */
const NOT_NOW = [401, 408, 425, 429];

/** The request itself was refused, and not only its moment: by the hub, or by a gateway for which it is too large. */
export const isLastWord = (error: unknown) =>
  isRefusal(error) && (hasStatus(error, error.status) || error.status === 413) && !NOT_NOW.includes(error.status);

export const isSessionOver = (error: unknown) => hasStatus(error, 401);

export const NO_RECORD = 'no_record';

/** A change that the hub answered with success and without the record that belongs to it. */
export const isWithoutRecord = (error: unknown): error is ApiError =>
  error instanceof ApiError && error.code === NO_RECORD;

export const UNDER_WAY = 'under_way';

/** Nobody waits any more for what a computer or GitHub does, mostly as a gateway has given up. It may go on there. */
export const isUnderWay = (error: unknown) => error instanceof ApiError && error.code === UNDER_WAY;

/** What was asked for is not there, or not for this person. */
export const isGone = (error: unknown) => hasStatus(error, 403) || hasStatus(error, 404);
