import { StyleSheet, View } from 'react-native';

import { copyText } from '@/ui/components/feedback/copy-text';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Later } from '@/ui/components/pages/later';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';

import type { RowOf } from './conversation-row';
import { useRowActions } from './row-actions';

const KEY_SIZE = 28;

export function AgentReply({ row }: { row: RowOf<'agent'> }) {
  const { openMessage } = useRowActions();
  const open = openMessage && (() => openMessage(row));
  return (
    <>
      <Markdown text={row.text} onLongPress={open} />
      <View style={styles.keys}>
        <Later>
          <IconKey
            testID={`reply-copy-${row.key}`}
            icon="copy"
            label="Copy the reply"
            size={KEY_SIZE}
            still
            onPress={() => void copyText(row.text)}
          />
          {open && (
            <IconKey
              testID={`reply-more-${row.key}`}
              icon="more"
              label="More for this reply"
              size={KEY_SIZE}
              still
              onPress={open}
            />
          )}
        </Later>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  keys: {
    flexDirection: 'row',
    gap: SPACE.md,
    height: KEY_SIZE,
    marginTop: SPACE.xs,
    marginLeft: -SPACE.xs,
    opacity: 0.85,
  },
});
