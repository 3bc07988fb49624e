import type { ReactElement } from 'react';

import type { Read } from '@/ui/components/feedback/query-states';
import { withStates } from '@/ui/components/feedback/query-states';
import { CardCell, inCard } from '@/ui/components/lists/card-cell';
import type { ListRowProps } from '@/ui/components/lists/list-row';
import { ListRow, TITLE_INSET } from '@/ui/components/lists/list-row';
import { RowList } from '@/ui/components/lists/row-list';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import type { PullProps } from '@/ui/components/pages/pull-to-refresh';
import { SPACE } from '@/ui/theme/tokens';

interface CardListProps<Value> extends PullProps {
  read: Read<readonly Value[]>;
  /** Called only for the rows that are drawn. */
  rowOf: (value: Value) => ListRowProps;
  /** Blocks above the card. */
  above?: ReactElement;
  empty?: ReactElement;
}

/** A list of the hub as one card of rows, however long it is. */
export function CardList<Value>({ read, rowOf, above, ...list }: CardListProps<Value>) {
  // The rows hold nothing of their own, so their places serve as keys.
  const items = withStates(read, (values) =>
    inCard(values.map((value, at) => ({ kind: 'row' as const, key: String(at), value }))),
  );
  return (
    <RowList
      testID="card-list"
      items={items}
      header={above && <PageBlocks>{above}</PageBlocks>}
      draw={({ value, first, last }) => {
        const row = rowOf(value);
        return (
          <CardCell first={first} last={last} inset={row.icon ? TITLE_INSET : SPACE.lg}>
            <ListRow {...row} />
          </CardCell>
        );
      }}
      {...list}
    />
  );
}
