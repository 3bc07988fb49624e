// How a pull request stands: at a glance, and check by check.
import { StyleSheet, View } from 'react-native';

import type { CheckRun, CompanyPull } from '@/data/pulls/github/records';
import { checksLook, checksText, CONFLICT_TEXT, conflicts, reviewsLook, reviewsText } from '@/data/pulls/github/words';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Surface } from '@/ui/components/pages/surface';
import type { TxtTone } from '@/ui/components/text/txt';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * Keyed by what checksLook returns. Checks that are still pending and a pull request without
 * checks both stay faint, so that danger and success stand for settled results alone.
 */
const CHECKS_INK = { failing: 'danger', passing: 'success', pending: 'faint', none: 'faint' } as const;
const REVIEWS_INK = { approved: 'success', changes: 'warning', none: 'faint' } as const;

export function PullFacts({ item }: { item: CompanyPull }) {
  const { checks, reviews } = item;
  // One look picks both the icon and the ink, so the two cannot disagree. Any look but 'failing'
  // gets the check circle: 'pending' draws it in faint ink and 'passing' in success ink, so the
  // ink tells those two apart.
  const look = checksLook(checks);
  return (
    <Surface testID="pull-facts" kind="flat" style={styles.facts}>
      <Fact icon={look === 'failing' ? 'alert' : 'checkCircle'} ink={CHECKS_INK[look]} text={checksText(checks)} />
      <Fact icon="users" ink={REVIEWS_INK[reviewsLook(reviews)]} text={reviewsText(reviews)} />
      {conflicts(item) && <Fact icon="alert" ink="danger" tone="danger" text={CONFLICT_TEXT} />}
    </Surface>
  );
}

interface FactProps {
  icon: IconName;
  /**
   * Completed to the name of a theme colour: 'danger' reads `color-danger`. A new ink needs a
   * colour of that name in the theme.
   */
  ink: 'danger' | 'success' | 'warning' | 'faint';
  text: string;
  /**
   * Colours the words, while `ink` colours the icon. The facts on checks and reviews leave it out,
   * and a conflict sets both.
   */
  tone?: TxtTone;
}

function Fact({ icon, ink, text, tone }: FactProps) {
  const { c } = useTheme();
  return (
    <View style={styles.line}>
      <Icon name={icon} size={16} color={c[`color-${ink}`]} />
      <Txt variant="small" tone={tone} style={styles.words}>
        {text}
      </Txt>
    </View>
  );
}

/**
 * Looked up with whatever string the run carries. A conclusion that is not listed finds nothing
 * and is drawn as 'muted'.
 */
const CONCLUSION_TONES = new Map<string, TxtTone>([
  ['success', 'success'],
  ['failure', 'danger'],
  ['timed_out', 'danger'],
  ['cancelled', 'faint'],
  ['skipped', 'faint'],
  ['neutral', 'faint'],
  ['action_required', 'warning'],
]);

export function CheckRuns({ runs }: { runs: readonly CheckRun[] }) {
  // Leaves out the header too, which would otherwise stand over an empty card with a count of 0.
  if (runs.length === 0) return null;
  return (
    <>
      <SectionHeader label="Checks" count={runs.length} />
      <RowCard testID="pull-checks" inset={SPACE.lg}>
        {runs.map(({ name, status, conclusion }, at) => {
          // The conclusion counts once the run is completed; until then the status stands in its
          // place, in accent. A completed run with 'timed_out' reads "timed out" in danger, one
          // with the status 'in_progress' reads "in progress". The replacement takes the first
          // underscore, which is enough for the conclusions listed above. Rows are keyed by
          // position, so two runs of the same name do not clash.
          const done = status === 'completed';
          return (
            <View key={at} style={[styles.line, styles.run]}>
              <Txt variant="small" numberOfLines={1} style={styles.words}>
                {name}
              </Txt>
              <Txt variant="caption" tone={done ? (CONCLUSION_TONES.get(conclusion) ?? 'muted') : 'accent'}>
                {(done ? conclusion : status).replace('_', ' ')}
              </Txt>
            </View>
          );
        })}
      </RowCard>
    </>
  );
}

const styles = StyleSheet.create({
  facts: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flex: 1 },
  run: { paddingHorizontal: SPACE.lg, paddingVertical: 10 },
});
