/*
 * Draws the single rows of the plan page: a limit with its use, a module, and a past change to the
 * plan. Each row takes one record and keeps no state, so the page decides on order and grouping.
 * For a limit, the share used picks one tone, which colours both the words and the bar.
 */
import { StyleSheet, View } from 'react-native';

import { timeAgo } from '@/core/hub/time-words';
import { limitPercent, limitTone, usedOf } from '@/data/company-plan/limits';
import type { CompanyLimit, PlanChange, PlanModule } from '@/data/company-plan/records';
import { dotted } from '@/lib/dotted';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Caption, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { TONE_INK, wordsTone } from '../usage/meter-tones';

export function LimitRow({ limit: { key, label, used, limit, overridden } }: { limit: CompanyLimit }) {
  // Undefined means there is no share to show, and the row then has no bar. The bar stops at 100
  // but the tone comes from the full figure: 130 percent draws a full bar in the tone for 130.
  const percent = limitPercent(used, limit);
  const level = limitTone(percent);
  // The meter tones call the normal level "calm" where the limits call it "ok"; the other levels
  // keep their names.
  const tone = level === 'ok' ? 'calm' : level;
  return (
    <View testID={`limit-${key}`} style={styles.row}>
      <View style={styles.line}>
        <Txt variant="smallStrong" style={styles.words}>
          {label}
        </Txt>
        <Txt variant="small" tone={wordsTone(tone, 'muted')}>
          {dotted(usedOf(key, used, limit), limit === undefined && 'No limit')}
        </Txt>
      </View>
      {percent !== undefined && <ProgressBar label={label} percent={Math.min(percent, 100)} ink={TONE_INK[tone]} />}
      {overridden && <Caption>Set for your company</Caption>}
    </View>
  );
}

/**
 * A module that is off is told by icon, fainter words and a badge, so colour is not the only sign.
 */
export function ModuleRow({ module: { key, label, detail, on } }: { module: PlanModule }) {
  const { c } = useTheme();
  return (
    <View testID={`module-${key}`} style={[styles.row, styles.line]}>
      <Icon name={on ? 'check' : 'minus'} size={16} color={c[on ? 'color-accent-ink' : 'color-faint']} />
      <View style={styles.words}>
        <Txt variant="smallStrong" tone={on ? 'text' : 'muted'}>
          {label}
        </Txt>
        {!!detail && <Caption>{detail}</Caption>}
      </View>
      {!on && <Badge label="Not included" />}
    </View>
  );
}

export const ChangeRow = ({ change: { summary, admin_email, created_at } }: { change: PlanChange }) => (
  <View style={styles.row}>
    <Txt variant="smallStrong">{summary}</Txt>
    <Caption>{`${admin_email} · ${timeAgo(created_at)}`}</Caption>
  </View>
);

const styles = StyleSheet.create({
  row: { gap: 6, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  words: { flex: 1 },
});
