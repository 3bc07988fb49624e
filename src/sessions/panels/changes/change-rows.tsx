/*
 * Draws two kinds of row in the list of changes: a changed file, and the heading of a repository.
 * Both take what they show from items that are already worked out, and neither keeps state.
 * `FILE_INSET` adds up the space left of a file's name, so it has to follow the padding and gap of
 * the file style.
 */
import { StyleSheet, View } from 'react-native';

import { DiffCounts } from '@/ui/code/diff-counts';
import { baseNameOf, parentOf } from '@/ui/code/file-paths';
import { StatusMark } from '@/ui/code/status-mark';
import { RowPress } from '@/ui/components/lists/row-press';
import { Icon } from '@/ui/components/marks/icon';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { HIT, ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { ChangedFile, ChangeItem, LineCounts } from './change-items';

/** Where the name of a changed file starts. */
export const FILE_INSET = SPACE.lg + 22 + SPACE.md;

interface ChangedFileRowProps {
  file: ChangedFile;
  /**
   * Missing when the text of the file is not in the diff; the row then shows no numbers.
   */
  counts?: LineCounts;
  onPress: () => void;
}

/**
 * Splits the path into a name and a fainter folder below it. The folder is cut at its head, so the
 * part nearest to the file stays readable. Screen readers get the whole path and the status, since
 * the strike through a deleted name is not spoken.
 */
export function ChangedFileRow({ file: { path, status }, counts, onPress }: ChangedFileRowProps) {
  const { c } = useTheme();
  const folder = parentOf(path);
  const deleted = status === 'deleted';
  // The counts are left out when they add up to 0, as for a file that was only renamed, so no
  // empty pair of numbers is drawn.
  return (
    <RowPress
      testID={`changed-${path}`}
      accessibilityLabel={`${path}, ${status}`}
      onPress={onPress}
      style={styles.file}
    >
      <StatusMark status={status} />
      <View style={styles.rest}>
        <Txt numberOfLines={1} tone={deleted ? 'muted' : 'text'} style={deleted && styles.struck}>
          {baseNameOf(path)}
        </Txt>
        <Line variant="monoSmall" tone="faint" numberOfLines={1} ellipsizeMode="head" text={folder} />
      </View>
      {counts && counts.added + counts.removed > 0 && <DiffCounts {...counts} />}
      <Icon name="chevronRight" color={c['color-faint']} />
    </RowPress>
  );
}

/**
 * `Extract` narrows the item to the repository kind, so a caller has to check `kind` before it can
 * draw this.
 */
export function RepoHeading({ item }: { item: Extract<ChangeItem, { kind: 'repo' }> }) {
  const { c } = useTheme();
  const { repo, branch, base, files, added, removed } = item;
  // The counts follow the number of files shown: a repository whose only changes are hidden tests
  // has none. An empty base drops its arrow too, and leaves the branch alone on the line.
  return (
    <View style={styles.repo}>
      <View style={styles.line}>
        <Icon name="branch" size={ICON.sm} color={c['color-muted']} />
        <Txt variant="caps" tone="muted" numberOfLines={1} accessibilityRole="header" style={styles.rest}>
          {repo}
        </Txt>
        {files > 0 && <DiffCounts added={added} removed={removed} size="caption" />}
      </View>
      <View style={styles.line}>
        <Txt variant="monoSmall" tone="faint" numberOfLines={1} style={styles.branch}>
          {branch}
        </Txt>
        {base !== '' && <Txt variant="monoSmall" tone="faint" numberOfLines={1} style={styles.base}>{`← ${base}`}</Txt>}
      </View>
    </View>
  );
}

/**
 * On the second line of a heading the branch shrinks and the base does not, so a long branch is
 * cut first. The base is held to half the width, which leaves room for the branch when both are
 * long.
 */
const styles = StyleSheet.create({
  file: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    minHeight: HIT + 8,
    paddingLeft: SPACE.lg,
    paddingRight: SPACE.md,
    paddingVertical: SPACE.xs,
  },
  rest: { flex: 1 },
  branch: { flexShrink: 1 },
  base: { flexShrink: 0, maxWidth: '50%' },
  struck: { textDecorationLine: 'line-through' },
  repo: { gap: SPACE.xxs, paddingHorizontal: SPACE.lg, paddingTop: SPACE.lg, paddingBottom: SPACE.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
});
