let collator: Intl.Collator | undefined;

/** Sorts texts as people of the phone's language do. Made at its first use: that takes a phone milliseconds. */
export const byLocale = (a: string, b: string) => (collator ??= new Intl.Collator()).compare(a, b);
