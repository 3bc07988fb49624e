// How an agent touched a file, as a kind and in words.
import type { TouchedFile } from '@/data/sessions/records';
import { capitalised } from '@/lib/capitalised';
import type { BadgeTone } from '@/ui/components/marks/badge';
import type { IconName } from '@/ui/components/marks/icon-paths';

export const FILE_KINDS = ['new', 'edited', 'read', 'found', 'searched'] as const;
export type FileKind = (typeof FILE_KINDS)[number];

export const KIND_NAMES: Record<FileKind, string> = {
  new: 'New',
  edited: 'Edited',
  read: 'Read',
  found: 'Found',
  searched: 'Searched',
};
export const KIND_TONE: Record<FileKind, BadgeTone> = {
  new: 'success',
  edited: 'warning',
  read: 'accent',
  found: 'neutral',
  searched: 'review',
};
export const KIND_ICON: Record<FileKind, IconName> = {
  new: 'plus',
  edited: 'pencil',
  read: 'book',
  found: 'search',
  searched: 'search',
};

export function fileKind({ edits, created, reads, seen }: TouchedFile): FileKind {
  if (edits > 0) return created ? 'new' : 'edited';
  if (reads > 0) return 'read';
  return seen > 0 ? 'found' : 'searched';
}

export function kindCounts(files: TouchedFile[]) {
  const counts = { new: 0, edited: 0, read: 0, found: 0, searched: 0 };
  for (const file of files) counts[fileKind(file)] += 1;
  return counts;
}

const times = (count: number) => (count === 1 ? 'once' : count === 2 ? 'twice' : `${count} times`);

/** "Read 3 times, edited once" */
export function touchedWords({ reads, edits, created, seen, searches }: TouchedFile) {
  const touches = [
    ['read', reads],
    [created ? 'written' : 'edited', edits],
    ['found by a search', seen],
    ['searched', searches],
  ] as const;
  return capitalised(touches.flatMap(([how, count]) => (count > 0 ? `${how} ${times(count)}` : [])).join(', '));
}
