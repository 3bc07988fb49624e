// A session asks before it works on another computer than its own.

export const deviceAskQuestion = (computer: string) => `May this session work on ${computer}?`;

/**
 * Tells the person what a yes gives away before they decide, so it has to stay in step with what
 * the permission covers.
 */
export const DEVICE_ASK_WHY =
  "Its agent could use that computer's simulators and emulators, and start sessions or scheduled runs there, which run on that computer. Apps in an iOS Simulator run on that Mac as you and can read your files; an Android emulator reaches that computer's localhost. You can take it back later from this session.";

export const DEVICE_ASK_ALLOW = 'Allow';
export const DEVICE_ASK_DENY = "Don't allow";

export const DEVICE_ALLOWED_TITLE = 'Other computers';
export const deviceAllowedWords = (computer: string) => `This session may work on ${computer}`;
export const DEVICE_ALLOWED_REMOVE = 'Remove';
/**
 * Names the button by its label, so it has to change together with DEVICE_ALLOWED_REMOVE.
 */
export const DEVICE_ALLOWED_HINT = 'Remove takes it back: the agent asks again before it works there.';
