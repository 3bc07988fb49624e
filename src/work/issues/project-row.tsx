/*
 * Shows the project of an issue as a row and, if a choice is allowed, opens a sheet with the
 * offered projects. Only whether the sheet is open is kept here: a pick goes to the caller, who
 * passes the new project back in.
 */
import { useState } from 'react';

import type { Project } from '@/core/hub/projects/records';
import { ListRow } from '@/ui/components/lists/list-row';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';

import { LOADING_VALUE } from './field-words';

interface ProjectRowProps {
  project?: Project;
  offered: Project[];
  /** What the offered projects are. */
  subtitle?: string;
  /** Without it the project can only be read. */
  onPick?: (id: string) => void;
}

/** In which project an issue is filed. */
export function ProjectRow({ project, offered, subtitle, onPick }: ProjectRowProps) {
  const [open, setOpen] = useState(false);
  // Without `onPick` the row has no chevron and no press handler, and the sheet is not mounted at
  // all. While the project is unknown, nothing is selected in the sheet.
  return (
    <>
      <ListRow
        testID="field-project"
        title="Project"
        icon="layers"
        value={project?.key ?? LOADING_VALUE}
        chevron={!!onPick}
        onPress={onPick && (() => setOpen(true))}
      />
      {onPick && (
        <PickerSheet
          title="Project"
          subtitle={subtitle}
          open={open}
          onClose={() => setOpen(false)}
          options={offered.map(({ id, name, key }) => ({ id, label: name, detail: key, icon: 'layers' }))}
          selected={project ? [project.id] : []}
          onPick={onPick}
        />
      )}
    </>
  );
}
