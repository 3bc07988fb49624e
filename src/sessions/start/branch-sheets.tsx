/*
 * Connects three sheets to the start form: one to choose a repository, one for the base of its
 * worktree, and one for the branch to work on. The first sets the focused repository, and the
 * other two read and change the pick of that one. Picks are kept by repository id, while a typed
 * branch name is kept once for the form. Everything is written back through choose.
 */
import { useQuery } from '@tanstack/react-query';

import { PickSheet } from '@/common/models/pick-sheet';
import { threadsQuery } from '@/core/hub/threads/queries';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';

import { baseChoices, continueChoices } from './branch-options';
import { BranchSheet } from './branch-sheet';
import type { BranchPick } from './rail-repos';
import { baseOf } from './rail-repos';
import type { StartForm } from './start-form';
import type { StartSheet } from './start-sheet';
import type { Choose } from './use-start-form';

export interface BranchSheetsProps {
  form: StartForm;
  choose: Choose;
  sheet: (name: string) => StartSheet;
  onOpen: (name: string) => void;
}

/** Which repository, where its worktree starts, and the branch that it works on. */
export function BranchSheets({ form, choose, sheet, onOpen }: BranchSheetsProps) {
  const { rail, focused, picks, picksInUse, mayContinue } = form;
  // Until the sessions have loaded the list is empty, and a branch in use is then described by the
  // end of its folder's path instead of a session's title.
  const { data: sessions = [] } = useQuery(threadsQuery());
  const repos = sheet('repos');
  // The two go together: the base sheet is opened through closeThen, and onDismissed goes to the
  // repository sheet, so that one sheet is gone before the next comes.
  const { closeThen, onDismissed } = useAfterDismiss(repos.onClose);
  // Without a focused repository there is no pick, and the sheets below read it with that in mind.
  const pick = focused && picksInUse.get(focused.repository_id);

  // Copies the map and merges into the old pick, so the form's state is not changed in place and
  // the other fields survive. A pick with from "next" that then continues "a" keeps "next" beside
  // the new branch. Without a focused repository nothing happens. A base equal to the repository's
  // own is passed as undefined, which leaves no choice of its own.
  function changePick(change: BranchPick) {
    const id = focused?.repository_id;
    if (id) choose({ picks: new Map(picks).set(id, { ...picks.get(id), ...change }) });
  }

  // A continued branch and a typed name exclude each other, so the focused repository's pick lets
  // go of its branch first. The name is stored by a separate call, because changePick does nothing
  // in a project without repositories. An empty name serves to clear both.
  function nameBranch(typedBranch: string) {
    changePick({ branch: undefined, existing: false });
    choose({ typedBranch });
  }

  return (
    <>
      <PickSheet
        {...repos}
        onDismissed={onDismissed}
        title="Each repository's branch"
        subtitle="Where each new worktree starts. Tap one to choose."
        options={rail.map((repo) => {
          // Gives a line such as "From main · continues fix/login", or "From the base" where no
          // base is known.
          const own = picksInUse.get(repo.repository_id);
          const subtitle = `From ${baseOf(repo, own) || 'the base'}${own?.existing ? ` · continues ${own.branch}` : ''}`;
          return { id: repo.repository_id, title: repo.name, subtitle, icon: 'code' };
        })}
        value=""
        onPick={(focusedId) => {
          // The focus is set before the base sheet opens, since that sheet is drawn for the
          // focused repository.
          choose({ focusedId });
          closeThen(() => onOpen('base'));
        }}
      />
      {focused && (
        <BranchSheet
          {...sheet('base')}
          title={rail.length > 1 ? `Base branch of ${focused.name}` : 'Base branch'}
          subtitle="Where the new worktree starts: a branch on this device or origin."
          options={baseChoices(focused)}
          value={baseOf(focused, pick)}
          onPick={(name) => changePick({ from: name === baseOf(focused) ? undefined : name })}
        />
      )}
      {/* For a project without repositories the sheet still takes a new name, which is kept in the form. */}
      <BranchSheet
        {...sheet('work')}
        title="Work on"
        subtitle={
          !mayContinue
            ? "Type a new branch's name. Left empty, the device names it."
            : focused && rail.length > 1
              ? `Continue a branch of ${focused.name}, or type a new one's name for all repositories.`
              : "Type a new branch's name, or continue one that exists. Left empty, the device names it."
        }
        options={focused && mayContinue ? continueChoices(focused, sessions) : []}
        value={pick?.existing ? pick.branch : undefined}
        onPick={(branch) => changePick({ branch, existing: true })}
        onCreate={nameBranch}
        onClear={pick?.existing || form.workBranch ? () => nameBranch('') : undefined}
      />
    </>
  );
}
