import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { progressShort } from '@/data/sessions/plan-progress';
import { useLog } from '@/data/sessions/use-log';
import { Icon } from '@/ui/components/marks/icon';
import { LiveDot } from '@/ui/components/marks/live-dot';
import { Age } from '@/ui/components/text/age';
import { Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { jobsIn, todosIn } from '../log-facts';
import { BackgroundSheet } from '../sheets/background-sheet';

import { Strip } from './strip';
import { longestSince, planProgress } from './todo-progress';

const FLASH_MS = 4000;

interface SessionStripProps {
  threadId: string;
  /** False while the plan's strip shows them. */
  withTodos: boolean;
  working: boolean;
}

/** The agent's to-dos while it works through them, and the jobs that it keeps running. */
export function SessionStrip({ threadId, withTodos, working }: SessionStripProps) {
  const { c } = useTheme();
  const listed = useLog(threadId, todosIn);
  const todos = (withTodos && listed) || [];
  const jobs = useLog(threadId, jobsIn) ?? [];
  const since = longestSince(jobs);
  const [open, setOpen] = useState(false);
  const progress = planProgress(todos);
  const { total, current, finished } = progress;
  const justFinished = useJustFinished(total > 0 ? finished : undefined);
  const showsTodos = total > 0 && ((working && !finished) || justFinished);

  return (
    <>
      {(showsTodos || jobs.length > 0) && (
        <Strip
          testID="session-strip"
          label="To-do and background work"
          chevron="chevronRight"
          onPress={() => setOpen(true)}
        >
          {showsTodos && (
            <View style={styles.part}>
              <Icon name="list" size={16} color={c['color-accent-ink']} />
              <Txt variant="smallStrong" tone="accent">
                {finished ? 'To-do done' : `To-do ${progressShort(progress)}`}
              </Txt>
              <Detail numberOfLines={1} style={styles.words}>
                {current}
              </Detail>
            </View>
          )}
          {jobs.length > 0 && (
            <View style={styles.part}>
              <LiveDot live />
              <Txt variant="small" numberOfLines={1} style={styles.words}>
                {`${jobs.length} running in the background`}
              </Txt>
              {!!since && <Age at={since} />}
            </View>
          )}
        </Strip>
      )}
      <BackgroundSheet threadId={threadId} todos={todos} jobs={jobs} open={open} onClose={() => setOpen(false)} />
    </>
  );
}

/** True for a moment after a list was seen to finish. A list that was finished when the log came does not count. */
function useJustFinished(finished: boolean | undefined) {
  const [seen, setSeen] = useState({ finished, flash: false });
  if (seen.finished !== finished) setSeen({ finished, flash: finished === true && seen.finished === false });
  useEffect(() => {
    if (!seen.flash) return;
    const timer = setTimeout(() => setSeen({ ...seen, flash: false }), FLASH_MS);
    return () => clearTimeout(timer);
  }, [seen]);
  return seen.flash;
}

const styles = StyleSheet.create({
  part: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flexShrink: 1 },
});
