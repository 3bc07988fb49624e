import type { IconName } from '@/ui/components/marks/icon-paths';

export type FirstStepKey = 'device' | 'project' | 'github' | 'session' | 'people';

export interface FirstStep {
  key: FirstStepKey;
  title: string;
  detail: string;
  /** The label of the key that takes the step. */
  action: string;
  icon: IconName;
  optional?: true;
  /** What a person must be allowed to do in the company to be offered it. */
  permission: string;
}

/** What a new company does before agents can work for it, in the order to take. */
export const STEPS: FirstStep[] = [
  {
    key: 'device',
    title: 'Connect your computer',
    detail:
      'Install the Orvane app on your computer (or the runner on a server): agents run there, ' +
      'under your own Claude or Codex login.',
    action: 'Connect a device',
    icon: 'machine',
    permission: 'machine.pair',
  },
  {
    key: 'project',
    title: 'Make a project',
    detail: 'Issues, sessions and code live in projects.',
    action: 'Create a project',
    icon: 'layers',
    permission: 'project.create',
  },
  {
    key: 'github',
    title: 'Follow a GitHub repository',
    detail: 'Connect GitHub and pick the repositories this company works on.',
    action: 'Connect GitHub',
    icon: 'branch',
    permission: 'github.manage',
  },
  {
    key: 'session',
    title: 'Start your first session',
    detail: 'Give an agent a task in a project: it works on your computer and you watch.',
    action: 'Start a session',
    icon: 'terminal',
    permission: 'session.start',
  },
  {
    key: 'people',
    title: 'Invite people',
    detail: 'They get a mail, sign in and accept.',
    action: 'Invite people',
    icon: 'userPlus',
    permission: 'member.invite',
    optional: true,
  },
];
