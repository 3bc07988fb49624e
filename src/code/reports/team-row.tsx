/*
 * Draws one member of the team as a cell of the card: a row with avatar, name, time and a line of
 * details, and the heat strip beneath it. Tapping the row opens that person's report with the
 * range passed in, so both reports cover the same choice.
 */
import { StyleSheet, View } from 'react-native';

import type { ReportRangeKey } from '@/data/reports/ranges';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { go } from '@/shell/go';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { CardCell } from '@/ui/components/lists/card-cell';
import { ListRow } from '@/ui/components/lists/list-row';
import { Avatar } from '@/ui/components/marks/avatar';
import { SPACE } from '@/ui/theme/tokens';

import { HeatStrip } from './heat-strip';
import type { ReportTeamRow } from './summaries';

const FACE = 34;
/**
 * Includes the avatar's width, so resizing `FACE` moves the strip and the cell's inset along with
 * it.
 */
const TEXT_INSET = SPACE.lg + FACE + SPACE.md;

interface TeamRowProps extends CardPlace {
  row: ReportTeamRow;
  /** The range with which the person's own report opens. */
  range: ReportRangeKey;
}

/**
 * What remains in `cell` is the place in the card, `first` and `last`, which goes to `CardCell`
 * untouched.
 */
export function TeamRow({ row: { id, name, time, sessions, cost, projects, strip }, range, ...cell }: TeamRowProps) {
  return (
    <CardCell inset={TEXT_INSET} {...cell}>
      <ListRow
        testID={`report-person-${id}`}
        leading={<Avatar name={name} seed={id} size={FACE} />}
        title={name}
        subtitle={dotted(counted(sessions, 'session'), cost, projects)}
        value={time}
        chevron
        onPress={() => go.to({ pathname: '/reports/[userId]', params: { userId: id, range } })}
      />
      <View style={styles.strip}>
        <HeatStrip levels={strip} />
      </View>
    </CardCell>
  );
}

const styles = StyleSheet.create({
  strip: { paddingLeft: TEXT_INSET, paddingRight: SPACE.lg, paddingBottom: SPACE.md },
});
