import { CONSENT_WORDS, consentAnswered, consentOutcome, consentQuestion } from '@/core/session/asks/secrets-consent';
import { useAnswerSecretsConsent } from '@/data/sessions/secrets';
import { Caption } from '@/ui/components/text/txt';

import type { RowOf } from '../conversation-row';
import { QuietLine } from '../quiet-line';
import { useRowActions } from '../row-actions';

import { AnswerKeys, AskCard } from './ask-card';

/** The agent wants into another project, and so to its secrets. */
export function SecretsConsentCard({ row: { key, consent } }: { row: RowOf<'consent'> }) {
  const answer = useAnswerSecretsConsent(useRowActions().threadId);
  const state = consentAnswered(consent, answer.isSuccess ? answer.variables.allow : undefined);
  const question = consentQuestion(consent);

  if (state !== 'open') {
    const icon = state === 'allowed' ? 'check' : 'lock';
    return <QuietLine icon={icon} text={question} after={consentOutcome(consent, state)} lines={0} />;
  }
  return (
    <AskCard testID={`consent-${key}`} icon="key" head={question} variant="small">
      <AnswerKeys
        yes={{ label: CONSENT_WORDS.allow, testID: `consent-allow-${key}` }}
        no={{ label: CONSENT_WORDS.decline, testID: `consent-decline-${key}` }}
        error={answer.error}
        onAnswer={(allow) => answer.mutateAsync({ consentId: consent.consentId, allow })}
      />
      <Caption>{CONSENT_WORDS.holds}</Caption>
    </AskCard>
  );
}
