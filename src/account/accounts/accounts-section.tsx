/*
 * Lists the account in use and those kept beside it, and lets the person switch, sign in again or
 * add one. Each kept row asks for its own glance, which decides between switching and signing in.
 * Both actions run through a single mutation in the section, so one notice above the card tells of
 * either failure.
 */
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { View } from 'react-native';

import { addAccount, switchAccount } from '@/core/hub/account/accounts';
import type { KeptAccount } from '@/core/hub/account/kept-accounts';
import { keptAccounts, useKeptAccounts } from '@/core/hub/account/kept-accounts';
import { useConnection } from '@/core/hub/client/connection';
import { dotted } from '@/lib/dotted';
import { spoken } from '@/lib/spoken';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Avatar } from '@/ui/components/marks/avatar';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { isSignedOut, keptGlanceQuery, keptLine } from './kept-glance';

export interface AccountsSectionProps {
  name: string;
  /** Missing until the hub has said who it is. The section stands there already, and moves nothing under the finger. */
  email?: string;
  /**
   * Seeds the avatar, as a kept account's id does in its own row.
   */
  personId?: string;
}

/** The shown account, the others that are signed in on this phone, and the way to add one. */
export function AccountsSection({ name, email, personId }: AccountsSectionProps) {
  const client = useQueryClient();
  const host = useConnection().hub.replace(/^https?:\/\//, '');
  const kept = useKeptAccounts();
  // `void` drops the result, since an effect may return nothing but a cleanup function. The empty
  // list runs it once for each mount.
  useEffect(() => void keptAccounts(), []);

  // Takes the operation itself as its variable, so adding and switching share one error. Starting
  // another clears the last one.
  const change = useMutation({ mutationFn: (operation: () => Promise<void>) => operation() });
  // Also what a signed-out row runs: signing in again is the same step as adding.
  const add = () => change.mutate(() => addAccount(client));

  // The count adds one for the shown account, which has a row of its own: two kept accounts make
  // 3.
  return (
    <>
      <SectionHeader label="Accounts" count={kept.length + 1} />
      <ErrorNotice error={change.error} />
      <RowCard>
        <View accessible accessibilityLabel={`${name}, shown now`}>
          <ListRow
            testID="account-shown"
            leading={<Avatar name={name} seed={personId} />}
            title={name}
            subtitle={dotted(email, host)}
            selected
          />
        </View>
        {kept.map((account) => (
          <KeptRow
            key={account.personId}
            account={account}
            onSwitch={() => change.mutate(() => switchAccount(client, account.personId))}
            onSignIn={add}
          />
        ))}
        <ListRow
          testID="add-account"
          icon="userPlus"
          title="Add another account"
          subtitle="Stay signed in to this one"
          chevron
          onPress={add}
        />
      </RowCard>
    </>
  );
}

interface KeptRowProps {
  account: KeptAccount;
  onSwitch: () => void;
  /** For an account whose session is over. The new sign-in takes its place. */
  onSignIn: () => void;
}

function KeptRow({ account, onSwitch, onSignIn }: KeptRowProps) {
  // Away from the screen in focus the row leaves the query, so it neither asks the hub nor renders
  // for new answers.
  const { data: glance } = useQuery({ ...keptGlanceQuery(account), subscribed: useFocused() });
  const { personId, email } = account;
  // An account kept without a name goes by its email, in the title, the avatar and the spoken
  // label alike.
  const name = account.name || email;
  // False as well while the glance is loading or has failed, so the row offers "Switch" until the
  // session is known to be over.
  const signedOut = isSignedOut(glance);
  const line = keptLine(email, glance);
  return (
    <ListRow
      testID={`account-${personId}`}
      leading={<Avatar name={name} seed={personId} />}
      title={name}
      subtitle={line}
      value={signedOut ? 'Sign in' : 'Switch'}
      chevron
      accessibilityLabel={spoken(signedOut ? `Sign in as ${name} again` : `Switch to ${name}`, line)}
      onPress={signedOut ? onSignIn : onSwitch}
    />
  );
}
