/** A screen elsewhere that somebody wants to sign in on, as the person who is to approve it sees it. */
export interface PhoneApproval {
  user_agent: string;
  ip: string;
  created_at: string;
  /** The request comes from this phone's network. */
  same_network: boolean;
  /** The password was typed there already. */
  second_step: boolean;
  /** One of them is shown on that screen, and goes back as it came. As a text it may begin with a zero. */
  numbers: (number | string)[];
}

export type ApprovalDecision = { decision: 'approve'; number: number | string } | { decision: 'deny' };

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /me/phone-approvals/{code}': { answer: PhoneApproval };
    'POST /me/phone-approvals/{code}': { body: ApprovalDecision; answer: void };
  }
}
