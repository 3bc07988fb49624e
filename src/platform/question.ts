export interface Question<Id extends string> {
  title: string;
  message?: string;
  /** Android shows three keys at most, and one of them cancels. Without any the person is only told. */
  keys: readonly [] | readonly [QuestionKey<Id>] | readonly [QuestionKey<Id>, QuestionKey<Id>];
  /** What the key that cancels says. */
  cancel?: string;
}

export interface QuestionKey<Id extends string> {
  id: Id;
  label: string;
  danger?: boolean;
}
