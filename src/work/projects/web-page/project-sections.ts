// A project's sections and its menu in the hub's web client. No screen of the app has them.
import type { IconName } from '@/ui/components/marks/icon-paths';
import type { MenuAction } from '@/ui/components/sheets/action-menu';
import type { ProjectFlags, ProjectHandlers } from '@/work/projects/project-actions';
import { phoneProjectMenu } from '@/work/projects/project-actions';

export const NAV_ITEMS = [
  { label: 'Issues', path: 'issues', icon: 'issues' },
  { label: 'Milestones', path: 'milestones', icon: 'milestone' },
  { label: 'Code', path: 'code', icon: 'code' },
  { label: 'Design', path: 'design', icon: 'palette' },
  { label: 'Pages', path: 'pages', icon: 'file' },
  { label: 'Deployments', path: 'deployments', icon: 'cube' },
  { label: 'Memory', path: 'memory', icon: 'layers' },
  { label: 'Automations', path: 'automations', icon: 'calendar' },
  { label: 'Members', path: 'members', icon: 'users' },
  { label: 'Settings', path: 'settings', icon: 'settings' },
] as const;

export const MORE_SECTIONS = [
  { label: 'Sessions', path: 'sessions', icon: 'agent' },
  { label: 'Inbox', path: 'inbox', icon: 'inbox' },
  { label: 'Chat', path: 'chat', icon: 'chat' },
] as const;

const SECTIONS = [...NAV_ITEMS, ...MORE_SECTIONS];
type Section = (typeof SECTIONS)[number]['path'];

export const RAIL_END_SECTIONS: Section[] = ['members', 'settings'];

export const isSection = (path: string): path is Section => SECTIONS.some((section) => section.path === path);
export const sectionLabel = (path: string) => SECTIONS.find((section) => section.path === path)?.label ?? path;

export const NAV_ICONS = Object.fromEntries(SECTIONS.map(({ path, icon }) => [path, icon])) as Record<
  Section,
  IconName
>;

/** The module of the company's plan that a section needs. */
export const SECTION_MODULES: Partial<Record<Section, string>> = {
  design: 'ovdesign',
  deployments: 'ovdeploy',
  automations: 'automations',
};

export const PROJECT_LOOK_ANCHOR = 'look';

export type ProjectMenuItem = ({ kind: 'action' } & MenuAction) | { kind: 'separator' };

interface WebHandlers extends ProjectHandlers {
  /** Missing where no tab can be opened. */
  openInNewTab?: () => void;
  settings: (anchor?: string) => void;
  members: () => void;
}

/** The phone's menu with the project's settings, in groups. */
export function projectMenuItems(flags: ProjectFlags & { canEdit: boolean }, on: WebHandlers): ProjectMenuItem[] {
  const phone = phoneProjectMenu(flags, on);
  const only = (...ids: string[]) => phone.filter(({ id }) => ids.includes(id));
  const offered = (id: string, label: string, onPress: (() => void) | false | undefined) =>
    onPress ? [{ id, label, onPress }] : [];
  const groups: MenuAction[][] = [
    [...only('new-session', 'open'), ...offered('new-tab', 'Open in new tab', on.openInNewTab)],
    [
      ...offered('settings', 'Settings', () => on.settings()),
      ...offered(PROJECT_LOOK_ANCHOR, 'Customize look…', flags.canEdit && (() => on.settings(PROJECT_LOOK_ANCHOR))),
      ...offered('members', 'Members', on.members),
    ],
    only('copy-link', 'pin', 'move-up', 'move-down'),
    only('leave'),
  ];
  return groups
    .filter((group) => group.length > 0)
    .flatMap((group): ProjectMenuItem[] => [
      { kind: 'separator' },
      ...group.map((action) => ({ kind: 'action' as const, ...action })),
    ])
    .slice(1);
}
