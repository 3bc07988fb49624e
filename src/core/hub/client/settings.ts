// Names that the hub connection and the sign-in share with the hub and with the phone's stores.
import { buildSettings } from '@/platform/build-settings';

import { API_BASE_PATH } from './api';

/** The only hub that the app works with: what is kept for another one is dropped. */
export const DEFAULT_HUB = buildSettings.hub;
export const SESSION_COOKIE = 'orvane_session';
export const DEVICE_NAME = 'Orvane on Android';
/** Sent as `redirect_port` when a sign-in is traded for a session. */
export const TRADE_PORT = 1;
export const LIVE_PATH = `${API_BASE_PATH}/live`;

export const STORE_KEY = 'orvane.signIn';
export const ACCOUNTS_KEY = 'orvane.accounts';
export const FAREWELLS_KEY = 'orvane.farewells';
export const ACCOUNT_TOKEN_KEY = (personId: string) => `orvane.account.${personId}`;
