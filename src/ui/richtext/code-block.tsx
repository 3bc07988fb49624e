/*
 * Draws code in a bordered frame, with a head row above a sideways scroller. The head stands
 * outside the scroller, so the language and the copy key stay in place while long lines move. The
 * key copies the whole `text`, including what is scrolled out of sight.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { CodeText } from '@/ui/code/code-text';
import { copyText } from '@/ui/components/feedback/copy-text';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Caps } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { useSelectable } from './selectable';

/** A fenced block of code. Its lines never wrap. */
export function CodeBlock({ lang, text }: { lang: string; text: string }) {
  const { c } = useTheme();
  const selectable = useSelectable();
  // An empty `lang`, as from a fence that names no language, shows "code" instead.
  return (
    <View style={[styles.frame, { backgroundColor: c['color-field'], borderColor: c['color-hairline'] }]}>
      <View style={styles.head}>
        <Caps>{lang || 'code'}</Caps>
        <IconKey icon="copy" label="Copy code" size={30} onPress={() => copyText(text)} />
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.body}>
        <CodeText variant="mono" selectable={selectable}>
          {text}
        </CodeText>
      </ScrollView>
    </View>
  );
}

/**
 * `overflow` clips the scrolled code at the rounded corners of the frame.
 */
const styles = StyleSheet.create({
  frame: { borderRadius: RADIUS.lg, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: SPACE.md,
    paddingRight: SPACE.xs,
    paddingTop: SPACE.xs,
  },
  body: { paddingHorizontal: SPACE.md, paddingBottom: SPACE.md },
});
