let collator: Intl.Collator | undefined;

/**
 * Sorts texts as people of the phone's language do. The collator is made when it is first used, as that takes a phone
 * milliseconds.
 */
export const byLocale = (a: string, b: string) => (collator ??= new Intl.Collator()).compare(a, b);
