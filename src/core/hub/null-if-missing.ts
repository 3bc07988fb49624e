import { hasStatus } from './client/api-error';

/** For a read whose 404 is an answer and no failure. */
export const nullIfMissing = <Answer>(read: Promise<Answer>): Promise<Answer | null> =>
  read.catch((error: unknown) => {
    if (hasStatus(error, 404)) return null;
    throw error;
  });
