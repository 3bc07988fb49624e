/*
 * Shows a session's to-dos and its running background jobs in one sheet. The exported sheet keeps
 * the opening and closing to itself and hands the rest to its content, which draws the to-dos
 * first, then the jobs, then the error of a failed stop. The stop call is made once for the whole
 * content and passed down to each job's row, while each row keeps its own busy state.
 */
import { StyleSheet, View } from 'react-native';

import type { BackgroundJob } from '@/core/session/log/background-jobs';
import type { TodoItem } from '@/core/session/log/log-item';
import { useStopThreadTask } from '@/data/sessions/changes';
import { progressShort } from '@/data/sessions/plan-progress';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { RowDivider } from '@/ui/components/lists/list-row';
import { Icon } from '@/ui/components/marks/icon';
import { Sheet } from '@/ui/components/sheets/sheet';
import { Age } from '@/ui/components/text/age';
import { Line } from '@/ui/components/text/line';
import { Caps, Detail, Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { planProgress } from '../stack/todo-progress';

/**
 * Looked up by a to-do's status for both the icon and its colour. A status without an entry here
 * would make the row throw when it reads the icon, so a new status needs its mark first.
 */
const TODO_MARKS = {
  completed: { icon: 'checkCircle', ink: 'color-success' },
  in_progress: { icon: 'orbit', ink: 'color-accent-ink' },
  pending: { icon: 'minus', ink: 'color-faint' },
} as const;

interface BackgroundSheetProps {
  threadId: string;
  todos: TodoItem[];
  jobs: BackgroundJob[];
  open: boolean;
  onClose: () => void;
}

/** The agent's to-dos in full, and its background jobs with a key to stop each. */
export const BackgroundSheet = ({ open, onClose, ...work }: BackgroundSheetProps) => (
  <Sheet testID="session-strip-sheet" title="Plan and background work" open={open} onClose={onClose}>
    <Work {...work} />
  </Sheet>
);

/**
 * The heading, the divider and the closing sentence each depend on which list is empty: the
 * divider needs both filled, the sentence needs both empty. To-dos are keyed by their place in the
 * list, jobs by their id.
 */
function Work({ threadId, todos, jobs }: Omit<BackgroundSheetProps, 'open' | 'onClose'>) {
  const { c } = useTheme();
  // The form that returns a promise is taken, so that a row can wait for its own stop. As the rows
  // share this one mutation, the notice at the end tells the error of the latest stop, whichever
  // job it was for.
  const { mutateAsync: stop, error } = useStopThreadTask(threadId);
  return (
    <>
      {todos.length > 0 && <Caps>{`To-do · ${progressShort(planProgress(todos))}`}</Caps>}
      {todos.map(({ text, status }, at) => (
        <View key={at} style={styles.row}>
          <Icon name={TODO_MARKS[status].icon} color={c[TODO_MARKS[status].ink]} />
          <Txt tone={status === 'completed' ? 'faint' : 'text'} style={styles.words}>
            {text}
          </Txt>
        </View>
      ))}
      {todos.length > 0 && jobs.length > 0 && <RowDivider inset={0} />}
      <Line variant="caps" tone="faint" text={jobs.length > 0 && 'Running in the background'} />
      {jobs.map((job) => (
        <Job key={job.id} job={job} stop={stop} />
      ))}
      {todos.length === 0 && jobs.length === 0 && <Detail>Nothing runs in the background any more.</Detail>}
      <ErrorNotice error={error} />
    </>
  );
}

/**
 * The row does not take itself away after a stop: it stays until the job is no longer in the list
 * it is drawn from. A job without a start time shows no age.
 */
function Job({ job: { id, type, label, since }, stop }: { job: BackgroundJob; stop: (id: string) => unknown }) {
  const { c } = useTheme();
  const [onStop, stopping] = useOnce(() => stop(id));
  return (
    <View style={styles.row}>
      <Icon name={type === 'helper' ? 'users' : 'terminal'} color={c['color-muted']} />
      <View style={styles.words}>
        <Txt numberOfLines={2}>{label}</Txt>
        {!!since && <Age at={since} />}
      </View>
      <Key
        testID={`stop-task-${id}`}
        label="Stop"
        icon="stop"
        kind="quiet"
        size="sm"
        busy={stopping}
        onPress={onStop}
      />
    </View>
  );
}

/**
 * The words take the width that is left, which keeps the stop key at the right edge however long
 * the label is.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  words: { flex: 1 },
});
