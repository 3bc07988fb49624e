// The answers to an agent that asks for a project's secrets. What comes of them arrives in the log.
import { ARRIVED } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { logSays } from '@/core/hub/threads/arrivals';
import { KIND } from '@/core/session/log/log-event';

/** `to_sessions`: every new session of the project gets it. */
type SecretAnswer = { value: string; to_sessions: boolean } | { decline: true };

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /threads/{id}/secret-requests/{request_id}': { body: SecretAnswer; answer: void };
    'POST /threads/{id}/secrets-consents/{consent_id}': { body: { allow: boolean }; answer: void };
  }
}

export const useAnswerSecret = (id: string) =>
  useChange({
    run({ requestId, ...body }: SecretAnswer & { requestId: string }, client, once) {
      const wanted = 'decline' in body ? 'declined' : 'given';
      const arrival = logSays(client, id, KIND.secretRequest, ({ request_id, state }) =>
        request_id === requestId && state === wanted ? ARRIVED : undefined,
      );
      // Nothing may keep the secret. The time stands in its place, as the next try may bring another one.
      return once(arrival, Date.now(), () =>
        unwrap(
          api.POST('/threads/{id}/secret-requests/{request_id}', {
            params: { path: { id, request_id: requestId } },
            body,
          }),
        ),
      );
    },
    secret: true,
  });

export const useAnswerSecretsConsent = (id: string) =>
  useChange({
    send: ({ consentId, allow }: { consentId: string; allow: boolean }) =>
      api.POST('/threads/{id}/secrets-consents/{consent_id}', {
        params: { path: { id, consent_id: consentId } },
        body: { allow },
      }),
    arrival: (client, { consentId, allow }) =>
      logSays(client, id, KIND.secretsConsent, ({ consent_id, state }) =>
        consent_id === consentId && state === (allow ? 'allowed' : 'declined') ? ARRIVED : undefined,
      ),
  });
