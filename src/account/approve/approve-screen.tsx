/*
 * Walks the person through approving a sign-in that waits on another screen. Without a session it
 * asks for one first; with one it takes the code, and once a whole code is given it hands over to
 * the part that shows who asks. The two values at the top of the screen decide which of the three
 * steps is shown.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useConnection } from '@/core/hub/client/connection';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { KeyboardForm } from '@/ui/components/pages/keyboard';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Txt } from '@/ui/components/text/txt';
import { SPACE, TYPE } from '@/ui/theme/tokens';

import { Asked } from './asked';
import { typedPhoneCode } from './phone-code';

/** Lets the person in on another screen, which shows a code for it. */
export function ApproveScreen() {
  // Read from the connection on each render, so the step changes as soon as a token is there.
  const signedIn = useConnection().token !== null;
  // Null until a code is handed up. Only a checked code gets here, and nothing on this screen sets
  // it back.
  const [code, setCode] = useState<string | null>(null);
  return (
    <Screen clearBottom>
      <ScreenHeader title="Approve a sign-in" />
      <KeyboardForm keyBelow contentContainerStyle={styles.page}>
        <View style={styles.column}>
          {!signedIn && <SignInFirst />}
          {signedIn && code === null && <CodeEntry onCode={setCode} />}
          {signedIn && code !== null && <Asked code={code} />}
        </View>
      </KeyboardForm>
    </Screen>
  );
}

/**
 * `replace` puts the sign-in where this screen was, so going back from there does not return here.
 */
const SignInFirst = () => (
  <>
    <Txt variant="heading">Sign in on this phone first</Txt>
    <Txt tone="muted">Then this phone can let the other screen in.</Txt>
    <Key
      testID="approve-sign-in"
      label="Sign in"
      kind="primary"
      size="lg"
      wide
      onPress={() => router.replace('/sign-in')}
    />
  </>
);

function CodeEntry({ onCode }: { onCode: (code: string) => void }) {
  const [text, setText] = useState('');
  // Worked out anew from the text at each key press, so it needs no state: "abcd efgh" gives
  // "ABCD-EFGH", and "ABCD-EFG" gives null. The box takes 11 characters, room for a code with a
  // space on either side.
  const code = typedPhoneCode(text);
  // The keyboard's own key calls this too, even while the button is disabled, so it has to check
  // for null itself.
  const go = () => void (code !== null && onCode(code));
  return (
    <>
      <Txt tone="muted">On the computer, choose “Sign in with your phone”, then type the code it shows.</Txt>
      <TextBox
        label="Code"
        mono
        value={text}
        onChangeText={setText}
        placeholder="ABCD-EFGH"
        maxLength={11}
        autoCapitalize="characters"
        autoCorrect={false}
        autoFocus
        returnKeyType="go"
        onSubmitEditing={go}
        style={styles.code}
      />
      <Key
        testID="approve-continue"
        label="Continue"
        kind="primary"
        size="lg"
        wide
        disabled={code === null}
        onPress={go}
      />
    </>
  );
}

/**
 * The column fills a phone but stops at 440, and the page keeps it in the middle on a wider
 * screen.
 */
const styles = StyleSheet.create({
  page: { alignItems: 'center', padding: SPACE.lg },
  column: { width: '100%', maxWidth: 440, gap: SPACE.lg },
  code: { height: 64, fontSize: TYPE.heading, letterSpacing: 3, textAlign: 'center' },
});
