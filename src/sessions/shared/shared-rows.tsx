import { StyleSheet, View } from 'react-native';

import { Caption, Txt } from '@/ui/components/text/txt';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';

import { RightBubble } from '../rows/bubble';
import { RowFrame } from '../rows/row-view';

import type { SharedItem } from './shared-items';
import { attachmentsLine, toolVerb } from './shared-items';

export const drawSharedItem = (item: SharedItem) => <RowFrame line={item.kind === 'tool'}>{viewOf(item)}</RowFrame>;

function viewOf(item: SharedItem) {
  switch (item.kind) {
    case 'person':
      return (
        <>
          {!!item.text && (
            <RightBubble>
              <Markdown text={item.text} />
            </RightBubble>
          )}
          {item.attachments > 0 && <Caption style={styles.attachments}>{attachmentsLine(item.attachments)}</Caption>}
        </>
      );
    case 'agent':
      return <Markdown text={item.text} />;
    case 'tool':
      return (
        <View style={styles.tool}>
          <Txt variant="caption" tone="muted">
            {toolVerb(item.tool)}
          </Txt>
          <Txt variant="monoSmall" tone="faint" numberOfLines={1} style={styles.label}>
            {item.label || item.tool}
          </Txt>
        </View>
      );
    case 'notice':
      return <Caption style={styles.notice}>{item.text}</Caption>;
  }
}

const styles = StyleSheet.create({
  attachments: { marginTop: SPACE.xs, textAlign: 'right' },
  tool: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, paddingVertical: SPACE.xs },
  label: { flex: 1 },
  notice: { textAlign: 'center' },
});
