import { cutAtWords } from '@/ui/code/code-lines';

/** Cuts a text at what somebody searched for, which is one piece even with blanks in it. */
export const highlightParts = (text: string, query: string) => cutAtWords(text, [query.trim()]);
