/** Instructions and files that an agent can call on. In a message it is "$" and the name. */
export interface Skill {
  /** The only one of its list with this name. */
  name: string;
  /** May be empty. */
  description: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /projects/{id}/skills': { answer: { skills: Skill[] } };
    'GET /machines/{id}/skills': { query: { account?: string }; answer: { skills: Skill[] } };
  }
}
