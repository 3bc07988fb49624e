import { ApiError } from '../api-error';

export const signInOf = (error: unknown) => (error instanceof ApiError ? error.signIn : undefined);
