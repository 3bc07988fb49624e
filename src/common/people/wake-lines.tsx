// Under a message or a comment: what became of the agents that it woke.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { AgentWake } from '@/data/agent-wakes/records';
import { useUpgradeWake } from '@/data/agent-wakes/upgrade-wake';
import { OPEN_ASKING, upgradeAsk, wakeLine } from '@/data/agent-wakes/words';
import { go } from '@/shell/go';
import { useKeepRow } from '@/ui/components/conversation/conversation-row';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { UpgradeSheet } from './upgrade-sheet';

const DOT = 6;
const LINE_HEIGHT = 16;
const DOTS = { ok: 'color-success', warn: 'color-warning', quiet: 'color-faint', wait: 'color-accent' } as const;

export function WakeLines({ wakes }: { wakes: readonly AgentWake[] }) {
  if (wakes.length === 0) return null;
  return (
    <View style={styles.column}>
      {wakes.map((wake) => (
        <WakeRow key={wake.id} wake={wake} />
      ))}
    </View>
  );
}

export function WakeRow({ wake }: { wake: AgentWake }) {
  const { c } = useTheme();
  const { text, tone, threadId, upgrade, askingAgentId } = wakeLine(wake);
  // A screen reader tells what becomes of it. Whatever is settled by now would be read out with each opening.
  const [told] = useState(tone === 'wait');
  return (
    <View testID={`wake-${wake.id}`} style={styles.row}>
      <View testID={`wake-dot-${wake.id}`} style={[styles.dot, { backgroundColor: c[DOTS[tone]] }]} />
      <View style={styles.content}>
        <View style={styles.line}>
          <Txt
            // The row of a chat message has a label, which silences whatever is no stop of its own.
            accessible
            variant="caption"
            tone={tone === 'warn' ? 'warning' : 'faint'}
            accessibilityLiveRegion={told ? 'polite' : 'none'}
            style={styles.words}
          >
            {text}
          </Txt>
          {!!threadId && <Link words="· open session" label="Open its session" onPress={() => go.session(threadId)} />}
        </View>
        {!!askingAgentId && (
          <Link
            testID={`wake-asking-${wake.id}`}
            words={OPEN_ASKING}
            onPress={() => go.to({ pathname: '/agents/[id]', params: { id: askingAgentId } })}
          />
        )}
        {!!upgrade && <UpgradeKey wake={wake} label={upgrade} />}
      </View>
    </View>
  );
}

interface LinkProps {
  words: string;
  label?: string;
  onPress: () => void;
  testID?: string;
}

const Link = ({ words, label = words, ...press }: LinkProps) => (
  <Press {...press} scale={1} accessibilityRole="link" accessibilityLabel={label} hitSlop={touchSlop(LINE_HEIGHT)}>
    <Txt variant="caption" tone="accent">
      {words}
    </Txt>
  </Press>
);

function UpgradeKey({ wake, label }: { wake: AgentWake; label: string }) {
  const [asking, setAsking] = useState(false);
  const upgrade = useUpgradeWake(wake);
  const [confirm, busy] = useOnce(() => {
    setAsking(false);
    return upgrade.mutateAsync();
  });
  // New messages may push the row out of sight while its sheet is open, and the list would drop both.
  useKeepRow(asking || busy);

  return (
    <>
      <Key
        testID={`wake-upgrade-${wake.id}`}
        label={label}
        icon="sparkle"
        size="sm"
        busy={busy}
        onPress={() => setAsking(true)}
      />
      <ErrorNotice error={upgrade.error} />
      <UpgradeSheet open={asking} ask={upgradeAsk(wake)} onClose={() => setAsking(false)} onConfirm={confirm} />
    </>
  );
}

const styles = StyleSheet.create({
  column: { gap: SPACE.xs },
  row: { flexDirection: 'row', gap: SPACE.sm },
  dot: { width: DOT, height: DOT, marginTop: (LINE_HEIGHT - DOT) / 2, borderRadius: DOT / 2 },
  content: { flex: 1, alignItems: 'flex-start', gap: SPACE.xs },
  line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: SPACE.xs, maxWidth: '100%' },
  words: { flexShrink: 1 },
});
