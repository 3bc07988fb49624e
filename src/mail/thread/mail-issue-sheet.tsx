import { useQuery } from '@tanstack/react-query';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { projectsQuery } from '@/core/hub/projects/queries';
import { useMailToIssue } from '@/data/mail/changes';
import { go } from '@/shell/go';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { QueryState } from '@/ui/components/feedback/query-states';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { SectionHeader } from '@/ui/components/lists/section-header';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { SheetRows, WritingSheet } from '@/ui/components/sheets/sheet';
import { useOnce } from '@/ui/hooks/use-once';

export interface ThreadSheetProps {
  threadId: string;
  subject: string;
}

export const MailIssueSheet = openedAnew(Form);

function Form({ threadId, subject, ...sheet }: Opened<ThreadSheetProps>) {
  const projects = useQuery({ ...projectsQuery, select: (all) => all.filter(({ member }) => member) });
  const blank: { title: string; projectId?: string } = { title: subject };
  const kept = useKeptForm(`mail-issue:${threadId}`, blank, { words: ['title'] });
  const { title } = kept.form;
  const chosen = projects.data?.find(({ id }) => id === kept.form.projectId) ?? projects.data?.[0];

  const toIssue = useMailToIssue();
  const [make, making] = useOnce((projectId: string) =>
    kept.send(
      () => toIssue.mutateAsync({ id: threadId, projectId, title }),
      ({ id, project_key, number }, isOpen) => {
        if (isOpen) sheet.onClose();
        showToast(`${project_key}-${number} opened from the mail`, 'success', {
          label: 'Open',
          onPress: () => go.issue(projectId, id),
        });
      },
    ),
  );

  return (
    <WritingSheet {...sheet} testID="mail-issue" title="Make an issue" subtitle="From this conversation">
      <KeptNote kept={kept} />
      <TextBox testID="mail-issue-title" label="Title" {...kept.box('title')} />
      <ErrorNotice error={toIssue.error} />
      <SectionHeader label="Project" />
      <QueryState query={projects} empty={<Notice message="Join a project first." />}>
        {(own) => (
          <SheetRows>
            {own.map(({ id, key, name }) => (
              <ListRow
                key={id}
                testID={`mail-issue-project-${key}`}
                icon="board"
                title={name}
                value={key}
                selected={id === chosen?.id}
                onPress={() => kept.change({ projectId: id })}
              />
            ))}
          </SheetRows>
        )}
      </QueryState>
      <Key
        testID="mail-issue-make"
        label="Make the issue"
        kind="primary"
        wide
        busy={making}
        disabled={!chosen}
        onPress={() => chosen && make(chosen.id)}
      />
    </WritingSheet>
  );
}
