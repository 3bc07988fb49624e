/** For where the number of files is not known. */
export const ATTACH_FILES_LABEL = 'Attach these to the created issue';
