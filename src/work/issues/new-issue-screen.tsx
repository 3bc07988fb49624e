import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';
import type { IssueFieldValues } from '@/data/issues/issue-edits';
import { newIssueRequests, TITLE_RULE, valuesWith } from '@/data/issues/issue-edits';
import { canOpen } from '@/data/projects/project-access';
import { useCreatableProjects } from '@/data/projects/use-creatable-projects';
import { ErrorNotice } from '@/ui/components/errors';
import { Key } from '@/ui/components/key';
import { ListRow } from '@/ui/components/list-row';
import { Notice } from '@/ui/components/notice';
import { PickerSheet } from '@/ui/components/picker-sheet';
import { Screen } from '@/ui/components/screen';
import { ScreenHeader } from '@/ui/components/screen-header';
import { ScrollPage } from '@/ui/components/scroll-page';
import { Surface } from '@/ui/components/surface';
import { TextBox } from '@/ui/components/text-box';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';

import { LOADING_VALUE } from './field-words';
import { IssueFields } from './issue-fields';
import { forgetUnfiled, unfiledWords } from './unfiled-issue';
import { useFileIssue } from './use-file-issue';
import { useIssueLookups } from './use-issue-lookups';

export interface NewIssueScreenProps {
  /** With it the project cannot be changed. */
  projectParam?: string;
  milestoneParam?: string;
}

/** Files an issue by hand: a title, and on request all the rest. */
export function NewIssueScreen({ projectParam, milestoneParam }: NewIssueScreenProps) {
  const { data: projects, error: projectsError } = useQuery(projectsQuery);
  const creatable = useCreatableProjects();
  const offered = creatable.loaded ? creatable.projects : (projects?.filter((one) => one.member && canOpen(one)) ?? []);

  const [chosen, setChosen] = useState(projectParam);
  const projectId = chosen ?? offered[0]?.id;
  const project = projects?.find(({ id }) => id === projectId);
  const lookups = useIssueLookups(projectId);

  const [unfiled] = useState(unfiledWords);
  useEffect(forgetUnfiled, []);
  const [title, setTitle] = useState(unfiled.title);
  const [description, setDescription] = useState(unfiled.description);
  const [full, setFull] = useState(milestoneParam !== undefined || unfiled.description !== '');
  const [values, setValues] = useValuesIn(projectId, milestoneParam);

  const requests = newIssueRequests({ title, description, ...values });
  const { file, filing, error } = useFileIssue(projectId ?? '');
  const create = requests && projectId ? () => file(requests) : undefined;

  return (
    <Screen>
      <ScreenHeader
        title="New issue"
        subtitle={project && `${project.key} · ${project.name}`}
        keys={
          <Key
            testID="create-issue"
            label="Create"
            kind="primary"
            size="sm"
            busy={filing}
            disabled={!create}
            onPress={create}
          />
        }
      />
      <ScrollPage>
        {projects && offered.length === 0 && (
          <Notice tone="info" message="Join a project first: issues live in projects." />
        )}
        <TextBox
          testID="new-issue-title"
          placeholder="What needs doing?"
          autoFocus
          returnKeyType={full ? 'next' : 'done'}
          value={title}
          onChangeText={setTitle}
          onSubmitEditing={full ? undefined : create}
        />
        {title.trim() !== '' && !requests && <Notice tone="warning" message={TITLE_RULE} />}
        {full ? (
          <>
            <TextBox
              testID="new-issue-description"
              multiline
              placeholder="Description (Markdown works)"
              value={description}
              onChangeText={setDescription}
            />
            <ProjectRow project={project} offered={offered} onPick={projectParam ? undefined : setChosen} />
            <IssueFields {...lookups} values={values} onChange={(change) => setValues(valuesWith(values, change))} />
          </>
        ) : (
          <View style={styles.short}>
            <Txt variant="small" tone="faint" style={styles.line}>
              {project && `In ${project.name}, To do, no priority.`}
            </Txt>
            <Key
              testID="new-issue-more"
              label="More"
              size="sm"
              trailingIcon="chevronDown"
              onPress={() => setFull(true)}
            />
          </View>
        )}
        <ErrorNotice error={error ?? (projects ? null : projectsError)} />
      </ScrollPage>
    </Screen>
  );
}

/** Labels and milestones belong to one project: they go whenever another is in use, picked or not. */
function useValuesIn(projectId: string | undefined, milestoneId: string | undefined) {
  const [values, setValues] = useState<IssueFieldValues>({
    state: 'todo',
    priority: 'none',
    labelIds: [],
    milestoneId,
  });
  const [valuesOf, setValuesOf] = useState(projectId);
  if (valuesOf !== projectId) {
    setValuesOf(projectId);
    setValues(valuesWith(values, { label_ids: [], milestone_id: null }));
  }
  return [values, setValues] as const;
}

function ProjectRow({
  project,
  offered,
  onPick,
}: {
  project?: Project;
  offered: Project[];
  onPick?: (id: string) => void;
}) {
  const [open, setOpen] = useState(false);
  const value = project?.key ?? LOADING_VALUE;
  return (
    <>
      <Surface>
        <ListRow
          testID="field-project"
          title="Project"
          icon="layers"
          value={value}
          accessibilityLabel={`Project, ${value}`}
          chevron={!!onPick}
          onPress={onPick && (() => setOpen(true))}
        />
      </Surface>
      {onPick && (
        <PickerSheet
          title="Project"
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

const styles = StyleSheet.create({
  short: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  line: { flex: 1 },
});
