import type { ReactNode } from 'react';
import { createContext } from 'react';

/** What one kind of text draws in its own way, as a chat message draws its mentions. */
export interface OwnInlines {
  /** Draws a stretch of plain words that stands in no link. */
  drawText: (text: string) => ReactNode;
  openLink: (href: string) => void;
}

export const OwnInlinesContext = createContext<OwnInlines | null>(null);
