/** How much waits for each account that a session belongs to. */
export interface AccountsAnswer {
  accounts: { active: boolean; attention: number }[];
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /auth/accounts': { answer: AccountsAnswer };
  }
}
