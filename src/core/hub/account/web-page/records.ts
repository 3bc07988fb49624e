export interface NewPassword {
  /** From the e-mail. */
  token: string;
  password: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /auth/email/verify': { body: { token: string }; answer: void };
    'POST /auth/password/reset': { body: { email: string }; answer: void };
    'POST /auth/password/reset/complete': { body: NewPassword; answer: void };
    'GET /auth/google/link': { answer: { email: string } };
    'POST /auth/google/link/confirm': { answer: void };
    'POST /auth/google/link/mail': { answer: void };
    'POST /auth/google/link/verify': { body: { token: string }; answer: void };
    'DELETE /me/identities/google': { answer: void };
  }
}
