import type { SurfaceProps } from '@/ui/components/pages/surface';
import { Surface } from '@/ui/components/pages/surface';

import type { RowsProps } from './rows';
import { Rows } from './rows';

/** A card of rows, with a line between each two. */
export const RowCard = ({ testID, kind, ...rows }: RowsProps & Pick<SurfaceProps, 'testID' | 'kind'>) => (
  <Surface testID={testID} kind={kind}>
    <Rows {...rows} />
  </Surface>
);
