/*
 * A list row that pushes its target onto the navigation stack when pressed, so that going back
 * returns here.
 */
import type { Href } from 'expo-router';
import { router } from 'expo-router';

import type { ListRowProps } from '@/ui/components/list-row';
import { ListRow } from '@/ui/components/list-row';

/**
 * Both omitted props are set after the spread, so a caller's value would be lost; the type rules
 * it out.
 */
export interface PlaceRowProps extends Omit<ListRowProps, 'onPress' | 'chevron'> {
  to: Href;
}

/** A row that opens a screen. */
export const PlaceRow = ({ to, ...row }: PlaceRowProps) => <ListRow {...row} chevron onPress={() => router.push(to)} />;
