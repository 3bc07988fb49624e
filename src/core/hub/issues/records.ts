export type IssueState = 'todo' | 'in_progress' | 'in_review' | 'done' | 'cancelled';
export type IssuePriority = 'urgent' | 'high' | 'medium' | 'low' | 'none';

export interface IssueFilter {
  states?: IssueState[];
  priorities?: IssuePriority[];
  sort?: 'newest' | 'priority' | 'updated' | 'manual';
  assignee_id?: string;
  milestone_id?: string;
  label_id?: string;
  repository_id?: string;
  by_agent_id?: string;
  q?: string;
}
