/** A browser's dialogs are its own. */
export function setSystemColours() {}
