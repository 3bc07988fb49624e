/** A page keeps them no longer than itself. */
export const forgetCachedFiles = async () => {};
