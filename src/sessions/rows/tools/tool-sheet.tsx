import { StyleSheet, View } from 'react-native';

import type { ToolItem } from '@/core/session/log/log-item';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { Surface } from '@/ui/components/pages/surface';
import { Sheet } from '@/ui/components/sheets/sheet';
import { SheetList } from '@/ui/components/sheets/sheet-list';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { callCounts } from '../tool-words';

import { DiffLines } from './diff-lines';
import { MonoBlock } from './mono-block';
import { toolDetail } from './tool-detail';

const INPUT_HEIGHT = 160;

const BADGES = {
  running: { label: 'Running', tone: 'accent' },
  ok: { label: 'Done', tone: 'success' },
  failed: { label: 'Failed', tone: 'danger' },
} as const;

interface ToolSheetProps {
  /** Undefined while the sheet is closed. */
  tools: ToolItem[] | null | undefined;
  workDir: string;
  onClose: () => void;
}

/** Every call of a run, in full. */
export function ToolSheet({ tools, workDir, onClose }: ToolSheetProps) {
  const { value, open } = useKept(tools);
  const calls = value ?? [];
  const { failed } = callCounts(calls);
  return (
    <Sheet
      testID="tool-sheet"
      open={open}
      onClose={onClose}
      scroll={false}
      maxShare={0.9}
      title={calls.length === 1 ? 'Tool call' : `${calls.length} tool calls`}
      subtitle={failed > 0 ? `${failed} failed` : undefined}
    >
      <SheetList
        data={calls}
        keyOf={({ key }) => key}
        initialNumToRender={2}
        maxToRenderPerBatch={2}
        windowSize={5}
        contentContainerStyle={styles.cards}
        renderItem={({ item }) => <ToolCallCard call={item} workDir={workDir} />}
      />
    </Sheet>
  );
}

function ToolCallCard({ call, workDir }: { call: ToolItem; workDir: string }) {
  const { c } = useTheme();
  const { icon, title, command, edit, args, output, cut, state } = toolDetail(call, workDir);
  return (
    <Surface testID={`tool-call-${call.key}`} kind="flat" style={styles.card}>
      <View style={styles.head}>
        <Icon name={icon} size={ICON.sm} color={c['color-muted']} />
        <Txt variant="smallStrong" numberOfLines={3} style={styles.title}>
          {title}
        </Txt>
        <Badge {...BADGES[state]} />
      </View>
      {!!command && <MonoBlock label="Command" text={`$ ${command}`} maxHeight={INPUT_HEIGHT} />}
      {edit && <DiffLines {...edit} />}
      {!!args && <MonoBlock label="Input" text={args} maxHeight={INPUT_HEIGHT} />}
      {!!output && <MonoBlock label="Output" text={output} tone={state === 'failed' ? 'danger' : undefined} />}
      {cut && <Caption>The output is longer than shown; read all of it on the web or desktop app.</Caption>}
    </Surface>
  );
}

const styles = StyleSheet.create({
  cards: { gap: SPACE.sm, paddingHorizontal: SPACE.lg },
  card: { gap: SPACE.sm, padding: SPACE.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  title: { flex: 1 },
});
