import { Children } from 'react';

import { Line } from '@/ui/components/text/line';
import { Aside } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { RowCard } from './row-card';
import type { RowsProps } from './rows';
import type { SectionHeaderProps } from './section-header';
import { SectionHeader } from './section-header';

interface RowSectionProps extends SectionHeaderProps, Pick<RowsProps, 'children'> {
  /** The rows begin with icons, and the lines between them at the titles. */
  icons?: boolean;
  /** The section's words when it has no rows. Without them an empty section is left out. */
  none?: string;
  /** What stands below the card. */
  note?: string | false;
}

/** A card of rows under its name. */
export function RowSection({ children, icons = false, none, note, ...header }: RowSectionProps) {
  const empty = Children.toArray(children).length === 0;
  if (empty && !none) return null;
  return (
    <>
      <SectionHeader {...header} />
      {empty ? <Aside>{none}</Aside> : <RowCard inset={icons ? undefined : SPACE.lg}>{children}</RowCard>}
      <Line variant="caption" tone="faint" text={note} />
    </>
  );
}
