/*
 * Shows one folder of the branch on show as a list of rows, under a branch row and a trail of
 * crumbs. The folder is held by the parent: a tap on a subfolder, a crumb or the back key calls
 * onOpenFolder, and the new folder prop then changes both the query and the list's key. Files
 * leave the pane for a page of their own. Until the copy is ready the query stays off and paneList
 * keeps the list blank.
 */
import { useQuery } from '@tanstack/react-query';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { crumbsOf, sortedTree } from '@/data/ovgit/folders';
import { joinPath } from '@/data/repositories/browse';
import { repositoryTreeQuery } from '@/data/repositories/queries';
import type { RepositoryEntry } from '@/data/repositories/records';
import { go } from '@/shell/go';
import { parentOf } from '@/ui/code/file-paths';
import { Press } from '@/ui/components/keys/press';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import type { ListRowProps } from '@/ui/components/lists/list-row';
import { Surface } from '@/ui/components/pages/surface';
import { Aside, Txt } from '@/ui/components/text/txt';
import { useBackKey } from '@/ui/hooks/use-back-key';
import { SPACE } from '@/ui/theme/tokens';

import { BranchRow } from './branch-picker';
import { CardList } from './card-list';
import type { Copy } from './copy';
import { paneList } from './copy';

interface CodePaneProps {
  copy: Copy;
  folder: string;
  onOpenFolder: (path: string) => void;
  onChangeBranch: () => void;
}

/** The files of a branch, one folder at a time. */
export function CodePane({ copy, folder, onOpenFolder, onChangeBranch }: CodePaneProps) {
  const { id, ref, ready } = copy;
  // At the top the folder is '' and the hook gets false, so the back key is not taken here and can
  // leave the screen. In any other folder it climbs one level.
  useBackKey(folder !== '' && (() => onOpenFolder(parentOf(folder))));
  const entries = useQuery({ ...repositoryTreeQuery(id, ref, folder), enabled: ready, select: sortedTree });

  // A folder replaces the rows in place, while a file goes to another page. Whatever is not a
  // 'dir' is opened as a file.
  function open({ name, type }: RepositoryEntry) {
    const path = joinPath(folder, name);
    if (type !== 'dir') return go.to({ pathname: '/ovgit/file', params: { id, ref, path } });
    // The new rows appear where the old ones were, so the second half of a double tap could open
    // something in the folder just entered. Taps are held before the folder changes.
    holdTaps();
    onOpenFolder(path);
  }

  const entryRow = (entry: RepositoryEntry): ListRowProps => ({
    testID: `entry-${entry.name}`,
    icon: entry.type === 'dir' ? 'folder' : 'file',
    title: entry.name,
    chevron: true,
    onPress: () => open(entry),
  });

  return (
    <CardList
      // Each folder opens at its top.
      key={folder}
      {...paneList(copy, entries)}
      rowOf={entryRow}
      above={
        <>
          <Surface>
            <BranchRow testID="change-branch" branch={ref} role="Branch" onPress={onChangeBranch} />
          </Surface>
          <Crumbs folder={folder} onOpen={onOpenFolder} />
        </>
      }
    />
  );
}

/**
 * The crumb whose path equals the folder is plain text, since it is already open; those before it
 * are keys followed by a slash. The top has the path '', hence the fallback 'top' in its test id.
 */
function Crumbs({ folder, onOpen }: { folder: string; onOpen: (path: string) => void }) {
  return (
    <View testID="crumbs" style={styles.crumbs}>
      {crumbsOf(folder).map(({ label, path }) =>
        path === folder ? (
          <Txt key={path} variant="smallStrong" style={styles.crumb}>
            {label}
          </Txt>
        ) : (
          <Fragment key={path}>
            <Press
              testID={`crumb-${path || 'top'}`}
              accessibilityLabel={label}
              hitSlop={SPACE.sm}
              onPress={() => onOpen(path)}
              style={styles.crumb}
            >
              <Txt variant="smallStrong" tone="accent">
                {label}
              </Txt>
            </Press>
            <Aside>{' / '}</Aside>
          </Fragment>
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  crumbs: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  crumb: { flexShrink: 1, padding: SPACE.xs },
});
