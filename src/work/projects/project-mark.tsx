/*
 * Draws the square mark of a project, taking the first that applies: a picture, an icon, the
 * look's own letters, or the start of the project's key. The background is the project's colour,
 * or the theme's soft accent when it has none.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Project } from '@/core/hub/projects/records';
import { markInk, projectHex, projectLook } from '@/data/projects/project-mark';
import { HubImage } from '@/ui/components/marks/hub-image';
import { Icon } from '@/ui/components/marks/icon';
import { Txt } from '@/ui/components/text/txt';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * Also used by the project card to work out where its words start, so a change here moves both.
 */
export const PROJECT_MARK = 36;

/** The colours of letters on a project's own colour, in every theme. */
export const MARK_INK = { light: '#fafbfc', dark: '#1b1d22' } as const;

/** A project's picture, icon or letters on its colour. The project's name stands beside it. */
export function ProjectMark({ project }: { project: Project }) {
  const { c } = useTheme();
  // Holds the path that failed instead of a plain flag. When the project gets another picture, the
  // paths differ and the new one is tried without a reset.
  const [broken, setBroken] = useState<string>();
  const { image, icon, text } = projectLook(project);
  const colour = projectHex(project);
  // Ink for a project's own colour is chosen by that colour and not by the theme. Only the
  // fallback background takes its ink from the theme.
  const ink = colour ? MARK_INK[markInk(colour)] : c['color-accent-ink'];
  // Pictures are drawn only for paths that start with a slash. Letters from the key are cut to
  // three, so `HARB` shows as `HAR`, and they don't scale with the system's text size because the
  // box is fixed.
  return (
    <View aria-hidden style={[styles.mark, { backgroundColor: colour ?? c['color-accent-soft'] }]}>
      {image?.startsWith('/') && image !== broken ? (
        <HubImage path={image} onError={() => setBroken(image)} style={StyleSheet.absoluteFill} />
      ) : icon ? (
        <Icon name={icon} size={20} color={ink} />
      ) : (
        <Txt
          variant={text ? 'strong' : 'smallStrong'}
          allowFontScaling={false}
          numberOfLines={1}
          style={{ color: ink }}
        >
          {text ?? project.key.slice(0, 3)}
        </Txt>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  mark: {
    alignItems: 'center',
    justifyContent: 'center',
    width: PROJECT_MARK,
    height: PROJECT_MARK,
    borderRadius: 10,
    overflow: 'hidden',
  },
});
