// What the phone keeps in files of its own: one JSON object each.
import { readDocument, setDocumentAside, writeDocument } from '@/platform/documents';

import type { WireRecord } from './wire-data';
import { isRecord } from './wire-data';

/** Empty when there is no such file. One that cannot be read is kept under another name. */
export function readJsonDocument(name: string): WireRecord {
  try {
    const text = readDocument(name);
    if (text === null) return {};
    const kept: unknown = JSON.parse(text);
    if (isRecord(kept)) return kept;
  } catch {
    // The same as a file that holds something else.
  }
  try {
    setDocumentAside(name);
  } catch {
    // Nothing on the phone can be read or written.
  }
  return {};
}

/** Throws when the phone is full. What the file held before is then still there. */
export const writeJsonDocument = (name: string, content: object) => writeDocument(name, JSON.stringify(content));
