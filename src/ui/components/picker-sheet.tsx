import type { ReactNode } from 'react';
import { Fragment, useState } from 'react';

import { SPACE } from '@/ui/theme/tokens';

import type { IconName } from './icon-paths';
import { Key } from './key';
import { ListRow, RowDivider } from './list-row';
import { Sheet, SheetRows } from './sheet';
import { TextBox } from './text-box';

/** From so many options on they can be searched. */
const MANY = 8;

export interface PickOption {
  /** May be empty, for an option such as "None". */
  id: string;
  label: string;
  detail?: string;
  icon?: IconName;
  /** In place of the icon. */
  leading?: ReactNode;
  disabled?: boolean;
}

export interface PickerSheetProps {
  open: boolean;
  onClose: () => void;
  title?: string;
  subtitle?: string;
  options: readonly PickOption[];
  selected: readonly string[];
  /** Several can be picked; the sheet stays open until the person is done. */
  multi?: boolean;
  onPick: (id: string) => void;
  testID?: string;
}

/** A sheet to pick from a list. Its owner keeps the choice. */
export function PickerSheet({ options, selected, multi = false, onPick, onClose, ...sheet }: PickerSheetProps) {
  const [search, setSearch] = useState('');
  const searchable = options.length >= MANY;
  const wanted = searchable ? search.trim().toLowerCase() : '';
  const shown = options.filter((option) => option.label.toLowerCase().includes(wanted));

  function pick(id: string) {
    onPick(id);
    if (!multi) onClose();
  }

  return (
    <Sheet
      {...sheet}
      onClose={onClose}
      action={multi ? <Key testID="picker-done" label="Done" kind="ghost" size="sm" onPress={onClose} /> : undefined}
    >
      {searchable && (
        <TextBox
          testID="picker-search"
          placeholder="Search"
          autoCorrect={false}
          value={search}
          onChangeText={setSearch}
        />
      )}
      <SheetRows>
        {shown.map(({ id, label, detail, icon, leading, disabled }, place) => (
          <Fragment key={id}>
            {place > 0 && <RowDivider inset={icon || leading ? undefined : SPACE.lg} />}
            <ListRow
              testID={`pick-${id || 'none'}`}
              title={label}
              subtitle={detail}
              icon={icon}
              leading={leading}
              selected={selected.includes(id)}
              disabled={disabled}
              onPress={() => pick(id)}
            />
          </Fragment>
        ))}
      </SheetRows>
    </Sheet>
  );
}
