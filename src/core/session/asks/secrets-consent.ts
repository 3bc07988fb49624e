// A project's secrets are open only to sessions that a person has let into the project. Here is that question, as the
// log brings it, and its words.
import type { WireRecord } from '@/lib/wire-data';
import { textOf, textsOf } from '@/lib/wire-data';

/** The agent wants to reach a session of another project, or to start one there. */
export const CONSENT_KIND = { reach: 'reach', start: 'start' } as const;
export const CONSENT_STATE = { open: 'open', allowed: 'allowed', declined: 'declined', expired: 'expired' } as const;

export type ConsentState = keyof typeof CONSENT_STATE;

export interface SecretsConsent {
  consentId: string;
  kind: keyof typeof CONSENT_KIND;
  /** The project's name. */
  project: string;
  /** The title of the session to reach, and its id. */
  target: string;
  targetId: string;
  state: ConsentState;
}

export const CONSENT_WORDS = {
  allow: 'Let it in',
  decline: "Don't",
  holds: 'Your answer holds for this session from now on.',
  expired: 'Not answered in time',
} as const;

export const secretsConsentOf = (data: WireRecord): SecretsConsent => ({
  consentId: textOf(data.consent_id),
  kind: data.kind === CONSENT_KIND.reach ? 'reach' : 'start',
  ...textsOf(data, 'project', 'target'),
  targetId: textOf(data.target_id),
  state: Object.values(CONSENT_STATE).find((state) => state === data.state) ?? 'open',
});

export function consentQuestion({ kind, project, target, targetId }: SecretsConsent): string {
  if (kind === 'start') {
    return `This session's agent wants to start a session in ${project}. Let that session into ${project} (it gets ${project}'s secrets)?`;
  }
  const id = targetId && ` (id ${targetId})`;
  return `This session's agent wants to reach session «${target}»${id} in ${project}. Let this session into ${project}?`;
}

/** The state to show: an answer given on this phone counts before the log brings it. */
export function consentAnswered(consent: SecretsConsent, answer?: boolean): ConsentState {
  if (answer === undefined) return consent.state;
  return answer ? 'allowed' : 'declined';
}

export function consentOutcome({ project }: SecretsConsent, state: ConsentState): string {
  const outcomes = {
    open: '',
    allowed: `Let into ${project}`,
    declined: `Not let into ${project}`,
    expired: CONSENT_WORDS.expired,
  };
  return outcomes[state];
}
