// The words of connecting a tracker to a company and moving its issues here. No screen of the app does that.
import type { TrackerKind } from '@/data/issues/tracker-words';
import { TRACKER_KINDS } from '@/data/issues/tracker-words';
import { counted } from '@/lib/counted';

export const TRACKER_SETTINGS_PATH = '/settings/trackers';

export const TRACKERS_INTRO = 'Bring your Linear and Jira issues into Orvane.';
export const NOT_A_TRACKER_MANAGER = 'An admin of this company connects Linear and Jira.';

/**
 * One text serves the Linear key and the Jira token, so their notes cannot drift apart.
 */
const VAULT_NOTE = 'Kept in the company vault, never given to sessions.';

export const LINEAR_KEY_HELP = 'Linear › Settings › Security & access › Personal API keys';
export const LINEAR_KEY_NOTE = VAULT_NOTE;

export const JIRA_TOKEN_HELP = 'Your Jira account › Security › API tokens';
export const JIRA_TOKEN_URL = 'https://id.atlassian.com/manage-profile/security/api-tokens';
export const JIRA_TOKEN_NOTE = VAULT_NOTE;

export const MOVED_NOTE = 'Moved to Orvane · status written back';

/**
 * The kind serves only to look up the tracker's label, so it needs an entry in TRACKER_KINDS; the
 * name goes in as given.
 */
export const moveQuestion = (kind: TrackerKind, name: string) =>
  `Move the issues of ${name} to Orvane? They become Orvane issues, and a change of status is written back to ` +
  `${TRACKER_KINDS[kind].label}. New ones are no longer imported. This cannot be undone.`;

/**
 * Takes no kind, as the text speaks only of "the tracker".
 */
export const removeQuestion = (name: string) =>
  `Stop importing ${name}? Its issues stay as Orvane issues, and the tracker no longer updates them.`;

/**
 * connect-github exports a function of the same name that takes no kind, so an import has to name
 * the right module.
 */
export const disconnectQuestion = (kind: TrackerKind, name: string) =>
  `Disconnect ${name} from ${TRACKER_KINDS[kind].label}? Its key is deleted from the vault. Imported issues stay.`;

export const issueCount = (count: number) => counted(count, 'issue');
