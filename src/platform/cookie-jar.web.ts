/** A page cannot remove a session's cookie. The hub does when it ends that session. */
export const clearCookieJar = async () => {};
