// The tree that a markdown text is read into.

export type MarkdownBlock =
  | { type: 'paragraph'; inlines: MarkdownInline[] }
  | { type: 'heading'; level: number; inlines: MarkdownInline[] }
  | { type: 'code'; lang: string; text: string }
  | MarkdownList
  | { type: 'quote'; inlines: MarkdownInline[] }
  | MarkdownTable
  | { type: 'rule' };

export interface MarkdownList {
  type: 'list';
  ordered: boolean;
  /** The items were written with blank lines between them. */
  loose: boolean;
  items: MarkdownItem[];
}

export interface MarkdownItem {
  /** The number of an item in a numbered list, as it is shown. */
  number?: string;
  /** Given for a task: whether it is done. */
  done?: boolean;
  blocks: MarkdownBlock[];
}

export interface MarkdownTable {
  type: 'table';
  aligns: (ColumnAlign | undefined)[];
  header: MarkdownInline[][];
  /** Each row has one cell for each column. */
  rows: MarkdownInline[][][];
}

export type ColumnAlign = 'left' | 'center' | 'right';

export type MarkdownInline =
  | { type: 'text'; text: string }
  | { type: 'code'; text: string }
  | { type: 'strong'; children: MarkdownInline[] }
  | { type: 'em'; children: MarkdownInline[] }
  | MarkdownLinkNode
  | { type: 'file'; path: string; line?: number; children: MarkdownInline[] };

export interface MarkdownLinkNode {
  type: 'link';
  /** Begins with http://, https:// or mailto:, and nothing else. */
  href: string;
  children: MarkdownInline[];
}
