/** A drag has ended. On a phone it has already taken the touch from what lay under the finger. */
export function dragEnded() {}
