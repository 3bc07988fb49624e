import type { ReactNode } from 'react';
import { createContext } from 'react';

/** What a text does in its own way, as a chat message does with its mentions. */
export interface OwnInlines {
  /** Draws a stretch of plain words that stands in no link. */
  drawText: (text: string) => ReactNode;
  openLink: (href: string) => void;
}

export const OwnInlinesContext = createContext<OwnInlines | null>(null);
