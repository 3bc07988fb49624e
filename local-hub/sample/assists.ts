// Conversations with the assistant that drafts issues. There are none until somebody starts one.
import type { IssueAssistRecord } from '@/data/assists/records';

export interface HubAssist {
  ownerId: string;
  record: IssueAssistRecord;
  /** While the assistant works: when its answer is there, in ms. */
  answerAt?: number;
  /** The keys of the drafts whose creation has failed once. */
  failed: string[];
}

export const sampleAssists = () => ({ assists: [] as HubAssist[] });
