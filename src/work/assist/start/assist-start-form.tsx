import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { useDraftFact } from '@/common/drafts/drafts';
import { FoundWords } from '@/common/drafts/kept-note';
import { canSendDraft, sendDraft, useSending } from '@/common/drafts/send-draft';
import type { Machine } from '@/core/hub/machine';
import { projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';
import { machinesQuery, threadsQuery } from '@/core/hub/threads/queries';
import { recentIssueAssistsQuery } from '@/data/assists/queries';
import { defaultMachine } from '@/data/models/prefill';
import { useCreatableProjects } from '@/data/projects/use-creatable-projects';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { RowCard } from '@/ui/components/lists/row-card';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Aside } from '@/ui/components/text/txt';
import { useSettled } from '@/ui/hooks/use-settled';
import { AssistAttach } from '@/work/assist/assist-attach';
import { withDraftFiles } from '@/work/assist/assist-drafts';
import { useStartIssueAssist } from '@/work/assist/changes';
import { DraftBox } from '@/work/assist/draft-box';
import { ASSIST_HINT, ASSIST_NEEDS_CLAUDE, ASSIST_PLACEHOLDER } from '@/work/assist/words';
import { ProjectRow } from '@/work/issues/project-row';

import type { AssistChoice } from './assist-choice';
import {
  assistChoice,
  assistMachines,
  assistSections,
  initialProject,
  phoneAssistStore,
  rememberAssist,
  rememberAssistProject,
  rememberedAssist,
  rememberedAssistProject,
  startBody,
} from './assist-choice';
import { AssistPicker } from './assist-picker';
import { AssistRecentList } from './assist-recent-list';

interface AssistStartFormProps {
  draftKey: string;
  projectParam?: string;
  sourceParam?: string;
  /** Replaces the words that the person had left with those that came with the link. */
  onStartAfresh?: () => void;
  /** Called when a conversation was started, or a recent one was chosen. */
  onStarted: (assistId: string) => void;
}

export function AssistStartForm(props: AssistStartFormProps) {
  const { projects, loaded } = useCreatableProjects();
  const projectsError = useQuery(projectsQuery).error;
  const machines = useQuery(machinesQuery);
  const drafts = useQuery(recentIssueAssistsQuery());
  // The drafts stand above the box, and would push it from under the finger.
  const settled = useSettled(!drafts.isPending, loaded && !!machines.data);

  function content() {
    const error = projectsError ?? machines.error;
    if (!settled || !machines.data) return error ? <ErrorNotice error={error} /> : <SkeletonRows rows={4} />;
    if (projects.length === 0) {
      return (
        <Notice
          tone="info"
          message="You can't create issues in any project here. Ask an admin for a project where you can."
        />
      );
    }
    const eligible = assistMachines(machines.data);
    if (eligible.length === 0) return <Notice tone="info" message={ASSIST_NEEDS_CLAUDE} />;
    return <Fields key={props.draftKey} {...props} projects={projects} machines={eligible} />;
  }

  return <ScrollPage keyBelow>{content()}</ScrollPage>;
}

interface FieldsProps extends AssistStartFormProps {
  projects: Project[];
  machines: Machine[];
}

function Fields({ projects, machines, draftKey, projectParam, sourceParam, ...props }: FieldsProps) {
  const { onStartAfresh, onStarted } = props;
  const { data: sessions = [] } = useQuery(threadsQuery());
  const [chosen, setChosen] = useState<AssistChoice>();
  const start = useStartIssueAssist();
  const starting = useSending(draftKey);
  const written = useDraftFact(draftKey, canSendDraft);

  const store = phoneAssistStore();
  // The form stays with the project that it opened with, whichever is made or used meanwhile.
  const [pickedId, setPickedId] = useState(initialProject(projects, projectParam, rememberedAssistProject(store))?.id);
  const project = projects.find(({ id }) => id === pickedId) ?? projects[0];
  const choice = assistChoice(machines, defaultMachine(machines, sessions), rememberedAssist(store), chosen);
  const sections = assistSections(machines.find(({ id }) => id === choice.machineId));

  const draftIt = (projectId: string) =>
    sendDraft(draftKey, async ({ text, attachments }) => {
      const body = startBody(choice, withDraftFiles(text, draftKey), { attachments, source: sourceParam });
      const { id } = await start.mutateAsync({ projectId, body });
      rememberAssist(store, choice);
      rememberAssistProject(store, projectId);
      onStarted(id);
    });

  return (
    <>
      <AssistRecentList onOpen={onStarted} />
      {onStartAfresh && <FoundWords onStartAfresh={onStartAfresh} />}
      <DraftBox
        testID="assist-text"
        draftKey={draftKey}
        accessibilityLabel="The issue, in your words"
        placeholder={ASSIST_PLACEHOLDER}
        editable={!starting}
        autoFocus
      />
      <AssistAttach draftKey={draftKey} />
      <Aside>{ASSIST_HINT}</Aside>
      <RowCard>
        <ProjectRow project={project} offered={projects} subtitle="Where you can create issues." onPick={setPickedId} />
        <AssistPicker machines={machines} sections={sections} choice={choice} onChoose={setChosen} />
      </RowCard>
      <ErrorNotice error={start.error} />
      <Key
        testID="assist-start"
        label={starting ? 'Starting…' : 'Draft it'}
        kind="primary"
        size="lg"
        icon="sparkle"
        wide
        busy={starting}
        disabled={!written || sections.length === 0}
        onPress={() => project && draftIt(project.id)}
      />
    </>
  );
}
