import { createContext } from 'react';

/** Opens the files that links in a text name. */
export interface FileLinkOpener {
  canOpen(path: string): boolean;
  open(path: string, line?: number): void;
}

/** A screen provides it for the texts inside; without it, file links are plain text. */
export const FileLinksContext = createContext<FileLinkOpener | undefined>(undefined);
