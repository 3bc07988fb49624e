// The answers to an agent that asks for a project's secrets. What comes of them arrives in the log.
import { api } from '@/core/hub/client/api';
import { useChange } from '@/core/hub/use-change';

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
    send: ({ requestId, ...body }: SecretAnswer & { requestId: string }) =>
      api.POST('/threads/{id}/secret-requests/{request_id}', {
        params: { path: { id, request_id: requestId } },
        body,
      }),
    arrival: 'A question is answered once.',
    secret: true,
  });

export const useAnswerSecretsConsent = (id: string) =>
  useChange({
    send: ({ consentId, allow }: { consentId: string; allow: boolean }) =>
      api.POST('/threads/{id}/secrets-consents/{consent_id}', {
        params: { path: { id, consent_id: consentId } },
        body: { allow },
      }),
    arrival: 'A question is answered once.',
  });
