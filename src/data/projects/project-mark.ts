// What stands for a project in lists: a picture, an icon, a few letters or its key, on a colour.
import type { Project } from '@/core/hub/projects/records';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { BLACK, contrast, hex, WHITE } from '@/ui/theme/colour';

export const PROJECT_ICONS = [
  'box',
  'code',
  'terminal',
  'globe',
  'layers',
  'board',
  'smartphone',
  'monitor',
  'gauge',
  'orbit',
  'compass',
  'home',
  'mail',
  'chat',
  'key',
  'lock',
  'camera',
  'play',
  'milestone',
  'file',
] as const satisfies IconName[];

export type ProjectIcon = (typeof PROJECT_ICONS)[number];

/** One of these at most. Without any the project's key is shown. */
export interface ProjectLook {
  /** The picture's path on the hub. */
  image?: string;
  icon?: ProjectIcon;
  text?: string;
}

export function projectLook(project: Pick<Project, 'mark' | 'icon' | 'image'>): ProjectLook {
  const { mark, icon, image } = project;
  switch (mark) {
    case 'auto':
    case 'image':
      return image ? { image } : {};
    case 'text':
      return icon ? { text: icon } : {};
    case 'key':
      return {};
    default: {
      const known = projectIcon(project);
      return known ? { icon: known } : {};
    }
  }
}

export const projectIcon = ({ icon }: Pick<Project, 'icon'>) => PROJECT_ICONS.find((name) => name === icon);

export const isHexColor = (text: string) => /^#[0-9a-f]{6}$/i.test(text);

/** The project's colour when it is a colour and not the name of one. */
export const projectHex = ({ color }: Pick<Project, 'color'>) => (isHexColor(color) ? color.toLowerCase() : undefined);

/** The ink that reads best on a colour of six hex digits. */
export const markInk = (colour: string): 'light' | 'dark' =>
  contrast(hex(colour), BLACK) <= contrast(hex(colour), WHITE) ? 'light' : 'dark';
