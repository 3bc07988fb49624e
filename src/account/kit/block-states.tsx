import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ConversationList } from '@/ui/components/conversation/conversation-list';
import { Boundary } from '@/ui/components/feedback/boundary';
import { confirm } from '@/ui/components/feedback/confirm';
import { copyText } from '@/ui/components/feedback/copy-text';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import type { Read } from '@/ui/components/feedback/query-states';
import { QueryState } from '@/ui/components/feedback/query-states';
import { showToast } from '@/ui/components/feedback/toasts';
import { Key } from '@/ui/components/keys/key';
import { Segmented } from '@/ui/components/keys/segmented';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { HubImage } from '@/ui/components/marks/hub-image';
import { Surface } from '@/ui/components/pages/surface';
import { RADIUS } from '@/ui/theme/tokens';

import { Line } from './kit-layout';

const NAMES = ['Harbour', 'Gauge'];
const error = new Error('The hub could not be reached.');
const READS = {
  Ready: { data: NAMES, error: null },
  Loading: { data: undefined, error: null },
  Failed: { data: undefined, error },
  Stale: { data: NAMES, error },
  Empty: { data: [], error: null },
} satisfies Record<string, Read<string[]>>;
type State = keyof typeof READS;
const STATES = (Object.keys(READS) as State[]).map((id) => ({ id, label: id }));

const LINES = Array.from({ length: 12 }, (_, at) => ({ kind: 'line', key: `Line ${at + 1}` }));
const drawLine = ({ key }: { key: string }) => <ListRow title={key} />;

function Broken(): never {
  throw new Error('Broken on purpose.');
}

/** The blocks that every screen uses: loading, failed, empty. */
export function BlockStates() {
  const [state, setState] = useState<State>('Ready');
  const [broken, setBroken] = useState(false);
  const ask = async () => showToast((await confirm({ title: 'Delete it?', action: 'Delete' })) ? 'Deleted' : 'Kept');
  return (
    <>
      <SectionHeader label="A read" />
      <Segmented segments={STATES} value={state} onChange={setState} />
      <QueryState<string[]> query={READS[state]} empty={<EmptyState icon="box" title="No projects" />}>
        {(names) => (
          <RowCard>
            {names.map((name) => (
              <ListRow key={name} icon="box" title={name} />
            ))}
          </RowCard>
        )}
      </QueryState>

      <SectionHeader label="Blocks" />
      <Line>
        <Key testID="kit-confirm" label="Confirm" size="sm" onPress={ask} />
        <Key label="Copy" size="sm" onPress={() => copyText('From the kit')} />
        <Key testID="kit-break" label={broken ? 'Mend' : 'Break'} size="sm" onPress={() => setBroken(!broken)} />
        <HubImage path="/api/v1/attachments/file-quay" style={styles.picture} />
      </Line>
      <Boundary shows={broken}>{broken && <Broken />}</Boundary>
      <Surface kind="inset">
        <View style={styles.conversation}>
          <ConversationList rows={LINES} draw={drawLine} />
        </View>
      </Surface>
    </>
  );
}

const styles = StyleSheet.create({
  picture: { width: 48, height: 34, borderRadius: RADIUS.md },
  conversation: { height: 200 },
});
