/*
 * Lets a person add further models to the main choice, or take them away again. It keeps no state:
 * the rows come from the list the parent passes in, and each tap hands back a whole new list
 * through onChange, which the parent must pass in again for the rows to change. What may be
 * offered, and whether an addition is accepted, is decided by the helpers in also.
 */
import { AgentMark } from '@/common/models/agent-mark';
import type { ModelSection } from '@/data/models/model-sections';
import type { SessionChoice } from '@/data/models/remembered-choice';
import { IconKey } from '@/ui/components/keys/icon-key';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { ListRow } from '@/ui/components/lists/list-row';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Sheet, SheetRows } from '@/ui/components/sheets/sheet';
import { Detail, Txt } from '@/ui/components/text/txt';

import { alsoChoices, alsoKey, alsoName, MAX_ALSO, withAlso } from './also';
import type { StartSheet } from './start-sheet';

interface AlsoSheetProps extends StartSheet {
  sections: readonly ModelSection[];
  main: SessionChoice;
  /**
   * Does not include the main choice, so counts shown to the person add one: with two further
   * models the header says three. It is read-only, and removal uses toSpliced, which copies the
   * list.
   */
  also: readonly SessionChoice[];
  onChange: (also: readonly SessionChoice[]) => void;
}

export function AlsoSheet({ sections, main, also, onChange, ...sheet }: AlsoSheetProps) {
  // With MAX_ALSO at 3, a third further model fills the list, which makes four with the main
  // choice.
  const full = also.length >= MAX_ALSO;
  // Emptied when full, so no add row is drawn, and the section header gives the limit instead. An
  // empty offer with room left gets its own line of text, so the two cases are kept apart.
  const offer = full ? [] : alsoChoices(sections, main, also);

  // Both adding and removing must go through here. Taking away the first of two models moves the
  // second up to the same place, and a quick second tap would remove that one too. The hold
  // therefore comes before the parent redraws the list.
  function change(next: readonly SessionChoice[]) {
    // Another row moves to where the finger is.
    holdTaps();
    onChange(next);
  }
  return (
    <Sheet
      {...sheet}
      title="Also run with"
      subtitle={`The same message to up to ${MAX_ALSO + 1} models, each its own session and worktree, to compare.`}
    >
      {also.length > 0 && (
        <>
          <SectionHeader label="Running with" count={also.length + 1} />
          <SheetRows>
            {also.map((choice, at) => (
              <ListRow
                key={alsoKey(choice)}
                testID={`also-added-${at}`}
                leading={<AgentMark provider={choice.provider} size={32} lit />}
                title={alsoName(sections, choice)}
                trailing={
                  <IconKey
                    testID={`also-remove-${at}`}
                    icon="close"
                    label={`Do not run with ${alsoName(sections, choice)}`}
                    size={32}
                    onPress={() => change(also.toSpliced(at, 1))}
                  />
                }
              />
            ))}
          </SheetRows>
        </>
      )}
      <SectionHeader label={full ? `At most ${MAX_ALSO + 1} models at once` : 'Add a model'} />
      {!full && offer.length === 0 && <Detail>No other model is ready on this device.</Detail>}
      <SheetRows>
        {offer.map(({ id, label, choice }) => (
          <ListRow
            key={id}
            testID={`also-add-${id}`}
            leading={<AgentMark provider={choice.provider} size={32} />}
            title={label}
            titleLines={2}
            trailing={
              <Txt variant="title" tone="accent">
                +
              </Txt>
            }
            onPress={() => change(withAlso(also, choice))}
          />
        ))}
      </SheetRows>
    </Sheet>
  );
}
