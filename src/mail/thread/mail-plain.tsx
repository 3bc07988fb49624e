import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { splitQuoted } from '@/data/mail/split-quoted';
import { Key } from '@/ui/components/keys/key';
import { LinkedTxt } from '@/ui/richtext/linked-txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** Answers begin with the empty lines above their quote. */
const BLANK_TOP = /^\s*\n/;

/** A mail's plain text, with the older mails that it quotes folded away. */
export function MailPlain({ text, testID }: { text: string; testID?: string }) {
  const { c } = useTheme();
  const { fresh, quoted, below } = splitQuoted(text);
  // A mail that was forwarded without a word would look empty.
  const [unfolded, setUnfolded] = useState(!fresh && !below);
  return (
    <View testID={testID} style={styles.column}>
      {(fresh || !quoted) && <LinkedTxt text={fresh.replace(BLANK_TOP, '') || ' '} />}
      {quoted !== '' &&
        (unfolded ? (
          <View style={[styles.quote, { borderLeftColor: c['color-border'] }]}>
            <LinkedTxt variant="small" tone="muted" text={quoted} />
          </View>
        ) : (
          <View style={styles.key}>
            <Key label="Show quoted text" icon="quote" kind="quiet" size="sm" onPress={() => setUnfolded(true)} />
          </View>
        ))}
      {below && <LinkedTxt text={below} />}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: SPACE.sm },
  quote: { paddingLeft: SPACE.md, borderLeftWidth: 2 },
  key: { alignSelf: 'flex-start', marginLeft: -SPACE.md },
});
