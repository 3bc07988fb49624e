// What the phone keeps in files of its own: one JSON object each.
import { readDocument, setDocumentAside, writeDocument } from '@/platform/documents';
import { report } from '@/platform/report';

import { quietly } from './quietly';
import type { WireRecord } from './wire-data';
import { isRecord } from './wire-data';

/** Gives an empty record when there is no such file. A file that cannot be read is kept under another name. */
export function readJsonDocument(name: string): WireRecord {
  try {
    const text = readDocument(name);
    if (text === null) return {};
    const kept: unknown = JSON.parse(text);
    if (isRecord(kept)) return kept;
  } catch (error) {
    // A file that holds something else is treated like one that is no JSON.
    report(error, 'read a file of the app');
  }
  void quietly('set an unreadable file aside', () => setDocumentAside(name));
  return {};
}

/** Throws when the phone is full. The file then holds what it held before. */
export const writeJsonDocument = (name: string, content: object) => writeDocument(name, JSON.stringify(content));
