import type { Ref } from 'react';
import { useLayoutEffect, useRef } from 'react';
import type { TextStyle } from 'react-native';
import { ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';

import type { MarkedInputProps } from './marked-input-props';

/**
 * A browser's box has one colour. So its own letters are transparent, and lie over a text that draws them and gives the
 * box its height.
 */
export function MarkedInput({ children, caret, style: { maxHeight, flex, ...letters }, ...input }: MarkedInputProps) {
  const box = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => {
    if (caret) box.current?.setSelectionRange(caret.start, caret.end);
  }, [caret]);
  const clear = {
    color: 'transparent',
    caretColor: input.cursorColor,
    overflow: 'hidden',
    // A long placeholder keeps to its one line.
    whiteSpace: input.value === '' ? 'nowrap' : 'pre-wrap',
  } as TextStyle;
  return (
    <ScrollView style={{ maxHeight, flex }}>
      <View>
        <Text aria-hidden style={letters}>
          {children}
          {/* The empty character gives an empty last line its height. */}
          {'\u200b'}
        </Text>
        <TextInput ref={box as Ref<never>} multiline {...input} style={[letters, StyleSheet.absoluteFill, clear]} />
      </View>
    </ScrollView>
  );
}
