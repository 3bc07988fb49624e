// How freely the agent of a session works.

export type PermissionMode = 'ask' | 'accept_edits' | 'auto' | 'full' | 'plan';

/**
 * The type keeps this to one of the `PermissionMode` values. Its entry is the third in `MODES`,
 * which follows display order, so look it up by `value`, not by position.
 */
export const DEFAULT_MODE: PermissionMode = 'auto';

/** In display order. */
export const MODES: readonly { value: PermissionMode; label: string; hint: string }[] = [
  { value: 'ask', label: 'Ask', hint: 'Asks before every edit and command' },
  { value: 'accept_edits', label: 'Edits', hint: 'Edits files freely, asks before commands' },
  { value: 'auto', label: 'Auto', hint: 'Asks only when it judges it should' },
  { value: 'full', label: 'Full', hint: 'Never asks' },
  { value: 'plan', label: 'Plan', hint: 'Reads and proposes a plan; changes nothing' },
];
