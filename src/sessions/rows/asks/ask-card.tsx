// The parts of every card in which the agent asks the person to allow or give something.
import type { ReactNode } from 'react';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ErrorNotice } from '@/ui/components/feedback/errors';
import { haptic } from '@/ui/components/keys/haptic';
import { Key } from '@/ui/components/keys/key';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Surface } from '@/ui/components/pages/surface';
import { Caption } from '@/ui/components/text/txt';
import { VerbatimTxt } from '@/ui/components/text/verbatim';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface AskCardProps {
  icon: IconName;
  head: string;
  variant?: 'caps' | 'strong' | 'small';
  /** What is asked for reaches beyond the session. */
  warning?: boolean;
  children: ReactNode;
  testID: string;
}

export function AskCard({ icon, head, variant = 'caps', warning = false, children, testID }: AskCardProps) {
  const { c } = useTheme();
  return (
    <Surface
      testID={testID}
      kind={warning ? 'flat' : 'accent'}
      style={[styles.card, warning && { borderColor: c['color-warning'] }]}
    >
      <View style={styles.head}>
        <Icon name={icon} size={16} color={c[warning ? 'color-warning' : 'color-accent-ink']} />
        <VerbatimTxt variant={variant} tone={variant === 'caps' ? 'accent' : 'text'} style={styles.grow}>
          {head}
        </VerbatimTxt>
      </View>
      {children}
    </Surface>
  );
}

/** Draws nothing without a value. */
export const Fact = ({ label, value }: { label: string; value: string | false }) =>
  value ? (
    <View style={styles.fact}>
      <Caption style={styles.label}>{label}</Caption>
      <VerbatimTxt variant="small" style={styles.grow}>
        {value}
      </VerbatimTxt>
    </View>
  ) : null;

interface AnswerKey {
  label: string;
  testID: string;
}

interface AnswerKeysProps {
  yes: AnswerKey;
  no: AnswerKey;
  /** Why the last answer did not arrive. */
  error: Error | null;
  /** Two small keys at the right, with the yes behind the no. */
  small?: boolean;
  /** Sends the answer, and rejects when that fails. */
  onAnswer: (yes: boolean) => Promise<unknown>;
}

/** The keys for yes and no. Only one answer can be on its way. */
export function AnswerKeys({ yes, no, error, small = false, onAnswer }: AnswerKeysProps) {
  const [saidYes, setSaidYes] = useState(false);
  const [answer, answering] = useOnce(async (agreed: boolean) => {
    setSaidYes(agreed);
    await onAnswer(agreed);
    haptic('success');
  });
  const size = small ? 'sm' : 'md';
  return (
    <>
      <ErrorNotice error={error} />
      <View style={[styles.keys, small && styles.atRight]}>
        <View style={!small && styles.grow}>
          <Key
            {...yes}
            size={size}
            kind="primary"
            icon="check"
            busy={answering && saidYes}
            disabled={answering && !saidYes}
            onPress={() => answer(true)}
          />
        </View>
        <Key {...no} size={size} disabled={answering} onPress={() => answer(false)} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACE.sm, padding: SPACE.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  grow: { flex: 1 },
  fact: { flexDirection: 'row', alignItems: 'baseline', gap: SPACE.sm },
  label: { width: 84 },
  keys: { flexDirection: 'row', gap: SPACE.sm, marginTop: SPACE.xs },
  atRight: { flexDirection: 'row-reverse' },
});
