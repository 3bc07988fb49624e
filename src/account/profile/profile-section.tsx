/*
 * Shows who the person is and lets them change their display name. The heading is drawn from the
 * saved record, while the text box holds a draft of its own, so typing doesn't alter the heading.
 * Saving trims the draft, sends it and confirms with a toast, and a refusal appears above the key.
 */
import { StyleSheet, View } from 'react-native';

import type { MeRecord } from '@/core/hub/people/records';
import { useSaveProfile } from '@/data/profiles/changes';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Avatar } from '@/ui/components/marks/avatar';
import { Surface } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';
import { useFollowedValue } from '@/ui/hooks/use-followed-value';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

export function ProfileSection({ me: { user, person_id } }: { me: MeRecord }) {
  const [text, setText] = useFollowedValue(user.name);
  // Comparing the trimmed text keeps the key disabled when just spaces were added around the saved
  // name: " Tom " counts as "Tom".
  const name = text.trim();
  // `||` and not `??`, as a name can be an empty string, and then the email has to stand in.
  // Clearing the box is a valid change: it sends an empty name.
  const shown = user.name || user.email;

  const saveProfile = useSaveProfile();
  const [submitName, saving] = useOnce(async () => {
    // Puts the trimmed text in the box before the request, so that what is seen is what is sent.
    setText(name);
    // A refusal throws here, so the toast appears only after the hub has accepted the name.
    await saveProfile.mutateAsync({ name });
    showToast('Profile saved', 'success');
  });

  return (
    <>
      <SectionHeader label="Profile" />
      <Surface gap={SPACE.md}>
        <View style={styles.person}>
          <Avatar name={shown} seed={person_id} size={44} />
          <View style={styles.words}>
            <Txt variant="strong" numberOfLines={1}>
              {shown}
            </Txt>
            <Txt variant="caption" tone="muted" numberOfLines={1}>
              {user.email}
            </Txt>
          </View>
        </View>
        <TextBox
          testID="account-name"
          label="Display name"
          hint="Shown instead of your email, in every company you are in."
          placeholder={user.email}
          maxLength={80}
          value={text}
          onChangeText={setText}
        />
        <ErrorNotice error={saveProfile.error} />
        <Key
          testID="account-save-name"
          label="Save profile"
          kind="primary"
          wide
          disabled={name === user.name}
          busy={saving}
          onPress={submitName}
        />
      </Surface>
    </>
  );
}

/**
 * `flex: 1` gives the words the width left beside the avatar, so a long name or email is cut to
 * one line within the row.
 */
const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  words: { flex: 1 },
});
