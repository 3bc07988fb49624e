/*
 * Adapts PickerSheet to a single choice: titles and subtitles become its labels and details, and
 * the one value is handed over as a list of one.
 */
import type { PickerSheetProps, PickOption as PickerOption } from '@/ui/components/sheets/picker-sheet';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';

export interface PickOption extends Omit<PickerOption, 'label' | 'detail'> {
  title: string;
  subtitle?: string;
}

/**
 * The test ID is required here because it names the rows as well as the sheet.
 */
export interface PickSheetProps extends Omit<PickerSheetProps, 'options' | 'selected' | 'multi' | 'rowTestID'> {
  options: readonly PickOption[];
  value: string;
  testID: string;
}

/** One choice out of a list: a device, a project, a mode. */
export function PickSheet({ options, value, ...sheet }: PickSheetProps) {
  return (
    <PickerSheet
      {...sheet}
      rowTestID={sheet.testID}
      options={options.map(({ title, subtitle, ...option }) => ({ ...option, label: title, detail: subtitle }))}
      selected={[value]}
    />
  );
}
