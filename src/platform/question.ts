export interface Question<Id extends string> {
  title: string;
  message?: string;
  /** Android shows three keys at most, and one of them cancels. */
  keys: readonly [QuestionKey<Id>] | readonly [QuestionKey<Id>, QuestionKey<Id>];
  /** What the key that cancels says. */
  cancel?: string;
}

export interface QuestionKey<Id extends string> {
  id: Id;
  label: string;
  danger?: boolean;
}
