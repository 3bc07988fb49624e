/*
 * Lets the person choose a device and, where there are several choices, the computer it is on. The
 * sheet keeps no state: the devices come from the watch's view, the computers from the caller, and
 * each press goes back through a callback. Picking a device closes the sheet, while choosing a
 * computer leaves it open, so the device can be picked next.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { LitIcon } from '@/agents/lit-icon';
import { dotted } from '@/lib/dotted';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import type { SheetState } from '@/ui/components/sheets/sheet';
import { Sheet } from '@/ui/components/sheets/sheet';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { ComputerChoice } from './computer-choices';
import { COMPUTER_GROUPS } from './computer-choices';
import { deviceGroups, stateLabel } from './device-words';
import type { WatchView } from './stream/device-watch';

/** The computers to choose from, in a view that can show several. */
export interface Computers {
  /**
   * With one choice or none the computers are left out, as there is nothing to choose between.
   */
  choices: ComputerChoice[];
  /** The choice that is on show. */
  choice: string;
  /**
   * Gets the choice's whole value, such as "mini|a" for one shared device, and not just a
   * computer's id.
   */
  onChoose: (value: string) => void;
}

interface DevicePickerSheetProps extends SheetState {
  view: Pick<WatchView, 'devices' | 'listed' | 'listProblem' | 'watched'>;
  /** The computer's name; may be empty. */
  computer: string;
  /**
   * Left out by a view that is tied to a single computer.
   */
  computers?: Computers;
  onPick: (id: string) => void;
}

export function DevicePickerSheet({ open, onClose, view, computer, computers, onPick }: DevicePickerSheetProps) {
  const { c } = useTheme();
  // An empty list means "no devices" only once `listed` is true; until then the spinner shows. A
  // problem with the list has its own line and does not hide devices that are already known.
  const { devices, listed, listProblem, watched } = view;

  return (
    <Sheet testID="device-picker" open={open} onClose={onClose} title="Devices" subtitle={computer && `On ${computer}`}>
      {computers && computers.choices.length > 1 && <ComputerRows {...computers} />}
      {!listed && <ActivityIndicator accessibilityLabel="Loading" color={c['color-accent']} style={styles.spinner} />}
      <Line variant="small" tone="warning" text={listProblem} />
      {listed && devices.length === 0 && (
        <Txt tone="muted">
          {`No simulators or emulators on ${computer || 'this Mac'}. Make one in Xcode or Android Studio there.`}
        </Txt>
      )}
      {deviceGroups(devices).map((group) => (
        <RowSection key={group.key} label={group.label} count={group.devices.length}>
          {group.devices.map(({ id, name, os, state, platform }) => (
            <ListRow
              key={id}
              testID={`device-${id}`}
              leading={<LitIcon name={platform === 'ios' ? 'smartphone' : 'monitor'} lit={state === 'on'} />}
              title={name}
              subtitle={dotted(os, stateLabel(state))}
              selected={id === watched?.id}
              onPress={() => {
                // Runs for the watched device too, so the receiver has to cope with the same id
                // again.
                onPick(id);
                onClose();
              }}
            />
          ))}
        </RowSection>
      ))}
    </Sheet>
  );
}

/**
 * The sections follow the order of COMPUTER_GROUPS, whatever order the choices come in. A press on
 * the choice already on show does nothing, so onChoose hears only of real changes.
 */
const ComputerRows = ({ choices, choice, onChoose }: Computers) =>
  COMPUTER_GROUPS.map(({ key, label }) => {
    // A group without choices still yields a section, with a count of 0 and no rows.
    const group = choices.filter((one) => one.group === key);
    return (
      <RowSection key={key} label={label} count={group.length}>
        {group.map(({ value, label: title }) => (
          <ListRow
            key={value}
            testID={`computer-${value}`}
            leading={<LitIcon name="machine" lit={value === choice} />}
            title={title}
            titleLines={4}
            selected={value === choice}
            onPress={() => value !== choice && onChoose(value)}
          />
        ))}
      </RowSection>
    );
  });

const styles = StyleSheet.create({
  spinner: { padding: SPACE.lg },
});
