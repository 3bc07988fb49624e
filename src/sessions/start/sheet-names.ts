export const START_SHEETS = [
  'project',
  'device',
  'scope',
  'worktree',
  'model',
  'mode',
  'also',
  'base',
  'work',
  'repos',
] as const;

export type StartSheet = (typeof START_SHEETS)[number];

/** Opens one of the form's sheets, or none. */
export type OpenSheet = (sheet: StartSheet | undefined) => void;
