// Another session, seen from the one that it belongs to.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useOlderEvents } from '@/core/hub/threads/log';
import { threadQuery } from '@/core/hub/threads/queries';
import type { AgentEntry } from '@/data/sessions/agents/entries';
import { agentStateLabel, tokenWords } from '@/data/sessions/agents/words';
import { dotted } from '@/lib/dotted';
import { go } from '@/shell/go';
import { ConversationList } from '@/ui/components/conversation/conversation-list';
import { Key } from '@/ui/components/keys/key';
import { RowDivider } from '@/ui/components/lists/list-row';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Aside, Detail, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import type { ConversationRow } from '../../rows/conversation-row';
import { RowCache } from '../../rows/row-cache';
import { rowHeight } from '../../rows/row-height';
import { RowFrame, RowView } from '../../rows/row-view';
import { NotThereYet } from '../not-there-yet';

import { ReadingRows } from './reading-rows';
import { RunTime } from './run-time';
import { useLogItems } from './use-log-items';

/**
 * The entry gives the facts in the head; the conversation needs only the id, so it also shows for
 * a session without an entry.
 */
export function SessionAgentView({ id, entry }: { id: string; entry: AgentEntry | undefined }) {
  // Selecting only the folder keeps other changes of the thread from drawing this view again.
  // Until the thread is read it is an empty string, and the rows are drawn meanwhile.
  const { data: workDir = '' } = useQuery({
    ...threadQuery(id),
    select: ({ work_dir }) => work_dir,
    subscribed: useFocused(),
  });
  return (
    <>
      <View style={styles.head}>
        <View>
          <Txt variant="heading" numberOfLines={2}>
            {entry?.title || 'Session'}
          </Txt>
          {entry && (
            <Detail>
              <RunTime
                entry={entry}
                before={dotted(agentStateLabel(entry.state), entry.model)}
                after={tokenWords(entry.tokens)}
              />
            </Detail>
          )}
        </View>
        <Key
          testID="open-session"
          label="Open this session"
          icon="arrowRight"
          kind="primary"
          wide
          onPress={() => go.session(id)}
        />
        <SectionHeader label="Its conversation" />
      </View>
      <RowDivider inset={0} />
      <Transcript id={id} workDir={workDir} />
    </>
  );
}

/**
 * Defined outside the component so that the list gets the same function at each render.
 */
const drawRow = (row: ConversationRow) => <RowView row={row} />;

/**
 * Reads the log of the other session, by its own id, and draws it for reading. It is a component
 * of its own so that new events redraw the conversation and not the head above it.
 */
function Transcript({ id, workDir }: { id: string; workDir: string }) {
  const { items, hasOlder, error } = useLogItems(id);
  const older = useOlderEvents(id);
  // One cache for as long as the transcript is mounted; a new one at each render would have
  // nothing to reuse.
  const [cache] = useState(() => new RowCache());
  // Items are undefined until the log is read. The list then gets no rows, and the placeholder
  // below tells waiting from a conversation that is really empty.
  const rows = items ? cache.rows(items) : [];
  // `onOlder` is withheld while a page is loading and when nothing older is left, so scrolling at
  // the top cannot ask for the same page twice. The placeholder stands in only when there are no
  // rows: "Nothing said yet." needs a log that was read without error, and anything else shows as
  // waiting or failed. With rows on screen, an error does not replace them.
  return (
    <ReadingRows id={id} workDir={workDir} rows={rows}>
      <ConversationList
        testID="transcript"
        rows={rows}
        draw={drawRow}
        height={rowHeight}
        onOlder={hasOlder && !older.isPending ? () => older.mutate() : undefined}
        loadingOlder={older.isPending}
        instead={rows.length === 0 && (items && !error ? <NothingSaid /> : <NotThereYet error={error} rows={3} />)}
      />
    </ReadingRows>
  );
}

const NothingSaid = () => (
  <RowFrame>
    <Aside>Nothing said yet.</Aside>
  </RowFrame>
);

const styles = StyleSheet.create({
  head: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingTop: SPACE.md },
});
