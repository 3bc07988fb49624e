/*
 * Offers to sign out of the current account and, if the phone keeps others, of all of them. Each
 * key starts a mutation that hands the query client to the sign-out function and looks busy while
 * it is pending. A warning stands above them if the sign-in could not be kept.
 */
import { useMutation, useQueryClient } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { signInKept, signOutEverywhere, signOutHere } from '@/core/hub/account/accounts';
import { useKeptCount } from '@/core/hub/account/kept-accounts';
import { Notice } from '@/ui/components/feedback/notice';
import { Key } from '@/ui/components/keys/key';
import { Caption } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

export function SignOutKeys({ name }: { name: string }) {
  const client = useQueryClient();
  // Decides three things together: whether the first key names the account, whether the second key
  // is there, and which note stands below.
  const others = useKeptCount() > 0;
  // Two mutations instead of a shared one, so that only the pressed key looks busy.
  const leaving = useMutation({ mutationFn: () => signOutHere(client) });
  const leavingAll = useMutation({ mutationFn: () => signOutEverywhere(client) });
  return (
    <View style={styles.column}>
      {!signInKept() && (
        <Notice
          tone="warning"
          message="This phone could not keep your sign-in in its keychain, so you will be asked to sign in again next time."
        />
      )}
      <Key
        testID="sign-out"
        icon="signOut"
        label={others ? `Sign out of ${name}` : 'Sign out'}
        kind="danger"
        wide
        busy={leaving.isPending}
        onPress={() => leaving.mutate()}
      />
      {others && (
        <Key
          testID="sign-out-all"
          icon="signOut"
          label="Sign out of all accounts"
          wide
          busy={leavingAll.isPending}
          onPress={() => leavingAll.mutate()}
        />
      )}
      <Caption style={styles.note}>
        {others
          ? 'Signing out of one shows the next account on this phone. Your other devices stay signed in.'
          : 'This phone has its own sign-in. Signing out here leaves your other devices signed in.'}
      </Caption>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: SPACE.md, paddingTop: SPACE.md },
  note: { textAlign: 'center' },
});
