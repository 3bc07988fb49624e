/*
 * Holds one repository together: its header, the chips that choose a pane, and the branch picker.
 * The chosen branch, the open folder and the pane are kept here, so leaving the code pane and
 * coming back finds the same folder. useCopy turns the id and the chosen branch into the copy that
 * all panes receive, and its ready flag holds back reads of branch content.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { branchDetailsQuery } from '@/data/ovgit/queries';
import { COPY_STATE_LABELS } from '@/data/repositories/words';
import { go } from '@/shell/go';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { ChipRow } from '@/ui/components/keys/chip';
import { IconKey } from '@/ui/components/keys/icon-key';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';

import { BranchPicker } from './branch-picker';
import { CodePane } from './code-pane';
import { useCopy } from './copy';
import { ActivityPane, BranchesPane, CommitsPane, ReleasesPane } from './list-panes';
import { ReadmePane, useReadme } from './readme-pane';

/**
 * The order is that of the chips. Because of as const the ids stay literal types, from which Pane
 * is derived; a new entry also needs its own line in the render below.
 */
const PANES = [
  { id: 'readme', label: 'README' },
  { id: 'code', label: 'Code' },
  { id: 'commits', label: 'Commits' },
  { id: 'branches', label: 'Branches' },
  { id: 'releases', label: 'Releases' },
  { id: 'activity', label: 'Activity' },
] as const;

type Pane = (typeof PANES)[number]['id'];

/** One repository. A pane reads from the hub only while it is shown. */
export function OvGitRepositoryScreen({ id }: { id: string }) {
  const [pane, setPane] = useState<Pane>('readme');
  // While this is '' useCopy falls back to the repository's default branch.
  const [chosenBranch, setChosenBranch] = useState('');
  const [folder, setFolder] = useState('');
  const [picking, setPicking] = useState(false);

  const copy = useCopy(id, chosenBranch);
  // Called here and not inside the pane, which is unmounted while another is shown. The file can
  // thus be fetched once the code pane has listed the top folder.
  const readme = useReadme(copy, pane === 'readme');
  // Asked for when the picker opens. The branches pane uses the same query options, so the two
  // share one cached answer.
  const branches = useQuery({ ...branchDetailsQuery(id), enabled: copy.ready && picking });

  // The open folder may not exist in the other branch, so a pick starts again at the top.
  function pickBranch(branch: string) {
    setChosenBranch(branch);
    setFolder('');
  }

  return (
    <Screen>
      <ScreenHeader
        title={copy.repository?.name ?? 'Repository'}
        subtitle={copy.ref}
        actions={
          copy.ready && (
            <IconKey
              testID="compare-branches"
              icon="diff"
              label="Compare branches"
              onPress={() => go.to({ pathname: '/ovgit/compare', params: { id } })}
            />
          )
        }
      />
      <PageBlocks>
        <ChipRow items={PANES} selected={pane} onSelect={setPane} />
        <ErrorNotice error={copy.error} />
        {copy.repository?.copy_state === 'failed' && <Notice message={COPY_STATE_LABELS.failed} />}
      </PageBlocks>

      {pane === 'readme' && <ReadmePane copy={copy} readme={readme} />}
      {pane === 'code' && (
        <CodePane copy={copy} folder={folder} onOpenFolder={setFolder} onChangeBranch={() => setPicking(true)} />
      )}
      {pane === 'commits' && <CommitsPane copy={copy} />}
      {pane === 'branches' && <BranchesPane copy={copy} />}
      {pane === 'releases' && <ReleasesPane copy={copy} />}
      {pane === 'activity' && <ActivityPane copy={copy} />}

      <BranchPicker
        open={picking}
        onClose={() => setPicking(false)}
        title="Branch"
        branches={branches}
        current={copy.ref}
        onPick={pickBranch}
      />
    </Screen>
  );
}
