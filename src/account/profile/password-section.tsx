/*
 * Holds the password form and sends it to the hub. Both fields and the success message live in one
 * state object: typing clears the message, and a successful save empties the fields as it sets a
 * new one. The key and the keyboard's submit action run the same guarded function, and a refusal
 * shows through the mutation's error.
 */
import { useState } from 'react';

import { useChangePassword } from '@/core/hub/people/changes';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Surface } from '@/ui/components/pages/surface';
import { Detail } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

/**
 * Serves both the check and the hint under the field, so the two can't disagree.
 */
const MIN_PASSWORD = 8;
const EMPTY = { current: '', next: '', message: '' };

/** Changes the person's password, or sets the first for one who `has` none. */
export function PasswordSection({ has }: { has: boolean }) {
  const [{ current, next, message }, setForm] = useState(EMPTY);
  // Merges into the latest form, so a change to one field keeps the other.
  const type = (typed: Partial<typeof EMPTY>) => setForm((form) => ({ ...form, ...typed, message: '' }));
  // With a password already set, "ebb+flow" as the new one isn't enough while the current one is
  // empty. Nothing is trimmed, so spaces count towards the eight.
  const ready = next.length >= MIN_PASSWORD && (!has || current !== '');

  const change = useChangePassword();
  const [submitPassword, saving] = useOnce(async () => {
    // The disabled key doesn't hold back the keyboard's submit action, which gets here with a
    // short password too.
    if (!ready) return;
    // For a first password the spread adds nothing, so `current_password` is left out, not sent
    // empty. When the hub refuses, the await throws: the lines below are skipped, and the typed
    // text and the error stay.
    await change.mutateAsync({ ...(has && { current_password: current }), new_password: next });
    // Until it is reset, the mutation remembers the passwords that it sent.
    change.reset();
    setForm({ ...EMPTY, message: has ? 'Password changed. Your other devices were signed out.' : 'Password saved.' });
  });

  return (
    <>
      <SectionHeader label="Password" />
      <Surface gap={SPACE.md}>
        <Detail>
          {has
            ? 'Sign in with your email and this password on any device.'
            : 'Set a password to sign in with your email on any device.'}
        </Detail>
        {message !== '' && <Notice tone="info" message={message} />}
        {has && (
          <TextBox
            testID="account-current-password"
            label="Current password"
            secureTextEntry
            autoCapitalize="none"
            autoComplete="current-password"
            value={current}
            onChangeText={(text) => type({ current: text })}
          />
        )}
        <TextBox
          testID="account-new-password"
          label="New password"
          hint={`At least ${MIN_PASSWORD} characters.`}
          secureTextEntry
          autoCapitalize="none"
          autoComplete="new-password"
          value={next}
          onChangeText={(text) => type({ next: text })}
          onSubmitEditing={submitPassword}
        />
        <ErrorNotice error={change.error} />
        <Key
          testID="account-save-password"
          label={has ? 'Change password' : 'Set password'}
          kind="primary"
          wide
          disabled={!ready}
          busy={saving}
          onPress={submitPassword}
        />
      </Surface>
    </>
  );
}
