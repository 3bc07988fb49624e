/** Facts on one line, "Done · 12s", without those that are not there. */
export const dotted = (...parts: (string | false | null | undefined)[]) => parts.filter(Boolean).join(' · ');
