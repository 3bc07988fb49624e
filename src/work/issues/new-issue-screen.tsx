/*
 * Collects the fields of a new issue in a kept form and files it when they make a valid request.
 * It starts short, with a title only, or full, with description, project and other fields. On each
 * render the project is worked out first, then the lookups and the requests follow from it and the
 * form. `create` exists only when both a request and a project do, and it serves the header's key
 * as well as the return key of the short form.
 */
import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { projectsQuery } from '@/core/hub/projects/queries';
import type { IssueFieldValues } from '@/data/issues/issue-edits';
import { isPlain, newIssueRequests, TITLE_RULE, valuesWith } from '@/data/issues/issue-edits';
import type { IssueEdit } from '@/data/issues/records';
import { canOpen } from '@/data/projects/project-access';
import { useCreatableProjects } from '@/data/projects/use-creatable-projects';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Surface } from '@/ui/components/pages/surface';
import { Aside } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { FormKey } from '@/work/form-key';

import { IssueFields } from './issue-fields';
import { ProjectRow } from './project-row';
import { useFileIssue } from './use-file-issue';
import { useIssueLookups } from './use-issue-lookups';

export interface NewIssueScreenProps {
  /** If it is given, the person cannot choose another project. */
  projectParam?: string;
  milestoneParam?: string;
}

/**
 * `projectId` stays undefined until something is written or picked. Until then the project on the
 * screen is only a default.
 */
interface NewIssueForm extends IssueFieldValues {
  title: string;
  description: string;
  projectId?: string;
}

/** Files an issue by hand. It asks for a title, and for the rest only on request. */
export function NewIssueScreen({ projectParam, milestoneParam }: NewIssueScreenProps) {
  const { data: projects, error: projectsError } = useQuery(projectsQuery);
  const creatable = useCreatableProjects();
  // Until the creatable projects have loaded, the projects that the person is a member of and can
  // open stand in for them. Before either is there, the list is empty.
  const offered = creatable.loaded ? creatable.projects : (projects?.filter((one) => one.member && canOpen(one)) ?? []);

  // These defaults are also written out as a sentence in the short form below, "To do, no
  // priority", so the two must change together.
  const blank: NewIssueForm = {
    title: '',
    description: '',
    state: 'todo',
    priority: 'none',
    labelIds: [],
    milestoneId: milestoneParam,
  };
  // With a fixed project the form is kept under a key of its own, so what was begun for one
  // project does not turn up in another. Forms without a fixed project share one key.
  const kept = useKeptForm(projectParam ? `new-issue:${projectParam}` : 'new-issue', blank, {
    words: ['title', 'description'],
    named: milestoneParam ? ['milestoneId'] : [],
  });
  const { form } = kept;
  const { title } = form;
  // The fixed project wins, then the form's own if it is still offered, then the first one
  // offered. If the form holds b and only a and c are offered, a is taken. With nothing offered it
  // is undefined.
  const projectId = projectParam ?? (offered.find(({ id }) => id === form.projectId) ?? offered[0])?.id;
  // Searched among all projects and not only the offered ones, because a fixed project is not
  // checked against the offer.
  const project = projects?.find(({ id }) => id === projectId);
  const lookups = useIssueLookups(projectId);
  const descriptionBox = useRef<TextFieldHandle>(null);
  // Falsy when the form cannot be filed as it stands. The title rule is shown only once the title
  // holds more than spaces, so an untouched form gives no warning.
  const requests = newIssueRequests(form);
  // What comes back may hold more than a title, and nothing is to be filed unseen.
  const [full, setFull] = useState(milestoneParam !== undefined || (kept.found && !isPlain(requests)));

  // What is written or picked belongs to the project that stands there now.
  const change = (fields: Partial<NewIssueForm>) => kept.change({ projectId, ...fields });
  // Typing stores the project along with the text, so a default project becomes the form's own
  // with the first change.
  const box = (field: 'title' | 'description') => kept.box(field, (text) => ({ projectId, [field]: text }));
  const pick = (changed: IssueEdit) => change(valuesWith(form, changed));
  // Picking the same project again changes nothing. Another one drops labels and milestone, which
  // are looked up by project, and keeps title, description, state and priority. The picked id wins
  // in `change`, because the given fields are spread after the current project.
  const pickProject = (id: string) =>
    id !== projectId && change({ projectId: id, labelIds: [], milestoneId: undefined });

  // A hook has to run on each render, so it gets a fallback id while no project is known. Nothing
  // is filed under that id, since `create` stays undefined until then.
  const { file, filing, error } = useFileIssue(projectId ?? '', kept);
  const create = requests && projectId ? () => file(requests) : undefined;

  // `full` only ever turns on, so fields that were opened stay open. In the full form the return
  // key moves on to the description, in the short one it files the issue. A failure to load
  // projects is shown only while there are none to show and no filing error comes first.
  return (
    <Screen>
      <ScreenHeader
        title="New issue"
        subtitle={project && `${project.key} · ${project.name}`}
        keys={<FormKey testID="create-issue" label="Create" busy={filing} disabled={!create} onPress={create} />}
      />
      <ScrollPage>
        {projects && offered.length === 0 && (
          <Notice tone="info" message="Join a project first: issues live in projects." />
        )}
        <KeptNote kept={kept} />
        <TextBox
          testID="new-issue-title"
          placeholder="What needs doing?"
          autoFocus
          returnKeyType={full ? 'next' : 'done'}
          {...box('title')}
          submitBehavior={full ? 'submit' : undefined}
          onSubmitEditing={full ? () => descriptionBox.current?.focus() : create}
        />
        {title.trim() !== '' && !requests && <Notice tone="warning" message={TITLE_RULE} />}
        {full ? (
          <>
            <TextBox
              ref={descriptionBox}
              testID="new-issue-description"
              multiline
              placeholder="Description (Markdown works)"
              {...box('description')}
            />
            <Surface>
              <ProjectRow project={project} offered={offered} onPick={projectParam ? undefined : pickProject} />
            </Surface>
            <IssueFields {...lookups} values={form} onChange={pick} />
          </>
        ) : (
          <View style={styles.short}>
            <Aside style={styles.line}>{project && `In ${project.name}, To do, no priority.`}</Aside>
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

const styles = StyleSheet.create({
  short: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  line: { flex: 1 },
});
