import { StyleSheet } from 'react-native';

import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Notice } from '@/ui/components/feedback/notice';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { CardCell } from '@/ui/components/lists/card-cell';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Avatar } from '@/ui/components/marks/avatar';
import { Badge } from '@/ui/components/marks/badge';
import { LargeTitle } from '@/ui/components/pages/large-title';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Surface } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';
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
