import { API_BASE_PATH, handlers } from '../api';
import type { SignInStep } from '../api';

export const GITHUB_SIGN_IN_URL = `${API_BASE_PATH}/auth/github/start`;
export const onSignInStep = (handler: (step: SignInStep) => void) => void (handlers.signInStep = handler);
export const onAccountSwitched = (handler: () => void) => void (handlers.accountSwitched = handler);
