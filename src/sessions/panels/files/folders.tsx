/*
 * Draws the tree of a repository from one listing per open folder, joined with the statuses of
 * uncommitted files. `treeRows` turns these into rows; pressing a folder reports it to the parent,
 * which owns `open`, and the longer list then brings one more query. Pressing a file opens it, and
 * a long press on a row opens a menu.
 */
import { useQueries } from '@tanstack/react-query';
import { useState } from 'react';

import { threadFilesQuery } from '@/core/hub/threads/queries';
import { go } from '@/shell/go';
import type { EntryRow } from '@/ui/code/file-tree';
import { treeRows } from '@/ui/code/file-tree';
import { withStates } from '@/ui/components/feedback/query-states';
import { RowList } from '@/ui/components/lists/row-list';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { useKept } from '@/ui/hooks/use-kept';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { copyPath } from '../copy-path';
import { withAdvice } from '../git/git-advice';
import { fileHref } from '../panel-links';

import { TreeRowView } from './tree-row-view';
import { useStatuses } from './use-statuses';

interface FoldersProps {
  id: string;
  repo: string;
  /** Open folders inside a closed one stay here, and are open again with it. */
  open: readonly string[];
  onToggle: (folder: string) => void;
}

/** The tree of a working copy, read one folder at a time. */
export function Folders({ id, repo, open, onToggle }: FoldersProps) {
  const statuses = useStatuses(id, repo);
  // '' is the root and must stay first: `listings` has the same order as `folders`, and
  // `listings[0]` is read as the root below.
  const folders = ['', ...open];
  const listings = useQueries({
    queries: folders.map((folder) => threadFilesQuery(id, folder, repo)),
    subscribed: useFocused(),
  });

  // Undefined while a folder is still loading, when its answer is no listing of entries, and for a
  // folder that is not open, where `indexOf` gives -1.
  function entriesOf(folder: string) {
    const listing = listings[folders.indexOf(folder)]?.data;
    return listing && 'entries' in listing ? listing.entries : undefined;
  }

  // The root alone decides whether a state stands in place of the tree. For a folder further down,
  // `treeRows` just gets undefined entries.
  const root = withAdvice({ data: entriesOf(''), error: listings[0]?.error ?? null });
  const items = withStates(root, () => treeRows(entriesOf, new Set(open), statuses));

  const [picked, pick] = useState<EntryRow>();
  // `picked` is emptied as the menu closes, so the menu takes its title and path from the kept
  // value.
  const menu = useKept(picked);
  const path = menu.value?.path ?? '';
  const openFile = (file: string) => go.to(fileHref(id, file, repo));
  const press = (row: EntryRow) => (row.dir ? onToggle(row.path) : openFile(row.path));

  return (
    <>
      <RowList
        testID="file-tree"
        items={items}
        draw={(row) => <TreeRowView row={row} onPress={press} onLongPress={pick} />}
        onRefresh={() => listings.map(({ refetch }) => refetch())}
      />
      <ActionMenu
        open={menu.open}
        onClose={() => pick(undefined)}
        title={menu.value?.name}
        subtitle={path}
        actions={[
          { id: 'copy-path', label: 'Copy path', icon: 'copy', onPress: () => copyPath(path) },
          { id: 'open', label: 'Open', icon: 'file', hidden: menu.value?.dir, onPress: () => openFile(path) },
        ]}
      />
    </>
  );
}
