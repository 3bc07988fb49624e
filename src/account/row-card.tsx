import type { ReactNode } from 'react';
import { Children, Fragment } from 'react';

import { RowDivider } from '@/ui/components/list-row';
import { Surface } from '@/ui/components/surface';

/** A card of rows, with a line between each two. */
export const RowCard = ({ children }: { children: ReactNode }) => (
  <Surface>
    {Children.toArray(children).map((row, place) => (
      <Fragment key={place}>
        {place > 0 && <RowDivider />}
        {row}
      </Fragment>
    ))}
  </Surface>
);
