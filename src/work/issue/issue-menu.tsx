/*
 * Draws the "More" key and the menu it opens. The actions are built anew on each render from what
 * is known of the issue, so the menu also works before the issue is there: it then has no links,
 * and copying does nothing, while opening the project needs only the id.
 */
import { ON_GITHUB } from '@/data/issues/github-words';
import type { IssueRecord } from '@/data/issues/records';
import { openIn } from '@/data/issues/tracker-words';
import { go } from '@/shell/go';
import { copyText } from '@/ui/components/feedback/copy-text';
import { IconKey } from '@/ui/components/keys/icon-key';
import type { MenuAction } from '@/ui/components/sheets/action-menu';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { useSheets } from '@/ui/hooks/use-sheets';
import { openAddress } from '@/ui/richtext/open-address';

export interface IssueMenuProps {
  issue: IssueRecord | undefined;
  projectId: string;
  projectName: string | undefined;
}

const link = (id: string, label: string, url: string): MenuAction => ({
  id,
  label,
  icon: 'external',
  onPress: () => openAddress(url),
});

/** The key "More" with its menu. */
export function IssueMenu({ issue, projectId, projectName }: IssueMenuProps) {
  const [sheet, openSheet] = useSheets<'menu'>();
  // Optional entries are spread from a list of one or none, which keeps the order fixed and leaves
  // no false values among the actions. A GitHub link needs only `github`, but a tracker link also
  // needs the issue to be read-only.
  const actions: MenuAction[] = [
    {
      id: 'copy-ref',
      label: 'Copy the ref',
      detail: issue?.ref,
      icon: 'copy',
      onPress: () => issue && copyText(issue.ref),
    },
    ...(issue?.github ? [link('github', ON_GITHUB, issue.github.url)] : []),
    ...(issue?.read_only && issue.tracker ? [link('tracker', openIn(issue.tracker.kind), issue.tracker.url)] : []),
    {
      id: 'project',
      label: 'Open the project',
      detail: projectName,
      icon: 'layers',
      onPress: () => go.project(projectId),
    },
  ];
  return (
    <>
      <IconKey testID="issue-more" icon="more" label="More" onPress={() => openSheet('menu')} />
      <ActionMenu {...sheet('menu')} title={issue?.ref} subtitle={issue?.title} actions={actions} />
    </>
  );
}
