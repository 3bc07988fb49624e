import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { cardGround } from '@/ui/components/pages/surface';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { RowDivider } from './list-row';

/** Where the words of a session's row start. The dot before them is 22 wide. */
export const SESSION_INSET = SPACE.md + 22 + SPACE.sm;

export interface CardCellProps {
  first: boolean;
  last: boolean;
  /** Where the line above it starts. */
  inset?: number;
  children?: ReactNode;
}

export type CardPlace = Pick<CardCellProps, 'first' | 'last'>;

/** Marks the first and the last of those items of a list that make one card. */
export const inCard = <Item extends object>(items: readonly Item[]): (Item & CardPlace)[] =>
  items.map((item, place) => ({ ...item, first: place === 0, last: place === items.length - 1 }));

/** One cell of a card that a long list draws cell by cell. */
export function CardCell({ first, last, inset = SESSION_INSET, children }: CardCellProps) {
  const theme = useTheme();
  return (
    <View
      style={[
        styles.cell,
        { backgroundColor: cardGround(theme), borderColor: theme.c['tile-border'] },
        first && styles.first,
        last && styles.last,
      ]}
    >
      {!first && <RowDivider inset={inset} />}
      {children}
    </View>
  );
}

/** A cell whose words start at the card's margin, unless `inset` says otherwise. */
export const CardRow = ({ inset = SPACE.lg, ...cell }: CardCellProps) => <CardCell inset={inset} {...cell} />;

const styles = StyleSheet.create({
  cell: {
    marginHorizontal: SPACE.lg,
    borderLeftWidth: StyleSheet.hairlineWidth,
    borderRightWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  first: {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopLeftRadius: RADIUS.xl,
    borderTopRightRadius: RADIUS.xl,
  },
  last: {
    // Without this the cell would be a pixel higher than the others. The list overlooks such a difference, and would
    // leave a gap.
    marginBottom: -StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomLeftRadius: RADIUS.xl,
    borderBottomRightRadius: RADIUS.xl,
  },
});
