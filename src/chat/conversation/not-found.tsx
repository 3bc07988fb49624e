/*
 * Tells the person that a conversation cannot be shown and offers a way out. The key uses
 * `dismissTo`, which closes the screens above the chat list where that is already in the stack,
 * and does not pile up another.
 */
import { router } from 'expo-router';

import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Key } from '@/ui/components/keys/key';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';

export const NotFound = () => (
  <Screen>
    <ScreenHeader />
    <EmptyState
      testID="conversation-missing"
      icon="messages"
      title="This conversation is not here"
      body="It may have been removed, or you were taken out of it."
      action={
        <Key
          testID="all-conversations"
          label="All conversations"
          kind="primary"
          onPress={() => router.dismissTo('/chat')}
        />
      }
    />
  </Screen>
);
