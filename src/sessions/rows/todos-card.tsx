import { StyleSheet, View } from 'react-native';

import type { TodoItem } from '@/core/session/log/log-item';
import { progressWords } from '@/data/sessions/plan-progress';
import { Bar } from '@/ui/components/marks/bar';
import { Icon } from '@/ui/components/marks/icon';
import { Surface } from '@/ui/components/pages/surface';
import { Caps, Caption, Txt } from '@/ui/components/text/txt';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const LOOKS = {
  completed: { icon: 'checkCircle', ink: 'color-success', tone: 'faint' },
  in_progress: { icon: 'play', ink: 'color-accent-ink', tone: 'text' },
  pending: { icon: 'minus', ink: 'color-faint', tone: 'muted' },
} as const;

interface TodosCardProps {
  todos: TodoItem[];
  /** The agent is working through it now. */
  live?: boolean;
  testID?: string;
}

export function TodosCard({ todos, live = false, testID }: TodosCardProps) {
  const { c } = useTheme();
  const done = todos.filter(({ status }) => status === 'completed').length;
  return (
    <Surface testID={testID} kind={live ? 'raised' : 'flat'} style={styles.card}>
      <View style={styles.head}>
        <Icon name="list" size={ICON.sm} color={c['color-muted']} />
        <Caps style={styles.grow}>{live ? 'To-do now' : 'To-do list'}</Caps>
        <Caption style={styles.count}>{progressWords({ done, total: todos.length })}</Caption>
      </View>
      <Bar percent={(100 * done) / (todos.length || 1)} height={3} colour={c['color-success']} />
      {todos.map(({ text, status }, at) => {
        const { icon, ink, tone } = LOOKS[status];
        return (
          <View key={at} style={styles.todo}>
            <View style={styles.mark}>
              <Icon name={icon} size={ICON.sm} color={c[ink]} />
            </View>
            <Txt variant="small" tone={tone} style={[styles.grow, status === 'completed' && styles.struck]}>
              {text}
            </Txt>
          </View>
        );
      })}
    </Surface>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACE.sm, padding: SPACE.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  grow: { flex: 1 },
  count: { fontVariant: ['tabular-nums'] },
  todo: { flexDirection: 'row', gap: SPACE.sm },
  // Centres the icon on the first line.
  mark: { paddingTop: SPACE.xxs },
  struck: { textDecorationLine: 'line-through' },
});
