/*
 * A text box preset for typing an email address at sign-in.
 */
import type { TextBoxProps } from '@/ui/components/fields/text-box';
import { TextBox } from '@/ui/components/fields/text-box';

export function EmailBox(props: TextBoxProps) {
  // The props are spread last, so a caller can replace any preset, even the test id.
  return (
    <TextBox
      testID="sign-in-email"
      label="Email"
      placeholder="you@company.example"
      autoCapitalize="none"
      autoCorrect={false}
      keyboardType="email-address"
      autoComplete="email"
      textContentType="username"
      {...props}
    />
  );
}
