import { DRAFT_KEYS, moveDraft } from '@/common/drafts/drafts';
import { ModelSheet } from '@/common/models/model-sheet';
import { PickSheet } from '@/common/models/pick-sheet';
import type { Machine } from '@/core/hub/machine';
import type { Project } from '@/core/hub/projects/records';
import type { PermissionMode } from '@/data/models/permission-modes';
import { MODES } from '@/data/models/permission-modes';
import { Badge } from '@/ui/components/marks/badge';

import { AlsoSheet } from './also-sheet';
import type { BranchSheetsProps } from './branch-sheets';
import { BranchSheets } from './branch-sheets';
import { recordedBase, WHOLE_PROJECT, worktreeBaseText } from './rail-repos';
import { forcedText } from './start-form';
import { rememberStartProject, startProjectStore } from './start-project';
import { deviceLine } from './start-words';
import { WorktreeSheet } from './worktree-sheet';

interface StartSheetsProps extends BranchSheetsProps {
  draftKey: string;
  /** The projects in which the person may start a session. */
  projects: readonly Project[];
  devices: readonly Machine[];
}

const ownAndOnlineFirst = (a: Machine, b: Machine) =>
  Number(b.mine) - Number(a.mine) || Number(b.online) - Number(a.online);

export function StartSheets({ form, draftKey, projects, devices, choose, sheet, onOpen }: StartSheetsProps) {
  const { device, repositories, scope } = form;
  const allowedModes = device.mine ? undefined : device.access?.modes;

  function pickProject(projectId: string) {
    if (projectId !== form.projectId) {
      // The words go along: the first project was only a guess.
      if (draftKey === DRAFT_KEYS.newSession(form.projectId)) moveDraft(draftKey, DRAFT_KEYS.newSession(projectId));
      choose({ projectId, scope: WHOLE_PROJECT, picks: new Map() });
    }
    rememberStartProject(startProjectStore, projectId);
  }

  return (
    <>
      <PickSheet
        {...sheet('project')}
        title="Project"
        options={projects.map(({ id, name, key }) => ({ id, title: name, trailing: <Badge label={key} /> }))}
        value={form.projectId}
        onPick={pickProject}
      />
      <PickSheet
        {...sheet('device')}
        title="Device"
        subtitle="The agent runs there, under that login."
        options={[...devices].sort(ownAndOnlineFirst).map((one) => ({
          id: one.id,
          title: one.name,
          subtitle: deviceLine(one),
          icon: one.os === 'ios' || one.os === 'android' ? 'smartphone' : 'machine',
          disabled: !one.online,
        }))}
        value={device.id}
        onPick={(deviceId) => choose({ deviceId })}
      />
      <PickSheet
        {...sheet('scope')}
        title="Works on"
        options={[
          { id: WHOLE_PROJECT, title: 'Whole project', subtitle: 'Every repository of the project', icon: 'layers' },
          ...repositories.map((one) => ({
            id: one.id,
            title: one.name,
            subtitle: recordedBase(one),
            icon: 'code' as const,
          })),
        ]}
        value={scope}
        onPick={(picked) => choose({ scope: picked })}
      />
      <PickSheet
        {...sheet('mode')}
        title="Mode"
        subtitle="How freely the agent works. You can change it in the session."
        options={MODES.map(({ value, label, hint }) => ({
          id: value,
          title: label,
          subtitle: hint,
          disabled: allowedModes?.includes(value) === false,
        }))}
        value={form.mode}
        onPick={(mode) => choose({ mode: mode as PermissionMode })}
      />
      <ModelSheet
        {...sheet('model')}
        machineId={device.id}
        sections={form.places}
        choice={form.choice}
        onChoose={(choice) => choose({ agents: new Map(form.agents).set(device.id, choice) })}
      />
      <AlsoSheet
        {...sheet('also')}
        sections={form.sections}
        main={form.choice}
        also={form.also}
        onChange={(models) => choose({ also: models })}
      />
      <WorktreeSheet
        {...sheet('worktree')}
        on={form.inWorktree}
        forced={forcedText(form)}
        base={worktreeBaseText(repositories, scope)}
        onToggle={(worktree) => choose({ worktree })}
      />
      <BranchSheets form={form} choose={choose} sheet={sheet} onOpen={onOpen} />
    </>
  );
}
