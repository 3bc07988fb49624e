/*
 * Draws a search field that holds no text of its own: the caller passes `value` in and hears of
 * each change through `onChange`. The clear key and the system's Back share one function, which
 * reports an empty text and leaves it to the caller to pass that back. Both are there only while
 * there is something to clear.
 */
import { StyleSheet, View } from 'react-native';

import { TextField } from '@/platform/text-field';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Icon } from '@/ui/components/marks/icon';
import { useBackKey } from '@/ui/hooks/use-back-key';
import { FONT, HIT, RADIUS, SPACE, TYPE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { inputColours } from './input-colours';

export interface SearchFieldProps {
  value: string;
  /**
   * Gets the text as it was typed, with any blanks around it, and an empty string when the search
   * is cleared.
   */
  onChange: (text: string) => void;
  /**
   * Called without the text, as the caller already holds it in `value`.
   */
  onSubmit?: () => void;
  placeholder: string;
  /** The words for a screen reader, if the placeholder does not do. */
  label?: string;
  /**
   * The clear key's ID is made from it: `people` gives `people-clear`, and without an ID it is
   * `search-clear`.
   */
  testID?: string;
}

/** The search box at the top of a list. The system's Back ends the search before it closes the screen. */
export function SearchField({ value, onChange, onSubmit, placeholder, label = placeholder, testID }: SearchFieldProps) {
  const { c } = useTheme();
  const clear = () => onChange('');
  // An empty field hands over `false` instead of a function, so Back has nothing to clear here.
  useBackKey(value !== '' && clear);
  return (
    <View style={[styles.box, { backgroundColor: c['color-fill'], borderColor: c['color-border'] }]}>
      <Icon name="search" size={16} color={c['color-faint']} />
      <TextField
        testID={testID}
        value={value}
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
        accessibilityLabel={label}
        placeholder={placeholder}
        {...inputColours(c)}
        returnKeyType="search"
        autoCorrect={false}
        autoCapitalize="none"
        clearButtonMode="never"
        style={[styles.input, { color: c['color-text'] }]}
      />
      {value !== '' && (
        <IconKey
          testID={`${testID ?? 'search'}-clear`}
          icon="close"
          label="Clear the search"
          size={28}
          onPress={clear}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    minHeight: HIT,
    marginHorizontal: SPACE.lg,
    paddingLeft: SPACE.md,
    paddingRight: SPACE.sm,
    borderRadius: RADIUS.lg,
    borderWidth: StyleSheet.hairlineWidth,
  },
  input: {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    paddingVertical: 0,
    fontFamily: FONT.regular,
    fontSize: TYPE.body,
  },
});
