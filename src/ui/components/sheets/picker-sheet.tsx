import type { ReactNode } from 'react';
import { useDeferredValue, useState } from 'react';

import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { ListRow, RowDivider } from '@/ui/components/lists/list-row';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { SPACE } from '@/ui/theme/tokens';

import type { SheetProps } from './sheet';
import { Sheet } from './sheet';
import { SheetList } from './sheet-list';

/** From this many options on, the sheet has a search box. */
const MANY = 8;

export interface PickOption {
  /** May be empty, as for the option "None". */
  id: string;
  label: string;
  detail?: string;
  icon?: IconName;
  /** Stands in the place of the icon. */
  leading?: ReactNode;
  trailing?: ReactNode;
  disabled?: boolean;
  testID?: string;
}

export interface PickerSheetProps extends Omit<SheetProps, 'children' | 'action' | 'scroll'> {
  options: readonly PickOption[];
  selected: readonly string[];
  /** Several can be picked; the sheet stays open until the person is done. */
  multi?: boolean;
  onPick: (id: string) => void;
  /** A search box in the place of the sheet's own. Whoever gives it also filters the options. */
  search?: ReactNode;
  footer?: ReactNode;
  /** The beginning of its rows' test ids. */
  rowTestID?: string;
}

/** A sheet to pick from a list. The choice is kept by whoever opens the sheet. */
export function PickerSheet(props: PickerSheetProps) {
  const { multi = false, onPick, onClose } = props;

  function pick(id: string) {
    onPick(id);
    if (!multi) onClose();
  }

  return (
    <Sheet
      {...props}
      scroll={false}
      action={multi && <Key testID="picker-done" label="Done" kind="ghost" size="sm" onPress={onClose} />}
    >
      <Options {...props} onPick={pick} />
    </Sheet>
  );
}

/** Made anew for each opening, so the search starts afresh. */
function Options({ options, selected, onPick, search: ownSearch, footer, rowTestID = 'pick' }: PickerSheetProps) {
  const [search, setSearch] = useState('');
  const searchable = !ownSearch && options.length >= MANY;
  // Hundreds of rows may change with a letter, and it does not wait for them.
  const wanted = useDeferredValue(searchable ? search.trim().toLowerCase() : '');
  return (
    <>
      {!!ownSearch && <PageBlocks>{ownSearch}</PageBlocks>}
      {searchable && (
        <PageBlocks>
          <TextBox
            testID="picker-search"
            placeholder="Search"
            autoCorrect={false}
            value={search}
            onChangeText={setSearch}
          />
        </PageBlocks>
      )}
      <SheetList
        data={options.filter((option) => option.label.toLowerCase().includes(wanted))}
        keyOf={({ id }) => id}
        initialNumToRender={20}
        ListFooterComponent={footer ? <PageBlocks>{footer}</PageBlocks> : null}
        renderItem={({ item: { id, label, detail, ...row }, index }) => (
          <>
            {index > 0 && <RowDivider inset={row.icon || row.leading ? undefined : SPACE.lg} />}
            <ListRow
              testID={`${rowTestID}-${id || 'none'}`}
              {...row}
              title={label}
              titleLines={3}
              subtitle={detail}
              selected={selected.includes(id)}
              onPress={() => onPick(id)}
            />
          </>
        )}
      />
    </>
  );
}
