/*
 * Draws one pressable row for a project: its mark, then its name and key above a line of activity,
 * then the count of open issues and a chevron. All data comes in through props, so the row can be
 * drawn before the counts and activity are known and filled in later. The same facts are joined
 * into one spoken label for screen readers.
 */
import { StyleSheet, View } from 'react-native';

import type { Project } from '@/core/hub/projects/records';
import { spoken } from '@/lib/spoken';
import { RowPress } from '@/ui/components/lists/row-press';
import { CountPill } from '@/ui/components/marks/count-pill';
import { Icon } from '@/ui/components/marks/icon';
import { EMPTY_LINE, Txt } from '@/ui/components/text/txt';
import { useLargeText } from '@/ui/hooks/use-large-text';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { PROJECT_MARK, ProjectMark } from './project-mark';

/** Where the words of a project's row start. */
export const PROJECT_INSET = SPACE.md + PROJECT_MARK + SPACE.md;

export interface ProjectCardProps {
  project: Project;
  /** The number of its open issues. It is missing until they have been read, like `activity`. */
  open?: number;
  /**
   * The caption below the name. Without it `EMPTY_LINE` is drawn instead, so the second line is
   * present in both cases.
   */
  activity?: string;
  pinned?: boolean;
  onPress: () => void;
  onLongPress?: () => void;
}

/** A project with what is moving in it. */
export function ProjectCard({ project, open = 0, activity, pinned = false, onPress, onLongPress }: ProjectCardProps) {
  const { c } = useTheme();
  // With large text the name may take two lines and the key and pin may wrap below it; otherwise
  // they all share one line.
  const largeText = useLargeText();
  // The spoken label carries the pin and the count in words. A count that is zero or not yet read
  // is left out, so "0 open" is never said.
  return (
    <RowPress
      testID={`project-${project.id}`}
      accessibilityLabel={spoken(project.name, pinned && 'pinned', open > 0 && `${open} open`, activity)}
      onPress={onPress}
      onLongPress={onLongPress}
      style={styles.row}
    >
      <ProjectMark project={project} />
      <View style={styles.words}>
        <View style={[styles.line, largeText && styles.wrapped]}>
          <Txt variant="strong" numberOfLines={largeText ? 2 : 1} style={styles.name}>
            {project.name}
          </Txt>
          <Txt variant="monoSmall" tone="faint" style={styles.key}>
            {project.key}
          </Txt>
          {pinned && <Icon name="pin" size={12} color={c['color-faint']} />}
        </View>
        <Txt variant="caption" tone="muted" numberOfLines={1}>
          {activity ?? EMPTY_LINE}
        </Txt>
      </View>
      <View style={styles.end}>
        <CountPill count={open} tone="neutral" />
        <Icon name="chevronRight" color={c['color-faint']} />
      </View>
    </RowPress>
  );
}

/**
 * In the first line only the name shrinks, so a long name is cut before the key is. The negative
 * margin on `end` takes back part of the row's gap, which gives the words more room.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md, padding: SPACE.md, paddingRight: SPACE.sm },
  words: { flex: 1, gap: SPACE.xxs },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  wrapped: { flexWrap: 'wrap' },
  name: { flexShrink: 1 },
  key: { flexShrink: 0 },
  end: { flexDirection: 'row', alignItems: 'center', marginLeft: -SPACE.sm },
});
