/*
 * Sums up the start form as a row of chips, one for each choice the person can still change. It
 * only reads the form: a tap sends the name of a sheet to onOpen, and the new choice comes back as
 * a changed form. Whether the session gets a new worktree decides the middle of the row, which
 * shows either the branch chips or the present checkout.
 */
import { MODES } from '@/data/models/permission-modes';
import { counted } from '@/lib/counted';

import { alsoName } from './also';
import { CheckoutHere, ChoiceChip, ChoiceRow } from './choice-chip';
import { baseOf, checkoutText, railBaseText } from './rail-repos';
import type { StartForm } from './start-form';
import { spokenWork, workText } from './start-form';

interface ChoiceRailProps {
  form: StartForm;
  onOpen: (sheet: string) => void;
}

export function ChoiceRail({ form, onOpen }: ChoiceRailProps) {
  const { device, repositories, rail, inWorktree, also } = form;
  // Undefined when the scope matches no repository, and the chip then says that the session works
  // on the whole project. With no repositories there is nothing to choose, so that chip is
  // disabled.
  const scoped = repositories.find(({ id }) => id === form.scope);
  // Can be undefined, for example when the only repository is on a detached HEAD. No checkout pill
  // is drawn then.
  const checkout = checkoutText(rail);
  // A mode missing from the list is shown by its raw value, so the chip is not left blank.
  const mode = MODES.find(({ value }) => value === form.mode)?.label ?? form.mode;
  // Does two jobs: it is the spoken list of further models, and its being empty means there are
  // none. The chip then reads "Compare" in the quiet tone; otherwise it shows a count, as the full
  // names would be too long for it.
  const others = also.map((choice) => alsoName(form.sections, choice)).join(', ');
  return (
    <ChoiceRow testID="new-session-rail">
      <ChoiceChip
        sheet="device"
        icon="machine"
        tone={device.online ? 'quiet' : 'warning'}
        label={device.name}
        accessibilityLabel={`Device: ${device.name}${device.online ? '' : ', offline'}. Change`}
        onOpen={onOpen}
      />
      <ChoiceChip
        sheet="scope"
        icon="layers"
        label={scoped?.name ?? 'Whole project'}
        accessibilityLabel={`Works on: ${scoped?.name ?? 'the whole project'}. Change`}
        disabled={repositories.length === 0}
        onOpen={onOpen}
      />
      <ChoiceChip
        sheet="worktree"
        icon={inWorktree ? 'branch' : 'folder'}
        label={inWorktree ? 'New worktree' : 'In the folder'}
        accessibilityLabel={inWorktree ? 'New worktree. Change' : 'In the folder itself. Change'}
        onOpen={onOpen}
      />
      {inWorktree ? (
        <BranchChips form={form} onOpen={onOpen} />
      ) : (
        checkout && <CheckoutHere text={checkout} several={rail.length > 1} />
      )}
      <ChoiceChip sheet="mode" icon="gauge" label={mode} accessibilityLabel={`Mode: ${mode}. Change`} onOpen={onOpen} />
      <ChoiceChip
        sheet="also"
        icon="plus"
        tone={others ? 'accent' : 'quiet'}
        label={others ? counted(also.length, 'model') : 'Compare'}
        accessibilityLabel={others ? `Also running with ${others}. Change` : 'Also run with other models'}
        onOpen={onOpen}
      />
    </ChoiceRow>
  );
}

/**
 * Drawn only for a new worktree. Several repositories get one chip that leads to the choice of a
 * repository first, while a single one goes straight to its base sheet. The chip for the branch to
 * work on is there in both cases, and its accent tone shows that at least one existing branch is
 * continued.
 */
function BranchChips({ form, onOpen }: ChoiceRailProps) {
  const { rail, single, picks } = form;
  // Two repositories based on main and next give "2 repos · from main, next". If one base is
  // unknown there is no text, and the chips fall back to "2 repos" or "From the base".
  const bases = railBaseText(rail, picks);
  return (
    <>
      {rail.length > 1 && (
        <ChoiceChip
          sheet="repos"
          icon="branch"
          label={bases ?? `${rail.length} repos`}
          accessibilityLabel={`Branches of ${rail.length} repositories. Change`}
          onOpen={onOpen}
        />
      )}
      {single && (
        <ChoiceChip
          sheet="base"
          icon="branch"
          label={bases ?? 'From the base'}
          accessibilityLabel={`Base branch: ${baseOf(single, picks.get(single.repository_id))}. Change`}
          onOpen={onOpen}
        />
      )}
      <ChoiceChip
        sheet="work"
        icon="branch"
        tone={form.continued.length > 0 ? 'accent' : 'quiet'}
        label={workText(form)}
        accessibilityLabel={`${spokenWork(form)}. Change`}
        onOpen={onOpen}
      />
    </>
  );
}
