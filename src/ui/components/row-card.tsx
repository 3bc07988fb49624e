import type { RowsProps } from './rows';
import { Rows } from './rows';
import type { SurfaceProps } from './surface';
import { Surface } from './surface';

/** A card of rows, with a line between each two. */
export const RowCard = ({ testID, kind, ...rows }: RowsProps & Pick<SurfaceProps, 'testID' | 'kind'>) => (
  <Surface testID={testID} kind={kind}>
    <Rows {...rows} />
  </Surface>
);
