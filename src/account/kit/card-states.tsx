import { StyleSheet } from 'react-native';

import { Avatar } from '@/ui/components/avatar';
import { Badge } from '@/ui/components/badge';
import { CardCell } from '@/ui/components/card-cell';
import { EmptyState } from '@/ui/components/empty-state';
import { IconKey } from '@/ui/components/icon-key';
import { Key } from '@/ui/components/key';
import { LargeTitle } from '@/ui/components/large-title';
import { ListRow } from '@/ui/components/list-row';
import { Notice } from '@/ui/components/notice';
import { RowCard } from '@/ui/components/row-card';
import { ScreenHeader } from '@/ui/components/screen-header';
import { SectionHeader } from '@/ui/components/section-header';
import { SkeletonRows } from '@/ui/components/skeleton';
import { Surface } from '@/ui/components/surface';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';

import { EdgeToEdge, Line, LONG_WORD, nothing } from './kit-layout';

const SURFACES = ['raised', 'inset', 'accent', 'flat'] as const;
const CELLS = ['First cell', 'Middle cell', 'Last cell'];

/** Cards, rows and headings. */
export function CardStates() {
  return (
    <>
      <SectionHeader label="Heads" />
      <EdgeToEdge>
        <LargeTitle
          title={LONG_WORD}
          subtitle="3 working · 1 needs you"
          eyebrow={<Badge label="Offline" tone="warning" />}
          actions={<IconKey icon="plus" label="New" kind="primary" />}
        />
        <ScreenHeader
          divider
          title={LONG_WORD}
          subtitle={LONG_WORD}
          onBack={nothing}
          actions={<IconKey icon="search" label="Search" />}
        />
        <ScreenHeader divider back={false} title="Without a way back" />
      </EdgeToEdge>
      <SectionHeader label={LONG_WORD} tone="warning" action={<Key label="All" kind="ghost" size="sm" />} />

      <SectionHeader label="Rows" />
      <RowCard>
        <ListRow icon="pin" title="Selected" selected onPress={nothing} />
        <ListRow icon="lock" title="Disabled" subtitle="Only owners may do this." disabled onPress={nothing} />
        <ListRow leading={<Avatar name="Mara Weiß" />} title="Mara Weiß" trailing={<Badge label="You" />} />
        <ListRow icon="file" title={LONG_WORD} subtitle={LONG_WORD} value={LONG_WORD} chevron onPress={nothing} />
      </RowCard>
      <EdgeToEdge>
        {CELLS.map((title, place) => (
          <CardCell key={title} first={place === 0} last={place === CELLS.length - 1} inset={SPACE.lg}>
            <ListRow title={title} onPress={nothing} />
          </CardCell>
        ))}
      </EdgeToEdge>
      <EdgeToEdge>
        <SkeletonRows rows={2} />
      </EdgeToEdge>

      <SectionHeader label="Cards and notices" />
      <Line>
        {SURFACES.map((kind) => (
          <Surface key={kind} kind={kind} style={styles.card}>
            <Txt variant="small">{kind}</Txt>
          </Surface>
        ))}
      </Line>
      <Notice tone="success" message="The pull request is merged." />
      <Notice tone="warning" title={LONG_WORD} message={`Die ${LONG_WORD} läuft morgen ab.`} />
      <EmptyState
        icon="wifi"
        title={LONG_WORD}
        body="The hub could not be reached."
        action={<Key label="Try again" />}
      />
    </>
  );
}

const styles = StyleSheet.create({
  card: { padding: SPACE.md },
});
