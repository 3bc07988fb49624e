import { ScrollView, StyleSheet, View } from 'react-native';

import { copyText } from '@/ui/components/feedback/copy-text';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Txt } from '@/ui/components/text/txt';
import type { ColourTokens } from '@/ui/theme/color-tokens';
import { RADIUS, SPACE } from '@/ui/theme/tokens';

import { Inlines } from './markdown-inlines';
import type { MarkdownTable } from './markdown-tree';
import { OwnInlinesContext } from './own-inlines';
import { tableAligned } from './table-export';

const CELL_WIDTH = 140;

export function MarkdownTableView({ table, c }: { table: MarkdownTable; c: ColourTokens }) {
  const { aligns, header, rows } = table;
  return (
    <View>
      <View style={styles.tools}>
        <IconKey
          icon="copy"
          label="Copy table as text"
          size={30}
          onPress={() => copyText(tableAligned(table).text, 'Copied table')}
        />
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        <View style={[styles.frame, { borderColor: c['color-border'] }]}>
          {[header, ...rows].map((cells, row) => (
            <View
              key={row}
              style={[
                styles.row,
                row === 0
                  ? { backgroundColor: c['color-fill'] }
                  : { borderTopWidth: StyleSheet.hairlineWidth, borderColor: c['color-hairline'] },
              ]}
            >
              {cells.map((cell, column) => (
                <Txt
                  key={column}
                  variant={row === 0 ? 'smallStrong' : 'small'}
                  style={[styles.cell, { textAlign: aligns[column] ?? 'left' }]}
                >
                  <OwnInlinesContext value={null}>
                    <Inlines nodes={cell} c={c} face={{ strong: row === 0 }} />
                  </OwnInlinesContext>
                </Txt>
              ))}
            </View>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  tools: { alignItems: 'flex-end' },
  frame: { borderRadius: RADIUS.md, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  row: { flexDirection: 'row' },
  cell: { width: CELL_WIDTH, paddingHorizontal: SPACE.sm, paddingVertical: SPACE.xs },
});
