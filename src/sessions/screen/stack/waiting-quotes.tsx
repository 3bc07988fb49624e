import { StyleSheet, View } from 'react-native';

import { takeQuotes, useQuotes } from '@/core/session/pending/pending-quotes';
import { quotesLine } from '@/sessions/rows/quote-words';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Icon } from '@/ui/components/marks/icon';
import { Detail } from '@/ui/components/text/txt';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** The quotes that the next message takes along, such as those of a message that was taken back. */
export function WaitingQuotes({ threadId }: { threadId: string }) {
  const { c } = useTheme();
  const { length } = useQuotes(threadId);
  if (length === 0) return null;
  return (
    <View testID="waiting-quotes" style={styles.line}>
      <Icon name="quote" size={ICON.sm} color={c['color-faint']} />
      <Detail numberOfLines={1} style={styles.words}>
        {quotesLine(length)}
      </Detail>
      <IconKey
        testID="waiting-quotes-remove"
        icon="close"
        label="Leave the quotes out"
        size={30}
        onPress={() => takeQuotes(threadId)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, paddingLeft: SPACE.sm },
  words: { flex: 1 },
});
