import { ModelSheet } from '@/common/models/model-sheet';
import { PickSheet } from '@/common/models/pick-sheet';
import type { Machine } from '@/core/hub/machine';
import type { ModelSection } from '@/data/models/model-sections';
import { choiceLabel } from '@/data/models/places';
import { ListRow } from '@/ui/components/lists/list-row';
import { Rows } from '@/ui/components/lists/rows';
import { useSheets } from '@/ui/hooks/use-sheets';

import type { AssistChoice } from './assist-choice';

interface AssistPickerProps {
  machines: readonly Machine[];
  /** The logins of the chosen device. */
  sections: readonly ModelSection[];
  choice: AssistChoice;
  onChoose: (choice: AssistChoice) => void;
}

/** Two rows of a card: the device on which the assistant runs, and its model. */
export function AssistPicker({ machines, sections, choice, onChoose }: AssistPickerProps) {
  const [sheet, openSheet] = useSheets<'device' | 'model'>();
  const row = (name: 'device' | 'model') => ({
    testID: `assist-${name}`,
    chevron: true,
    onPress: () => openSheet(name),
  });
  const device = machines.find(({ id }) => id === choice.machineId)?.name ?? '…';
  const assistant = choiceLabel(sections, choice);

  function pickDevice(machineId: string) {
    if (machineId !== choice.machineId) onChoose({ ...choice, machineId, account: '', model: '', effort: '' });
  }

  return (
    <>
      <Rows>
        <ListRow {...row('device')} icon="machine" title="Device" value={device} />
        <ListRow {...row('model')} icon="sparkle" title="Assistant" value={assistant} />
      </Rows>
      <PickSheet
        testID="assist-device-sheet"
        {...sheet('device')}
        title="Device"
        subtitle="One of your own, with Claude Code. The assistant runs there, on your login, and only reads."
        options={machines.map(({ id, name, online }) => ({
          id,
          title: name,
          subtitle: online ? 'Online' : 'Offline',
          icon: 'machine',
          disabled: !online,
        }))}
        value={choice.machineId}
        onPick={pickDevice}
      />
      <ModelSheet
        {...sheet('model')}
        sections={sections}
        choice={choice}
        onChoose={(agent) => onChoose({ ...choice, ...agent })}
      />
    </>
  );
}
