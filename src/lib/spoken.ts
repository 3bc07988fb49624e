/** What a row says, for a screen reader: "Weekly report, Done, unread". A label takes the place of the words in it. */
export const spoken = (...parts: (string | number | false | null | undefined)[]) => parts.filter(Boolean).join(', ');
