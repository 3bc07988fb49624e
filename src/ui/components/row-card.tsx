import type { RowsProps } from './rows';
import { Rows } from './rows';
import { Surface } from './surface';

/** A card of rows, with a line between each two. */
export const RowCard = ({ testID, ...rows }: RowsProps & { testID?: string }) => (
  <Surface testID={testID}>
    <Rows {...rows} />
  </Surface>
);
