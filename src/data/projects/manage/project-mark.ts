import type { Project } from '@/core/hub/projects/records';

type Mark = NonNullable<Project['mark']>;

export const PROJECT_MARK_LABELS: Record<Mark, string> = {
  auto: 'Automatic',
  key: 'Key',
  icon: 'Icon',
  text: 'Emoji or letters',
  image: 'Picture',
};
export const PROJECT_MARKS = Object.keys(PROJECT_MARK_LABELS) as Mark[];

/** The longest text of a mark. */
export const MARK_TEXT_MAX = 3;

export const PROJECT_COLOR_LABELS = {
  slate: 'Slate',
  red: 'Red',
  orange: 'Orange',
  amber: 'Amber',
  green: 'Green',
  teal: 'Teal',
  blue: 'Blue',
  violet: 'Violet',
  pink: 'Pink',
};
export type ProjectColor = keyof typeof PROJECT_COLOR_LABELS;
export const PROJECT_COLORS = Object.keys(PROJECT_COLOR_LABELS) as ProjectColor[];

export const projectColor = ({ color }: Pick<Project, 'color'>) => PROJECT_COLORS.find((name) => name === color);
