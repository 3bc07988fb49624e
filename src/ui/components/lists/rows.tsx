import type { ReactElement, ReactNode } from 'react';
import { Children, Fragment } from 'react';

import { RowDivider } from './list-row';

export interface RowsProps {
  children?: ReactNode;
  /** Where the lines start. By default at the title of a row with an icon. */
  inset?: number;
}

/** Rows with a line between each two. A row that is left out must be `false` or `null` here, not draw nothing. */
export const Rows = ({ children, inset }: RowsProps) =>
  (Children.toArray(children) as ReactElement[]).map((row, place) => (
    <Fragment key={row.key}>
      {place > 0 && <RowDivider inset={inset} />}
      {row}
    </Fragment>
  ));
