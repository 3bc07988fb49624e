/** In a browser the files are gone with the page. */
export const forgetCachedFiles = async () => {};
