import type { ReactNode } from 'react';
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';

import type { IconName } from './icon-paths';
import { Key } from './key';
import { ListRow, RowDivider } from './list-row';
import { Sheet } from './sheet';
import { useSheetEdge } from './sheet-edge';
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
  trailing?: ReactNode;
  disabled?: boolean;
  testID?: string;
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
  /** The owner's search box, in place of the sheet's: the owner then filters the options. */
  search?: ReactNode;
  /** Under the options. */
  footer?: ReactNode;
  onDismissed?: () => void;
  testID?: string;
  /** What the test ids of its rows begin with. */
  rowTestID?: string;
}

/** A sheet to pick from a list. Its owner keeps the choice. */
export function PickerSheet({
  options,
  selected,
  multi = false,
  onPick,
  onClose,
  search,
  footer,
  rowTestID,
  ...sheet
}: PickerSheetProps) {
  function pick(id: string) {
    onPick(id);
    if (!multi) onClose();
  }

  return (
    <Sheet
      {...sheet}
      scroll={false}
      onClose={onClose}
      action={multi ? <Key testID="picker-done" label="Done" kind="ghost" size="sm" onPress={onClose} /> : undefined}
    >
      <Options
        options={options}
        selected={selected}
        onPick={pick}
        search={search}
        footer={footer}
        rowTestID={rowTestID}
      />
    </Sheet>
  );
}

/** Lives as long as one opening, and so does its search. */
function Options({
  options,
  selected,
  onPick,
  search: ownSearch,
  footer,
  rowTestID = 'pick',
}: Pick<PickerSheetProps, 'options' | 'selected' | 'onPick' | 'search' | 'footer' | 'rowTestID'>) {
  const { frame, scroller, room, fade } = useSheetEdge();
  const [search, setSearch] = useState('');
  const searchable = !ownSearch && options.length >= MANY;
  const wanted = searchable ? search.trim().toLowerCase() : '';
  return (
    <>
      {!!ownSearch && <View style={styles.block}>{ownSearch}</View>}
      {searchable && (
        <View style={styles.block}>
          <TextBox
            testID="picker-search"
            placeholder="Search"
            autoCorrect={false}
            value={search}
            onChangeText={setSearch}
          />
        </View>
      )}
      {/* Not a `RowList`: that fills its parent, and a sheet is as high as what is in it. */}
      <View style={frame}>
        <FlatList
          {...scroller}
          data={options.filter((option) => option.label.toLowerCase().includes(wanted))}
          keyExtractor={({ id }) => id}
          initialNumToRender={20}
          keyboardShouldPersistTaps="handled"
          style={styles.list}
          contentContainerStyle={room}
          ListFooterComponent={footer ? <View style={styles.block}>{footer}</View> : null}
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
        {fade}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  block: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
  list: { flexGrow: 0, flexShrink: 1 },
});
