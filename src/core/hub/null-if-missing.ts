import { ApiError } from './client/api-error';

/** For a read whose 404 is an answer and no failure, also from a hub that does not know the question. */
export const nullIfMissing = <Answer>(read: Promise<Answer>): Promise<Answer | null> =>
  read.catch((error: unknown) => {
    if (error instanceof ApiError && error.status === 404) return null;
    throw error;
  });
