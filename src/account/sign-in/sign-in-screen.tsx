/*
 * Draws the sign-in screen from what the hub offers. The answer to metaQuery picks the words, the
 * Google key and whether a link by email can be chosen. SignIn holds the typed fields and hands
 * them to whichever of the password and link forms is shown, so switching between them loses no
 * email or password. While another account is set aside, AddingLead replaces the heading and
 * offers the way back to it.
 */
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { cancelAdding } from '@/core/hub/account/accounts';
import type { KeptAccount } from '@/core/hub/account/kept-accounts';
import { useTakingAccount } from '@/core/hub/account/kept-accounts';
import { hubMoved, keptSignInUnreadable } from '@/core/hub/account/restore-sign-in';
import { useConnection } from '@/core/hub/client/connection';
import { metaQuery } from '@/core/hub/people/queries';
import { Notice } from '@/ui/components/feedback/notice';
import { Key } from '@/ui/components/keys/key';
import { KeyboardForm } from '@/ui/components/pages/keyboard';
import { Screen } from '@/ui/components/pages/screen';
import { Surface } from '@/ui/components/pages/surface';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useBackKey } from '@/ui/hooks/use-back-key';
import { useSettled } from '@/ui/hooks/use-settled';
import { SPACE } from '@/ui/theme/tokens';

import { Brand } from './brand';
import { EmailLinkForm } from './email-link-form';
import { GoogleKey } from './google-key';
import type { SignInFields } from './password-form';
import { PasswordForm } from './password-form';
import { signInCopy } from './sign-in-ways';

/** Nothing here leads on: as soon as somebody is signed in, the router shows the app. */
export function SignIn() {
  const { hub } = useConnection();
  // Set while an account waits to be taken back; it decides between AddingLead and the usual
  // heading.
  const taking = useTakingAccount();
  const { data: ways, isSuccess: known } = useQuery(metaQuery);
  // Which ways the hub offers changes the words on the screen, and where the fields stand.
  const settled = useSettled(known, true);
  // Passed as an initialiser, hubMoved runs at mount and its answer stays through later renders.
  // Calling it in the render could make the notice vanish, since a later mount no longer gets the
  // move reported.
  const [movedTo] = useState(hubMoved);
  // Kept here and not in the forms, because each form unmounts when the other takes its place.
  const [fields, setFields] = useState<SignInFields>({ email: '', password: '', codeAsked: false });
  // A wish that counts just while the hub offers links; without that offer the password form is
  // drawn.
  const [byLink, setByLink] = useState(false);
  // Merges into the latest state, not into the fields of this render, so an answer that arrives
  // late overwrites no newer text. For example, { codeAsked: true } leaves an email typed
  // meanwhile as it is.
  const change = (part: Partial<SignInFields>) => setFields((before) => ({ ...before, ...part }));
  const { heading, lead } = signInCopy(ways);

  // Until the ways have settled, everything below the brand is drawn with opacity 0. It is mounted
  // and takes its space, but words that may still change are not seen. The optional chaining on
  // `ways` leaves out the Google key and the link key until the hub has answered.
  return (
    <Screen clearBottom>
      <KeyboardForm keyBelow contentContainerStyle={styles.page}>
        <View style={styles.column}>
          <Brand />
          <View style={[styles.column, !settled && styles.unsettled]}>
            {taking ? (
              <AddingLead from={taking} />
            ) : (
              <View style={styles.lead}>
                <Txt variant="display">{heading}</Txt>
                <Txt tone="muted">{lead}</Txt>
              </View>
            )}
            {movedTo && <Notice tone="info" message={`Orvane now runs at ${movedTo}. Sign in there to go on.`} />}
            {keptSignInUnreadable() && (
              <Notice
                tone="warning"
                message="This phone's keychain would not give back your last sign-in. Sign in again; if it keeps happening, reinstall the app."
              />
            )}
            <Surface gap={SPACE.lg}>
              {ways?.google_sign_in && <GoogleKey hub={hub} />}
              {byLink && ways?.email_links ? (
                <EmailLinkForm
                  email={fields.email}
                  onEmail={(email) => change({ email })}
                  openSignUp={ways.open_signup}
                  onUsePassword={() => setByLink(false)}
                />
              ) : (
                <PasswordForm
                  hub={hub}
                  fields={fields}
                  onChange={change}
                  onUseLink={ways?.email_links ? () => setByLink(true) : undefined}
                />
              )}
            </Surface>
            <Caption style={styles.foot}>
              {ways?.google_sign_in
                ? 'Signed in with GitHub or by email link only? Use Google above, or set a password under Account in Orvane on the web.'
                : 'Signed in with GitHub or by email link only? Set a password under Account in Orvane on the web first.'}
            </Caption>
          </View>
        </View>
      </KeyboardForm>
    </Screen>
  );
}

/**
 * A component of its own, so that its handler for the phone's Back is in place just while an
 * account is set aside.
 */
function AddingLead({ from }: { from: KeptAccount }) {
  const client = useQueryClient();
  // No navigation follows: cancelAdding brings the earlier connection back, and the router reacts
  // to that.
  const goingBack = useMutation({ mutationFn: () => cancelAdding(client) });
  // The phone's Back and the key below run the same mutation, so the key shows as busy for either.
  useBackKey(() => goingBack.mutate());
  // `||` and not `??`, so that an empty name also gives way to the email.
  const name = from.name || from.email;
  return (
    <View style={styles.lead}>
      <Txt variant="display">Add another account</Txt>
      <Txt tone="muted">{name} stays signed in on this phone. Sign in with the other account.</Txt>
      <View style={styles.back}>
        <Key
          testID="sign-in-cancel-add"
          label={`Back to ${name}`}
          icon="arrowLeft"
          kind="ghost"
          size="sm"
          busy={goingBack.isPending}
          onPress={() => goingBack.mutate()}
        />
      </View>
    </View>
  );
}

/**
 * `flexGrow` lets a short page fill the height and stand in the middle, while a longer one can
 * still grow and scroll. `column` is used twice, one inside the other, so the brand and the part
 * that fades in share the same width and gap.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: SPACE.xl },
  column: { width: '100%', maxWidth: 440, gap: SPACE.xl },
  unsettled: { opacity: 0 },
  lead: { gap: SPACE.sm },
  // Takes back the key's own padding, so that its words line up with the text above.
  back: { flexDirection: 'row', marginLeft: -SPACE.md },
  foot: { textAlign: 'center' },
});
