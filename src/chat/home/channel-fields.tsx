import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { meQuery } from '@/core/hub/people/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { CHANNEL_NAME_MAX_LENGTH, channelNameHint } from '@/data/chat/conversations';
import type { NewChannel } from '@/data/chat/records';
import { canOpen } from '@/data/projects/project-access';
import { TextBox } from '@/ui/components/fields/text-box';
import { ChipRow } from '@/ui/components/keys/chip';
import { Segmented } from '@/ui/components/keys/segmented';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

const COMPANY = '';

export function ChannelFields({ channel, onChange }: { channel: NewChannel; onChange: (channel: NewChannel) => void }) {
  const { data: me } = useQuery(meQuery);
  const { data: projects = [] } = useQuery(projectsQuery);
  const hint = channelNameHint(channel.name);
  return (
    <>
      <TextBox
        testID="new-name"
        label="Name"
        placeholder="launch-plans"
        hint={hint ? `Becomes #${hint}` : 'Letters, digits and dashes.'}
        maxLength={CHANNEL_NAME_MAX_LENGTH}
        autoCapitalize="none"
        autoCorrect={false}
        value={channel.name}
        onChangeText={(name) => onChange({ ...channel, name })}
      />
      <View style={styles.where}>
        <Txt variant="caption" tone="muted">
          Where
        </Txt>
        <ChipRow
          testID="new-where"
          items={[
            { id: COMPANY, label: me?.workspace.name ?? 'Company', icon: 'home' },
            ...projects.filter(canOpen).map(({ id, key }) => ({ id, label: key })),
          ]}
          selected={channel.project_id ?? COMPANY}
          onSelect={(id) => onChange({ ...channel, project_id: id || undefined })}
        />
      </View>
      <Segmented
        testID="new-access"
        lines={2}
        segments={[
          { id: 'open', label: channel.project_id ? 'Everyone in the project' : 'Everyone in the company' },
          { id: 'private', label: 'Only people I pick' },
        ]}
        value={channel.private ? 'private' : 'open'}
        onChange={(access) => onChange({ ...channel, private: access === 'private' })}
      />
    </>
  );
}

const styles = StyleSheet.create({
  where: { gap: SPACE.xxs },
});
