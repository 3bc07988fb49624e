// The words and links of connecting GitHub to a company. That is done in a browser: no screen of the app does it.
import { postForm } from '@/platform/web-page/post-form';

export const GITHUB_SETTINGS_PATH = '/settings/github';

export const GITHUB_INTRO = 'Connect GitHub to work on its repositories, issues and pull requests from Orvane.';
/**
 * CALLBACK_ERRORS reuses this text for forbidden, so a new wording changes both.
 */
export const NOT_A_MANAGER = 'Only an owner or admin of this company can connect GitHub.';

/**
 * accountKind and CALLBACK_ERRORS take some of their words from here.
 */
export const GITHUB_TEXT = {
  unavailable: 'GitHub is not set up on this Orvane hub.',
  connect: 'Connect GitHub',
  connectWhat: 'Orvane sees only the repositories that you choose.',
  connectHow: 'GitHub asks for the account and its repositories, then sends you back here.',
  yourAccounts: 'Your GitHub accounts',
  yourAccountsHint: 'Pick the one that this company works with.',
  anotherAccount: 'Use another account',
  connected: 'Connected',
  changeRepositories: 'Change repositories',
  disconnect: 'Disconnect',
  addAnother: 'Add another account',
  paused: 'Paused on GitHub',
  organisation: 'Organisation',
  personal: 'Personal account',
  requested: 'Waiting for an owner of the account to agree.',
} as const;

/**
 * Only the exact spelling Organization counts as an organisation; any other type, even an unknown
 * one, reads as a personal account.
 */
export const accountKind = (type: string) =>
  type === 'Organization' ? GITHUB_TEXT.organisation : GITHUB_TEXT.personal;

export const onlyOwnerCanConnect = (name: string) => `Only an owner of ${name} can connect it.`;
export const connectedNotice = (name: string) => `${name} is connected. Its repositories can be followed now.`;
export const disconnectQuestion = (name: string) => `Disconnect ${name} from this company?`;

/**
 * The address must come without a query of its own, as a second question mark would not begin a
 * new one.
 */
export const addAccountUrl = (url: string) => `${url}?install=1`;
/**
 * Encoding keeps the way back whole: /settings?a=1 becomes %2Fsettings%3Fa%3D1, so its own
 * question mark stays inside return.
 */
export const personConnectHref = (url: string, back: string) => `${url}?return=${encodeURIComponent(back)}`;

/** Where a person lets Orvane into more repositories. */
export function accessLink(href: string | undefined, installUrl?: string) {
  // An empty href counts as none, and an install address alone gives no link.
  if (!href) return undefined;
  // With an install address, href decides only that there is a link, not where it leads:
  // /github/connect gives /github/connect?install=1 in the same tab. Without one, href itself
  // opens in a new tab.
  return installUrl ? { href: addAccountUrl(installUrl), newTab: false } : { href, newTab: true };
}

/**
 * Both tables of errors below use this text for state_mismatch, and NO_ANSWER for github_failed.
 */
const TOO_LATE = 'That took too long, or began in another browser. Start again.';
const NO_ANSWER = 'GitHub did not answer. Try again.';

/** By the code with which the hub sends a person back. */
export const CALLBACK_ERRORS = {
  state_mismatch: TOO_LATE,
  forbidden: NOT_A_MANAGER,
  not_visible: 'Your GitHub sign-in cannot see that account.',
  not_owner: 'You are not an owner of that GitHub account.',
  legacy: 'That connection was made in an older way. Connect the account again.',
  not_signed_in: 'Sign in to Orvane first, then connect GitHub.',
  unavailable: GITHUB_TEXT.unavailable,
  github_failed: NO_ANSWER,
  bad_return: 'GitHub sent you back without what Orvane needs. Start again.',
} as const;

export const UNKNOWN_CALLBACK_ERROR = 'Something went wrong with GitHub. Try again.';

// The hub's one GitHub App, which whoever runs the hub makes for all its companies.

export const PLATFORM_CALLBACK_ERRORS = {
  state_mismatch: TOO_LATE,
  exists: 'This hub has a GitHub App already.',
  github_failed: NO_ANSWER,
} as const;

/**
 * defaultName is only a word here: manifestRequest leaves a blank name out and does not fall back
 * on it.
 */
export const PLATFORM_GITHUB_TEXT = {
  intro: 'One GitHub App serves every company on this hub.',
  organisation: 'GitHub organisation',
  name: 'App name',
  defaultName: 'Orvane',
  create: 'Make the App on GitHub',
  replace: 'Replace the App',
} as const;

export const companiesUsing = (count: number) =>
  count === 0 ? 'No company yet' : count === 1 ? '1 company' : `${count} companies`;

/**
 * Spreading false adds no key, so a blank text or a replace of false is left out, not sent empty.
 * Both texts go out trimmed.
 */
export const manifestRequest = (organisation: string, name: string, replace: boolean) => ({
  ...(organisation.trim() !== '' && { organization: organisation.trim() }),
  ...(name.trim() !== '' && { name: name.trim() }),
  ...(replace && { replace }),
});

/** Leaves the page for GitHub's. It needs a web page to run in. */
export const postManifest = (action: string, manifest: string) => postForm(action, { manifest });
