/*
 * Shows an agent's spend as an amount, and adds a percentage and a bar when spendLine gives a
 * percent. The tone from the same call picks the ink of both, so the words and the bar change
 * colour together.
 */
import { StyleSheet, View } from 'react-native';

import type { CustomAgent } from '@/data/agents/records';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { spendLine } from './agent-words';

const LOOKS = {
  ok: { text: 'faint', bar: 'color-accent' },
  warn: { text: 'warning', bar: 'color-warning' },
  full: { text: 'danger', bar: 'color-danger' },
} as const;

export function SpendBar({ agent }: { agent: CustomAgent }) {
  const { amount, percent, tone } = spendLine(agent.spend, agent.budget_usd);
  // The test is for undefined because 0 is a real share: 0 is spoken as ", 0 percent", while
  // undefined ends the label at the amount.
  const share = percent === undefined ? '' : `, ${percent} percent`;
  return (
    <View
      accessible
      role="group"
      accessibilityLabel={`Spend of ${agent.name} this month: ${amount}${share}`}
      style={styles.spend}
    >
      <View style={styles.line}>
        <Txt variant="smallStrong" style={styles.amount}>
          {amount}
        </Txt>
        {percent !== undefined && <Txt variant="caption" tone={LOOKS[tone].text}>{`${percent} %`}</Txt>}
      </View>
      {percent !== undefined && <ProgressBar percent={percent} label="Budget" height={4} ink={LOOKS[tone].bar} />}
    </View>
  );
}

const styles = StyleSheet.create({
  spend: { gap: SPACE.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  amount: { flex: 1, fontVariant: ['tabular-nums'] },
});
