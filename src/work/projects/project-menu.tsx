/*
 * Gives a screen one action menu that serves all its projects. The screen calls the returned
 * `open` with a project, which sets `chosen`; the menu is then built from that project and the
 * current pins. Pinning and moving save the preferences, and leaving asks for confirmation first.
 */
import { useState } from 'react';

import { useConnection } from '@/core/hub/client/connection';
import { useMyId } from '@/core/hub/people/use-my-id';
import { useRemoveProjectMember } from '@/core/hub/projects/changes';
import type { Project } from '@/core/hub/projects/records';
import { useSavePreferences } from '@/data/preferences/changes';
import { usePreferences } from '@/data/preferences/queries';
import { go } from '@/shell/go';
import { confirm } from '@/ui/components/feedback/confirm';
import { copyText } from '@/ui/components/feedback/copy-text';
import { toastError } from '@/ui/components/feedback/errors';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { useKept } from '@/ui/hooks/use-kept';
import { projectLink } from '@/ui/richtext/app-links';

import type { PinChange } from './pins';
import { nextPins, pinsInUse } from './pins';
import { phoneProjectMenu } from './project-actions';

/** One menu for all projects of a screen, which draws `menu` over its list. */
export function useProjectMenu(projects?: Project[]) {
  const { hub } = useConnection();
  const userId = useMyId();
  const pins = pinsInUse(usePreferences().pinned_projects, projects);
  const { mutate: save } = useSavePreferences();
  const { mutate: removeMember } = useRemoveProjectMember();

  const [chosen, setChosen] = useState<Project | null>(null);
  // `chosen` becomes null on closing, so the menu takes its content and its open state from
  // `useKept` as two separate values.
  const { value: project, open } = useKept(chosen);

  // The change is applied to the pins handed to the save function, not to the filtered `pins`
  // above, so pins of unlisted projects are not dropped by it.
  const changePins = (id: string, change: PinChange) =>
    save(({ pinned_projects = [] }) => ({ pinned_projects: nextPins(pinned_projects, id, change) }));

  async function leave({ id, name }: Project) {
    const message = `Leave ${name}? If it is restricted, someone has to add you again before you can open it.`;
    if ((await confirm({ title: 'Leave project', message, action: 'Leave' })) && userId)
      removeMember({ projectId: id, userId }, { onError: toastError });
  }

  function actionsOf(one: Project) {
    // An unpinned project has place -1. With no pins at all, `last` is then true as well, since -1
    // equals 0 - 1, which is harmless because the menu tests `pinned` first.
    const place = pins.indexOf(one.id);
    return phoneProjectMenu(
      {
        pinned: place >= 0,
        first: place === 0,
        last: place === pins.length - 1,
        canLeave: one.member && one.visibility === 'open',
      },
      {
        newSession: () => go.startSession(one.id),
        open: () => go.project(one.id),
        copyLink: () => copyText(projectLink(hub, one.key), 'Link copied', 'success'),
        pin: (pin) => changePins(one.id, { pin }),
        // The neighbour comes from the listed pins, so unlisted ones are jumped over. With `a,
        // gone, b` saved and `a, b` listed, moving `b` up passes `a` and saves `b, a, gone`.
        move: (move) => changePins(one.id, { move, past: pins[place + move] ?? '' }),
        leave: () => leave(one),
      },
    );
  }

  const menu = project && (
    <ActionMenu
      testID="project-menu"
      title={project.name}
      subtitle={project.key}
      open={open}
      onClose={() => setChosen(null)}
      actions={actionsOf(project)}
    />
  );
  return { open: setChosen, menu, pins };
}
