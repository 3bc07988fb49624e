// The company's connections to other tools, through which their events start automations.
import { counted } from '@/lib/counted';

import type { TriggerKind } from '../records';

/**
 * Just the fields that the helpers below read. A fuller record fits too, and `sourcesOfKind` hands
 * it back with its own type.
 */
export interface EventSource {
  /** One of `SOURCE_KINDS`. */
  kind: TriggerKind;
  /** When the tool called last. */
  last_at?: string;
}

export const SOURCES_TITLE = 'Event sources';
export const SOURCES_INTRO =
  'Connect the tools your team works in, so an automation can start when something happens there. Each connection is one address in the other tool; Orvane checks the signature on every call.';
/**
 * Names the same four tools as `SOURCE_GUIDES`, so a new guide needs its tool added here as well.
 */
export const NOT_A_SOURCE_MANAGER =
  'Only admins connect event sources. Ask one of them if an automation needs Slack, Sentry, Notion or Teams.';
export const NO_SOURCES = 'Nothing is connected yet.';

/**
 * The steps come in two lists because the address to paste into the other tool exists only once
 * the connection is made. What has to be copied from the tool comes before that, what needs the
 * address after it.
 */
interface SourceGuide {
  kind: TriggerKind;
  label: string;
  /** What the other tool calls the secret that is pasted here. */
  secret?: string;
  /**
   * One sentence on which events arrive, to help a person choose.
   */
  brings: string;
  /** The steps until the connection is made, and those that follow. */
  before: readonly string[];
  after: readonly string[];
}

/**
 * One guide for each kind, since `guideOf` takes the first that matches. Notion has no `secret`:
 * its token travels the other way, from the connection back into Notion. Teams asks for a callback
 * URL before there is one, so its first steps use a placeholder that the later ones replace. The
 * steps quote the menus of the other tools word for word and have to follow them when they change.
 */
export const SOURCE_GUIDES: readonly SourceGuide[] = [
  {
    kind: 'slack',
    label: 'Slack',
    secret: 'Signing Secret',
    brings: 'Messages in channels and mentions of the app.',
    before: [
      'Create an app at https://api.slack.com/apps (From scratch), in your workspace.',
      'Basic Information → App Credentials: copy the Signing Secret and paste it here.',
    ],
    after: [
      'In the app: Event Subscriptions → turn it on and paste the address as the Request URL. Slack checks it at once.',
      'Under Subscribe to bot events add message.channels and app_mention.',
      'OAuth & Permissions → Bot Token Scopes: add channels:history and app_mentions:read, then Install to Workspace.',
      'Invite the app to each channel it should watch: /invite @yourapp.',
    ],
  },
  {
    kind: 'sentry',
    label: 'Sentry',
    secret: 'Client Secret',
    brings: 'Alert rules that fire, and issues created or resolved.',
    before: [
      'In Sentry: Settings → Developer Settings → New Internal Integration.',
      'Copy its Client Secret and paste it here.',
    ],
    after: [
      'In the integration: put the address as the Webhook URL.',
      'Under Webhooks turn on Alert Rule Action and Issue, then save.',
      "In a project's alert rule, add the action Send a notification via <your integration>.",
    ],
  },
  {
    kind: 'notion',
    label: 'Notion',
    brings: 'Pages created, and their properties or content changed.',
    before: [
      'Create an integration at https://www.notion.so/my-integrations and share the pages or databases it should watch with it. Notion has nothing to paste here.',
    ],
    after: [
      'In the integration: Webhooks → Create a subscription, paste the address and pick the events.',
      "Notion then sends a verification token. It appears on this connection below: copy it back into Notion's Verify.",
    ],
  },
  {
    kind: 'teams',
    label: 'Teams',
    secret: 'Security token',
    brings: 'People @mentioning the webhook in a channel.',
    before: [
      'In Teams: the channel → Manage channel → Apps → Create an outgoing webhook. Give it a name; for the callback URL put https://example.com for now.',
      'Copy the security token Teams shows and paste it here.',
    ],
    after: [
      "In Teams, change the outgoing webhook's callback URL to the address above.",
      '@mention the webhook in the channel. Orvane answers at once: it started the automation, or nothing matched.',
    ],
  },
];

/**
 * Undefined for a kind that has no guide, so the caller has to allow for that.
 */
export const guideOf = (kind: TriggerKind) => SOURCE_GUIDES.find((guide) => guide.kind === kind);

/**
 * Keeps the order of the given sources and leaves their array as it is. The list is empty when
 * none is of the kind.
 */
export const sourcesOfKind = <Source extends EventSource>(sources: readonly Source[], kind: TriggerKind) =>
  sources.filter((source) => source.kind === kind);

/**
 * The caller brings the format for the time. It is not called for a source without a last event.
 */
export const lastEventWords = ({ last_at }: EventSource, format: (time: string) => string) =>
  last_at ? `Last event ${format(last_at)}` : 'No event yet';

/**
 * Zero gets words of its own; other counts leave the choice between singular and plural to
 * `counted`.
 */
export const usesInWords = (count: number) => (count === 0 ? 'Not used yet' : `Used by ${counted(count, 'trigger')}`);

/** The address that a text holds, when it is one of the web. */
export function safeUrl(text: string): string | undefined {
  // `new URL` throws on text that is no absolute address, such as "example.com/a" without its
  // scheme.
  try {
    const { protocol, href } = new URL(text);
    // Other schemes parse as well, for instance "mailto:" and "javascript:", and must not end up
    // in a link.
    return protocol === 'https:' || protocol === 'http:' ? href : undefined;
  } catch {
    return undefined;
  }
}
