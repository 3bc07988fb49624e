/** Sorts texts as people of the phone's language do. Made once: making a collator takes a phone milliseconds. */
export const byLocale = new Intl.Collator().compare;
