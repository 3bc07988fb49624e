import type { Attachment } from '@/core/session/attachment';
import { attachmentToken } from '../attachment-tokens';

const TOKENS = /\[📎 ([^[\]]+)\]/g;

/** Takes the first token of that name out, with one space beside it. */
export function removeToken(text: string, name: string): string {
  const token = attachmentToken(name);
  let start = text.indexOf(token);
  if (start < 0) return text;
  let end = start + token.length;
  if (text[end] === ' ') end += 1;
  if (end === text.length && text[start - 1] === ' ') start -= 1;
  return text.slice(0, start) + text.slice(end);
}

export const renameToken = (text: string, from: string, to: string) =>
  text.split(attachmentToken(from)).join(attachmentToken(to));

export function insertToken(text: string, at: number, token: string): { text: string; caret: number } {
  const before = text.slice(0, at);
  const after = text.slice(at);
  const start = before + (before === '' || /\s$/.test(before) ? '' : ' ') + token;
  return { text: start + (after.startsWith(' ') ? '' : ' ') + after, caret: start.length + 1 };
}

export interface DraftFile {
  name: string;
  /** "ready" once it is uploaded. */
  state: string;
  attachment?: Attachment;
}

/** The ids of the files that a message with this text sends. */
export const sentAttachments = (text: string, files: DraftFile[]) =>
  files.flatMap(({ name, state, attachment }) =>
    state === 'ready' && attachment && text.includes(attachmentToken(name)) ? [attachment.id] : [],
  );

/** The text cut at its files, to draw each one in its place. A token without a file stays text. */
export function splitByTokens<File extends { name: string }>(text: string, files: File[]): (string | File)[] {
  const parts: (string | File)[] = [];
  let done = 0;
  for (const token of text.matchAll(TOKENS)) {
    const file = files.find(({ name }) => name === token[1]);
    if (!file) continue;
    if (token.index > done) parts.push(text.slice(done, token.index));
    parts.push(file);
    done = token.index + token[0].length;
  }
  if (done < text.length) parts.push(text.slice(done));
  return parts;
}
