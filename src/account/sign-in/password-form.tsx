/*
 * Signs in with email and password, and with a second factor where the hub asks for one. The
 * parent owns the email, the password and whether a code was asked for; this form reports changes
 * through onChange and holds just the typed code. Submitting runs one mutation. If the hub answers
 * that a second factor is required, the code box appears, and the next submit sends the same
 * fields with the code.
 */
import { useMutation } from '@tanstack/react-query';
import { useRef, useState } from 'react';

import { keepSignIn } from '@/core/hub/account/accounts';
import { signIn } from '@/core/hub/account/sign-in';
import { systemRandom } from '@/core/hub/account/system-random';
import { ApiError } from '@/core/hub/client/api-error';
import { DEVICE_NAME } from '@/core/hub/client/settings';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { useOnce } from '@/ui/hooks/use-once';

import { EmailBox } from './email-box';

export interface SignInFields {
  email: string;
  password: string;
  /** Once the hub has asked for a second factor, its box stays for as long as the e-mail does. */
  codeAsked: boolean;
}

interface PasswordFormProps {
  hub: string;
  fields: SignInFields;
  /**
   * Takes the changed part alone; the parent merges it into the rest.
   */
  onChange: (part: Partial<SignInFields>) => void;
  /** Missing when the hub sends no links. */
  onUseLink?: () => void;
}

/**
 * This answer is a step on the way, not a failure: it opens the code box and is kept out of the
 * error notice.
 */
const asksForCode = (error: Error | null) => error instanceof ApiError && error.code === 'second_factor_required';

export function PasswordForm({ hub, fields, onChange, onUseLink }: PasswordFormProps) {
  const { email, password, codeAsked } = fields;
  const [code, setCode] = useState('');
  const passwordBox = useRef<TextFieldHandle>(null);
  const codeBox = useRef<TextFieldHandle>(null);

  const signingIn = useMutation({
    async mutationFn() {
      // These checks throw inside the mutation, so their words reach the same notice as the hub's
      // errors and no request is made. The email is trimmed for the check alone; signIn gets it as
      // typed. A password of spaces passes.
      if (email.trim() === '' || password === '') throw new Error('Write your email and password.');
      if (codeAsked && code.trim() === '') throw new Error('Type your two-step code.');
      await signIn(hub, email, password, systemRandom, DEVICE_NAME, code);
      // Runs after signIn has succeeded, so a refused attempt keeps nothing.
      await keepSignIn();
    },
    onError(error) {
      setCode('');
      // When the code is first asked for, the box is not mounted yet and this does nothing;
      // autoFocus takes over then. After a wrong code the box exists and gets the focus back.
      codeBox.current?.focus();
      if (asksForCode(error)) onChange({ codeAsked: true });
    },
  });
  const problem = asksForCode(signingIn.error) ? null : signingIn.error;
  // mutateAsync gives useOnce a promise that lasts for the whole attempt, where mutate would
  // return nothing.
  const [submit, submitting] = useOnce(() => signingIn.mutateAsync());

  // Editing the email clears codeAsked in the same change, because the code was asked for on
  // behalf of the address before.
  return (
    <>
      <EmailBox
        value={email}
        onChangeText={(text) => onChange({ email: text, codeAsked: false })}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordBox.current?.focus()}
      />
      <TextBox
        ref={passwordBox}
        testID="sign-in-password"
        label="Password"
        value={password}
        onChangeText={(text) => onChange({ password: text })}
        secureTextEntry
        autoCapitalize="none"
        autoComplete="current-password"
        returnKeyType="go"
        onSubmitEditing={submit}
      />
      {codeAsked && (
        <TextBox
          ref={codeBox}
          testID="sign-in-code"
          label="Two-step code"
          // A problem stands in its place, where the keyboard leaves it in sight.
          hint={problem ? undefined : 'The 6 digits from your authenticator app, or a recovery code.'}
          value={code}
          onChangeText={setCode}
          autoFocus
          autoCapitalize="characters"
          autoCorrect={false}
          autoComplete="one-time-code"
          returnKeyType="go"
          onSubmitEditing={submit}
        />
      )}
      <ErrorNotice error={problem} />
      <Key testID="sign-in-submit" label="Sign in" kind="primary" size="lg" wide busy={submitting} onPress={submit} />
      {onUseLink && (
        <Key
          testID="sign-in-use-link"
          label="Email me a sign-in link"
          icon="mail"
          kind="quiet"
          wide
          onPress={onUseLink}
        />
      )}
    </>
  );
}
