// What the agent is doing right now, under the newest row. No other view is drawn for a streamed word.
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { ViewProps } from 'react-native';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { threadLogQuery } from '@/core/hub/threads/log';
import type { ThreadLog } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import type { ThreadState } from '@/core/session/thread';
import { formatClock } from '@/lib/duration-words';
import { RowFrame } from '@/sessions/rows/row-view';
import { TodosCard } from '@/sessions/rows/todos-card';
import { LiveDot } from '@/ui/components/marks/live-dot';
import { Aside, Txt } from '@/ui/components/text/txt';
import { useNow } from '@/ui/hooks/use-now';
import { useFocused, useOnScreen } from '@/ui/hooks/use-on-screen';
import { Markdown } from '@/ui/richtext/markdown';
import { fadeIn } from '@/ui/theme/motion';
import { SPACE } from '@/ui/theme/tokens';

import { todosIn, turnStartIn } from '../log-facts';

/** How many letters of its thinking are shown at most. */
const THINKING_TAIL = 220;

const isRunning = (state: ThreadState | undefined) => state === 'working' || state === 'starting';

const isThinking = (log: ThreadLog, state: ThreadState | undefined) =>
  log.thinking && (isRunning(state) || state === 'waiting');

/** Whether the agent is doing something that this can show. */
export const isLive = (log: ThreadLog, state: ThreadState | undefined) =>
  isRunning(state) || log.streaming !== '' || isThinking(log, state);

export function LiveTail({ id, state, withTodos }: { id: string; state?: ThreadState; withTodos: boolean }) {
  // Under another screen the list keeps its rows. If this text went before they come, whoever reads it would lose it.
  const { data: log } = useQuery({ ...threadLogQuery(useQueryClient(), id), subscribed: useFocused() });
  // Each reply takes the tail's place in the list, and a new tail follows it. That one only continues the old one, and
  // must not fade in.
  const [goesOn] = useState(log?.events.at(-1)?.kind === KIND.text);
  if (!log) return null;
  const { streaming, thinkingText } = log;
  const writing = streaming !== '';
  const thinking = isThinking(log, state);
  const working = isRunning(state);
  const todos = working && withTodos ? todosIn(log) : [];
  const Box = goesOn ? View : FadingIn;
  return (
    <RowFrame>
      <Box testID="live-tail" style={styles.tail}>
        {writing && <Markdown text={streaming} selectable={false} growing />}
        {!writing && thinking && thinkingText !== '' && (
          <Aside numberOfLines={4}>
            {thinkingText.length > THINKING_TAIL ? `…${thinkingText.slice(-THINKING_TAIL)}` : thinkingText}
          </Aside>
        )}
        {(working || thinking || writing) && (
          <Status
            word={writing ? 'Writing' : thinking ? 'Thinking' : 'Working'}
            since={working ? turnStartIn(log) : undefined}
          />
        )}
        {todos.length > 0 && <TodosCard testID="todos-live" todos={todos} live />}
      </Box>
    </RowFrame>
  );
}

const FadingIn = (props: ViewProps) => <Animated.View {...props} entering={fadeIn()} />;

function Status({ word, since = '' }: { word: string; since?: string }) {
  const start = Date.parse(since);
  const known = !Number.isNaN(start);
  const now = useNow(1000, useOnScreen() && known);
  return (
    <View testID="live-status" style={styles.status}>
      <LiveDot live />
      <Txt variant="caption" tone="accent" style={styles.clock}>
        {known ? `${word} · ${formatClock(Math.max(Math.floor((now - start) / 1000), 0))}` : `${word}…`}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  tail: { gap: SPACE.sm },
  status: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, minHeight: 24 },
  clock: { fontVariant: ['tabular-nums'] },
});
