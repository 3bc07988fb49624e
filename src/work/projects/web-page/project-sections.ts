// A project's sections and its menu in the hub's web client. No screen of the app has them.
import type { MenuAction } from '@/ui/components/action-menu';
import type { IconName } from '@/ui/components/icon-paths';
import type { ProjectFlags, ProjectHandlers } from '@/work/projects/project-actions';
import { phoneProjectMenu } from '@/work/projects/project-actions';

export const NAV_ITEMS = [
  { label: 'Issues', path: 'issues' },
  { label: 'Milestones', path: 'milestones' },
  { label: 'Code', path: 'code' },
  { label: 'Design', path: 'design' },
  { label: 'Pages', path: 'pages' },
  { label: 'Deployments', path: 'deployments' },
  { label: 'Memory', path: 'memory' },
  { label: 'Automations', path: 'automations' },
  { label: 'Members', path: 'members' },
  { label: 'Settings', path: 'settings' },
] as const;

export const MORE_SECTIONS = [
  { label: 'Sessions', path: 'sessions' },
  { label: 'Inbox', path: 'inbox' },
  { label: 'Chat', path: 'chat' },
] as const;

const SECTIONS = [...NAV_ITEMS, ...MORE_SECTIONS];
type Section = (typeof SECTIONS)[number]['path'];

export const RAIL_END_SECTIONS: Section[] = ['members', 'settings'];

export const isSection = (path: string): path is Section => SECTIONS.some((section) => section.path === path);
export const sectionLabel = (path: string) => SECTIONS.find((section) => section.path === path)?.label ?? path;

export const NAV_ICONS: Record<Section, IconName> = {
  sessions: 'agent',
  issues: 'issues',
  milestones: 'milestone',
  code: 'code',
  design: 'palette',
  pages: 'file',
  deployments: 'cube',
  memory: 'layers',
  automations: 'calendar',
  members: 'users',
  settings: 'settings',
  inbox: 'inbox',
  chat: 'chat',
};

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
