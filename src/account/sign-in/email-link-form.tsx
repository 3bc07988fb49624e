/*
 * Asks the hub to mail a sign-in link, and once that has worked shows where it went in place of
 * the form. The request's own state decides which of the two is drawn, so resetting it is the way
 * back. The address itself belongs to the parent, which also decides what follows when the person
 * prefers a password.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useRequestEmailLink } from '@/core/hub/account/changes';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { Key } from '@/ui/components/keys/key';
import { Caption } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

import { EmailBox } from './email-box';

interface EmailLinkFormProps {
  email: string;
  onEmail: (email: string) => void;
  /** Whether the hub sends a link to anybody. */
  openSignUp: boolean;
  onUsePassword: () => void;
}

export function EmailLinkForm({ email, onEmail, openSignUp, onUsePassword }: EmailLinkFormProps) {
  const request = useRequestEmailLink();
  // `useOnce` wraps the request and gives the `sending` that keeps the key busy. The key and the
  // keyboard's submit action both get here through `send`.
  const [post, sending] = useOnce((address: string) => request.mutateAsync(address));
  const [missing, setMissing] = useState(false);

  function send() {
    // Spaces alone count as no address: "  " becomes "", so the notice shows and no request
    // leaves. The typed text itself stays untouched.
    const address = email.trim();
    setMissing(address === '');
    if (address !== '') void post(address);
  }

  // Made once for both views, so the way to a password remains after the link was sent.
  const usePassword = (
    <Key testID="sign-in-use-password" label="Use a password instead" kind="quiet" wide onPress={onUsePassword} />
  );

  if (request.isSuccess) {
    // Where not everybody gets a link, the message must not promise one, so it adds the condition.
    // It names `request.variables`, the trimmed address that was really sent, not the text now
    // held by the parent.
    const whether = openSignUp ? '' : ' if that address may sign in';
    return (
      <View testID="sign-in-link-sent" style={styles.sent}>
        <Notice
          tone="info"
          title="Check your email for a sign-in link."
          message={`The link was sent to ${request.variables}${whether}. It works once and for 15 minutes.`}
        />
        <Caption>
          Open the link in your browser to finish signing up, then set a password under Account or use Continue with
          Google on this phone.
        </Caption>
        <Key testID="sign-in-link-another" label="Use another email" wide onPress={request.reset} />
        {usePassword}
      </View>
    );
  }
  return (
    <>
      <EmailBox
        value={email}
        onChangeText={(text) => {
          // Typing takes the notice away at once. An address is looked for again at the next send.
          setMissing(false);
          onEmail(text);
        }}
        returnKeyType="go"
        onSubmitEditing={send}
      />
      {missing && <Notice message="Write your email address." />}
      <ErrorNotice error={request.error} />
      <Key
        testID="sign-in-send-link"
        label="Send sign-in link"
        icon="mail"
        kind="primary"
        size="lg"
        wide
        busy={sending}
        onPress={send}
      />
      {usePassword}
    </>
  );
}

const styles = StyleSheet.create({
  sent: { gap: SPACE.lg },
});
