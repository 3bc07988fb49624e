// What the screens of a pull request have in common, wherever it is kept.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { agoPhrase } from '@/core/hub/time-words';
import type { PullLook } from '@/data/pulls/looks';
import type { PageRow } from '@/ui/code/diff-files';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Badge } from '@/ui/components/marks/badge';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Surface } from '@/ui/components/pages/surface';
import { Aside, Caption, Txt } from '@/ui/components/text/txt';
import { useMinute } from '@/ui/hooks/use-now';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';

export const MoreKey = (key: { disabled: boolean; onPress: () => void }) => (
  <IconKey testID="pull-more" icon="more" label="More" {...key} />
);

/** The menu's actions, but for when they are offered and what they do. */
export const CLOSE = { id: 'close', label: 'Close', icon: 'close', danger: true } as const;
/**
 * `as const` keeps the icon and the id as literals. Widened to string, they would no longer fit a
 * menu that takes known icon names.
 */
export const REOPEN = { id: 'reopen', label: 'Reopen', icon: 'reopen' } as const;

/**
 * Read out as one element that says "Loading", instead of two bars without words. It shares its
 * outer style with PullHead, so the gap stays the same when the real head takes its place.
 */
export const PullSkeleton = () => (
  <View accessible accessibilityRole="progressbar" accessibilityLabel="Loading" style={styles.head}>
    <Skeleton width="85%" height={24} />
    <Skeleton width="50%" />
  </View>
);

interface PullHeadProps {
  title: string;
  look: PullLook;
  author: string;
  /**
   * A point in time, not a phrase: PullHead words it as time gone by.
   */
  updatedAt: string;
  /** The names of the two branches, as "from → to". */
  branches: string;
}

/**
 * useMinute is a hook, though it is called inside the markup. The caption must therefore be drawn
 * on every render and not be put behind a condition.
 */
export const PullHead = ({ title, look, author, updatedAt, branches }: PullHeadProps) => (
  <View style={styles.head}>
    <Txt variant="heading" selectable>
      {title}
    </Txt>
    <View style={styles.state}>
      <Badge testID="pull-state" {...look} />
      <Caption>{`${author} · ${agoPhrase(updatedAt, useMinute())}`}</Caption>
    </View>
    <Txt variant="monoSmall" tone="muted" selectable>
      {branches}
    </Txt>
  </View>
);

/**
 * A body of nothing but spaces or line breaks counts as no description.
 */
export const Description = ({ body }: { body: string }) => (
  <Surface gap={0}>{body.trim() === '' ? <Aside>No description.</Aside> : <Markdown outside text={body} />}</Surface>
);

/**
 * The block is built together with the row, and `draw` merely wraps it, so it shows the values of
 * that moment. A key must be unique within its list: 'cut' and 'kept' share one with
 * 'conversation' and the ids of the comments.
 */
export const blockRow = (key: string, block: ReactNode): PageRow => ({
  kind: 'block',
  key,
  draw: () => <PageBlocks>{block}</PageBlocks>,
});

/**
 * The words serve as plain text, for lines such as an empty list or a closing remark.
 */
export const asideRow = (key: string, words: string) => blockRow(key, <Aside>{words}</Aside>);

const styles = StyleSheet.create({
  head: { gap: SPACE.sm },
  state: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.sm },
});
