import { formatDateTime } from '@/core/hub/time-words';
import type { HeartbeatLog, HeartbeatRun } from '@/data/agents/records';
import { dotted } from '@/lib/dotted';
import { go } from '@/shell/go';
import type { Read } from '@/ui/components/feedback/query-states';
import { QueryState } from '@/ui/components/feedback/query-states';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { Dot } from '@/ui/components/marks/dot';

import { beatLine } from './agent-words';

const BEAT_INK = { ok: 'color-success', warn: 'color-warning', bad: 'color-danger', quiet: 'color-faint' } as const;

export const HeartbeatView = ({ log, canEdit }: { log: Read<HeartbeatLog>; canEdit: boolean }) => (
  <QueryState query={log} rows={3}>
    {({ runs }) => (
      <RowSection
        label="Log"
        count={runs.length}
        none={`It has not woken yet.${canEdit ? ' Wake now starts one at once.' : ''}`}
        note={canEdit && 'Its schedule and checklist are set on the web or desktop app.'}
      >
        {runs.map((run) => (
          <BeatRow key={run.id} run={run} />
        ))}
      </RowSection>
    )}
  </QueryState>
);

function BeatRow({ run }: { run: HeartbeatRun }) {
  const { id, created_at, detail, thread_id } = run;
  const { label, source, tone } = beatLine(run);
  return (
    <ListRow
      testID={`beat-${id}`}
      leading={<Dot ink={BEAT_INK[tone]} />}
      title={label}
      subtitle={dotted(source, formatDateTime(created_at), detail)}
      subtitleLines={3}
      chevron={!!thread_id}
      onPress={thread_id ? () => go.session(thread_id) : undefined}
    />
  );
}
