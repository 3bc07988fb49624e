// The plan of a session, which the hub makes of the agent's to-do lists. Times are ISO texts.

export interface PlanStep {
  id: string;
  text: string;
  status: 'pending' | 'in_progress' | 'completed';
  /** What the agent says it is doing for the step. */
  doing?: string;
  started_at?: string;
  done_at?: string;
}

export interface PlanList {
  started_at: string;
  /** When another list took its place. */
  ended_at?: string;
  steps: PlanStep[];
}

export interface ThreadPlan {
  seq: number;
  current?: PlanList;
  /** The lists that were replaced. */
  earlier: PlanList[];
}
