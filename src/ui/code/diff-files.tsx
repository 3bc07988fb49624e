import type { FlashListRef } from '@shopify/flash-list';
import type { ReactElement, ReactNode, Ref } from 'react';
import { useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { counted } from '@/lib/counted';
import type { StateItem } from '@/ui/components/feedback/query-states';
import { RowList } from '@/ui/components/lists/row-list';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import type { PullProps } from '@/ui/components/pages/pull-to-refresh';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { Unfolding } from './diff-file-card';
import { DiffFileCard } from './diff-file-card';
import { lineTotals } from './line-totals';
import type { DiffFile } from './parse-diff';

const OPEN_AT_FIRST = 3;
/** After each step of this many points, a long file draws other lines. */
const STEP = 400;

/** The item at the upper edge of the window, and how much of it lies above the edge. */
interface Passed {
  item: number;
  height: number;
}

/** A part of the page that is drawn only near the window. `kind` names those that look alike. */
export interface PageRow {
  kind: string;
  key: string;
  draw: () => ReactElement;
}

export interface DiffFilesProps extends PullProps {
  /** The changed files. Without them there are no totals either. */
  files?: DiffFile[];
  above?: ReactNode;
  /** The rows after the files. There may be many. */
  below?: readonly PageRow[];
  bottom?: number;
  ref?: Ref<DiffPage>;
}

type FileItem = { kind: 'file'; key: string; file: DiffFile; place: number };
type DiffItem = FileItem | PageRow;
export type DiffPage = FlashListRef<DiffItem | StateItem>;

/** A page with the files of a change and their totals. It may hold hundreds: only those near the window are drawn. */
export function DiffFiles({ files, above, below = [], ref, ...list }: DiffFilesProps) {
  const page = useRef<DiffPage>(null);
  const [passed, setPassed] = useState<Passed>({ item: 0, height: 0 });
  // The page keeps this, not the cards, as a card is used again for other files.
  const [unfoldings, setUnfoldings] = useState<Record<string, Unfolding>>({});
  const head = () => (
    <PageBlocks>
      {above}
      {files && <Totals files={files} />}
    </PageBlocks>
  );
  const items: DiffItem[] = [{ kind: 'above', key: 'above', draw: head }, ...fileItems(files), ...below];

  function follow() {
    const item = page.current?.getFirstVisibleIndex() ?? 0;
    const start = page.current?.getLayout(item)?.y ?? 0;
    const height = Math.floor(((page.current?.getAbsoluteLastScrollOffset() ?? 0) - start) / STEP) * STEP;
    if (item !== passed.item || height !== passed.height) setPassed({ item, height });
  }

  function draw(item: DiffItem) {
    if ('draw' in item) return item.draw();
    return (
      <View style={styles.file}>
        <DiffFileCard
          file={item.file}
          // The first item is what stands above the files.
          hidden={passed.item === item.place + 1 ? passed.height : 0}
          {...(unfoldings[item.key] ?? { open: item.place < OPEN_AT_FIRST, showAll: false })}
          onChange={(unfolding) => setUnfoldings((others) => ({ ...others, [item.key]: unfolding }))}
        />
      </View>
    );
  }

  useImperativeHandle(ref, () => page.current!);
  return <RowList testID="diff-files" ref={page} items={items} draw={draw} onScroll={follow} {...list} />;
}

/** Each file has a card by its path. When a file became a link, git names the path twice, so the key counts them. */
function fileItems(files: DiffFile[] = []): FileItem[] {
  const seen = new Map<string, number>();
  return files.map((file, place) => {
    const before = seen.get(file.path) ?? 0;
    seen.set(file.path, before + 1);
    return { kind: 'file', key: `${before} ${file.path}`, file, place };
  });
}

function Totals({ files }: { files: DiffFile[] }) {
  const { added, removed } = lineTotals(files);
  return (
    <Txt variant="caption" tone="muted">
      {counted(files.length, 'file')} · <Txt variant="caption" tone="success">{`+${added}`}</Txt>{' '}
      <Txt variant="caption" tone="danger">{`−${removed}`}</Txt>
    </Txt>
  );
}

const styles = StyleSheet.create({
  file: { paddingHorizontal: SPACE.lg, paddingBottom: SPACE.sm },
});
