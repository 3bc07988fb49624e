// The git commands of a session as entries of a command palette. No screen has one yet.
import type { IconName } from '@/ui/components/marks/icon-paths';

export const SESSION_GIT_COMMANDS = ['commit', 'push', 'sync', 'pull-request', 'branch', 'changes', 'info'] as const;
export type SessionGitCommand = (typeof SESSION_GIT_COMMANDS)[number];

const COMMANDS: Record<SessionGitCommand, { label: string; icon: IconName; keywords: string }> = {
  commit: { label: 'Commit…', icon: 'commit', keywords: 'git commit save message' },
  push: { label: 'Push', icon: 'push', keywords: 'git push upload origin' },
  sync: { label: 'Sync with origin', icon: 'refresh', keywords: 'git pull fetch sync update' },
  'pull-request': {
    label: 'Open pull request…',
    icon: 'pullRequest',
    keywords: 'git pr pull request review merge',
  },
  branch: { label: 'Switch or create branch…', icon: 'branch', keywords: 'git branch checkout switch new' },
  changes: { label: 'View changes', icon: 'diff', keywords: 'git diff changes files compare base' },
  info: { label: 'Session info', icon: 'info', keywords: 'details device servers ports lineage agents finder' },
};

/** None without a session. */
export const sessionGitItems = (threadId: string | undefined, hint: string) =>
  threadId
    ? SESSION_GIT_COMMANDS.map((command) => ({
        id: `session-git:${threadId}:${command}`,
        group: 'Actions',
        hint,
        ...COMMANDS[command],
        target: { kind: 'session-git' as const, threadId, command },
      }))
    : [];
