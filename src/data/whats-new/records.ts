/** What is new in one release of the product. */
export interface WhatsNewNote {
  id: string;
  /** "YYYY-MM-DD" */
  date: string;
  title: string;
  items: string[];
  /** The person has not dismissed it. */
  unseen: boolean;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /whats-new': { answer: { notes: WhatsNewNote[] } };
    'POST /whats-new/seen': { answer: void };
  }
}
