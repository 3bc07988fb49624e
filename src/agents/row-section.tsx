import type { ReactElement } from 'react';

import { RowCard } from '@/ui/components/row-card';
import { SectionHeader } from '@/ui/components/section-header';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';

interface RowSectionProps {
  label: string;
  /** How many there are, for a section that shows only some of them. */
  count?: number;
  /** The section's words when it has no rows. Without them an empty section is left out. */
  none?: string;
  children: ReactElement[];
}

/** A card of rows under its name and their number. */
export function RowSection({ label, children: rows, count, none }: RowSectionProps) {
  if (rows.length === 0 && !none) return null;
  return (
    <>
      <SectionHeader label={label} count={count ?? rows.length} />
      {rows.length > 0 ? (
        <RowCard inset={SPACE.lg}>{rows}</RowCard>
      ) : (
        <Txt variant="small" tone="faint">
          {none}
        </Txt>
      )}
    </>
  );
}
