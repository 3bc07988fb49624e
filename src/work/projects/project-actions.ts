/*
 * Builds the menu of one project from flags that say what applies and handlers that do the work,
 * keeping no state of its own.
 */
import type { MenuAction } from '@/ui/components/sheets/action-menu';

export interface ProjectFlags {
  pinned: boolean;
  /** It is the first of the pins. */
  first: boolean;
  last: boolean;
  canLeave: boolean;
}

export interface ProjectHandlers {
  newSession: () => void;
  open: () => void;
  copyLink: () => void;
  pin: (pin: boolean) => void;
  /**
   * -1 moves the pin towards the top, 1 towards the bottom.
   */
  move: (by: -1 | 1) => void;
  leave: () => void;
}

/**
 * Entries that don't apply become `false` in place, so the order below is the order shown. The
 * move entries test `pinned` first, because `first` and `last` mean nothing for an unpinned
 * project.
 */
export function phoneProjectMenu({ pinned, first, last, canLeave }: ProjectFlags, on: ProjectHandlers): MenuAction[] {
  const actions: (MenuAction | false)[] = [
    { id: 'new-session', label: 'New session', icon: 'compose', onPress: on.newSession },
    { id: 'open', label: 'Open', icon: 'arrowUpRight', onPress: on.open },
    { id: 'copy-link', label: 'Copy link', icon: 'link', onPress: on.copyLink },
    { id: 'pin', label: pinned ? 'Unpin' : 'Pin to top', icon: 'pin', onPress: () => on.pin(!pinned) },
    pinned && !first && { id: 'move-up', label: 'Move up', icon: 'chevronUp', onPress: () => on.move(-1) },
    pinned && !last && { id: 'move-down', label: 'Move down', icon: 'chevronDown', onPress: () => on.move(1) },
    canLeave && { id: 'leave', label: 'Leave project…', icon: 'signOut', danger: true, onPress: on.leave },
  ];
  // The comparison with `false` lets TypeScript narrow the result to `MenuAction[]`.
  return actions.filter((action) => action !== false);
}
