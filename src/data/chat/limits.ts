// What one chat message may hold.

/** In UTF-16 units, as inputs count. */
export const MESSAGE_MAX_LENGTH = 10_000;

export const CHAT_FILES_MAX = 10;
export const CHAT_FILE_MAX_BYTES = 20 * 1024 * 1024;
