import { StyleSheet } from 'react-native';

import { mostColumns } from '@/ui/code/code-lines';
import { useCodeSize } from '@/ui/code/code-size';
import { DiffLine, gutterColumns } from '@/ui/code/diff-line';
import { diffRows, fileDeeds } from '@/ui/code/diff-rows';
import { LineScroller } from '@/ui/code/line-scroller';
import type { DiffFile } from '@/ui/code/parse-diff';
import { Detail } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { DIFF_TEXT } from './diff-text';

/** The lines of a changed file, and what else happened to it. */
export function DiffLines({ file }: { file: DiffFile }) {
  const { c } = useTheme();
  const size = useCodeSize();
  const rows = diffRows(file);
  const note = fileDeeds(file) || (file.binary ? DIFF_TEXT.binary : rows.length === 0 && DIFF_TEXT.none);
  return (
    <>
      {!!note && <DiffNote>{note}</DiffNote>}
      {rows.length > 0 && (
        <LineScroller
          rows={rows}
          draw={(row, at) => <DiffLine key={at} row={row} numbers="both" size={size} c={c} />}
          rowHeight={size.row}
          width={Math.ceil((gutterColumns('both') + mostColumns(rows)) * size.column)}
        />
      )}
    </>
  );
}

export const DiffNote = ({ children }: { children: string }) => <Detail style={styles.note}>{children}</Detail>;

const styles = StyleSheet.create({ note: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md } });
