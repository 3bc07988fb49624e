import { StyleSheet, View } from 'react-native';

import type { UpgradeAsk } from '@/data/agent-wakes/words';
import { Key } from '@/ui/components/keys/key';
import { Sheet } from '@/ui/components/sheets/sheet';
import { Txt } from '@/ui/components/text/txt';
import { VerbatimTxt } from '@/ui/components/text/verbatim';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface UpgradeSheetProps {
  open: boolean;
  ask: UpgradeAsk;
  onClose: () => void;
  onConfirm: () => void;
}

/** Shows what a guest agent will do with settings of its own, before the person allows it. */
export function UpgradeSheet({ open, ask, onClose, onConfirm }: UpgradeSheetProps) {
  const { c } = useTheme();
  return (
    <Sheet testID="upgrade-sheet" open={open} onClose={onClose} title={ask.title}>
      <Txt>{ask.intro}</Txt>
      {!!ask.quote && (
        <View style={[styles.quote, { backgroundColor: c['color-fill'], borderLeftColor: c['color-accent'] }]}>
          <VerbatimTxt testID="upgrade-quote" selectable>
            {ask.quote}
          </VerbatimTxt>
        </View>
      )}
      <View style={styles.keys}>
        <Key testID="upgrade-cancel" label="Cancel" wide onPress={onClose} />
        <Key testID="upgrade-confirm" label={ask.confirm} kind="primary" icon="sparkle" wide onPress={onConfirm} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  quote: { padding: SPACE.md, borderLeftWidth: 3, borderRadius: RADIUS.sm },
  keys: { gap: SPACE.sm, marginTop: SPACE.sm },
});
