import { useImperativeHandle, useLayoutEffect, useRef } from 'react';
import type { TextInputProps, TextStyle } from 'react-native';
import { ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';

import type { TextFieldProps } from './text-field-props';

type Box = TextInput & Pick<HTMLTextAreaElement, 'setSelectionRange'>;

export function TextField({ ref, children, caret, ...input }: TextFieldProps) {
  const box = useRef<Box>(null);
  useImperativeHandle(ref, () => ({
    focus: () => box.current?.focus(),
    isFocused: () => box.current?.isFocused() ?? false,
  }));
  useLayoutEffect(() => {
    if (caret) box.current?.setSelectionRange(caret.start, caret.end);
  }, [caret]);
  const draw = (props?: TextInputProps) => <TextInput ref={box} {...input} {...props} />;
  if (children === undefined || typeof children === 'string') return draw();

  // A browser's box has one colour. So its own letters are transparent, and lie over a text that draws them and gives the
  // box its height.
  const { maxHeight, flex, ...letters } = StyleSheet.flatten(input.style);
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
        {draw({ style: [letters, StyleSheet.absoluteFill, clear] })}
      </View>
    </ScrollView>
  );
}
