/*
 * Finishes a Google sign-in once its link reaches the app. The link comes from useReturnLink, an
 * effect hands it to a mutation, and that trades it for a session, keeps the session and leaves
 * the screen. The waiting line shows from the start, also while there is no link yet, and gives
 * way to a card if a step fails.
 */
import { useMutation, useQueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { keepSignIn } from '@/core/hub/account/accounts';
import { connection } from '@/core/hub/client/connection';
import { useReturnLink } from '@/platform/sign-in-page';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { Screen } from '@/ui/components/pages/screen';
import { Surface } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { finishGoogleSignIn } from './google-sign-in';

/**
 * The link may have reached a running app, whose screens lie under this one. Somebody who is signed in already cannot
 * open the sign-in screen.
 */
const leave = () => router.dismissTo(connection().token === null ? '/sign-in' : '/');

/** Where a Google sign-in comes back to the app. */
export function SignedInScreen() {
  const { c } = useTheme();
  const client = useQueryClient();
  const link = useReturnLink();
  // The order matters: finishGoogleSignIn sets the connection, and leave() reads its token to
  // choose between the app and the sign-in screen. A failure skips the steps after it, so the
  // person stays here with the error and leaves by the key.
  const { mutate, isIdle, error } = useMutation({
    async mutationFn(returned: string) {
      await finishGoogleSignIn(client, returned);
      await keepSignIn();
      leave();
    },
  });

  // One attempt a screen: a later link starts nothing.
  useEffect(() => {
    // `isIdle` turns false with the first mutate and stays so after an error. Without it the
    // effect would try again on a changed link, although a code works once.
    if (link !== null && isIdle) mutate(link);
  }, [link, isIdle, mutate]);

  return (
    <Screen clearBottom>
      <View style={styles.page}>
        <Surface style={styles.card}>
          {error ? (
            <>
              <Txt variant="heading">Could not sign in</Txt>
              <ErrorNotice error={error} />
              <Key testID="back-to-sign-in" label="Back to sign-in" kind="primary" wide onPress={leave} />
            </>
          ) : (
            <View style={styles.waiting}>
              <ActivityIndicator accessibilityLabel="Loading" color={c['color-accent']} />
              <Txt variant="title">Signing you in…</Txt>
            </View>
          )}
        </Surface>
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACE.xl },
  card: { width: '100%', maxWidth: 420, padding: SPACE.lg, gap: SPACE.lg },
  waiting: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
});
