import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AgentBadge } from '@/common/people/agent-author';
import { PersonFace } from '@/common/people/person-face';
import { useAgentLooks } from '@/common/people/use-agent-looks';
import { latestFailure } from '@/core/hub/changes/latest-failure';
import { displayName } from '@/core/hub/people/names';
import { membersQuery } from '@/core/hub/people/queries';
import type { Member } from '@/core/hub/people/records';
import { useMyId } from '@/core/hub/people/use-my-id';
import { lookOf } from '@/data/agents/looks';
import { peopleFirst } from '@/data/agents/people-first';
import { useCreateChannelWith, useCreateGroupChat, useOpenDirectMessage } from '@/data/chat/changes';
import { GROUP_NAME_MAX_LENGTH } from '@/data/chat/conversations';
import { channelsQuery } from '@/data/chat/queries';
import type { Channel, NewChannel } from '@/data/chat/records';
import { spoken } from '@/lib/spoken';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { withStates } from '@/ui/components/feedback/query-states';
import { TextBox } from '@/ui/components/fields/text-box';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { Segmented } from '@/ui/components/keys/segmented';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { CardCell, inCard } from '@/ui/components/lists/card-cell';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowList } from '@/ui/components/lists/row-list';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { goBack } from '@/ui/components/pages/go-back';
import { KeyboardScreen, useBottomInset } from '@/ui/components/pages/keyboard';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Aside } from '@/ui/components/text/txt';
import { useLinkedState } from '@/ui/hooks/use-linked-state';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

import { ChannelFields } from './channel-fields';
import { pickable, startPlan, startPlanLabel } from './start-plan';

const MODES = [
  { id: 'dm', label: 'Message' },
  { id: 'channel', label: 'Channel' },
] as const;

type Mode = (typeof MODES)[number]['id'];

function show(id: string) {
  holdTaps();
  router.replace({ pathname: '/chat/[id]', params: { id } });
}

export function NewConversationScreen({ mode: asked, project }: { mode: Mode; project?: string }) {
  const bottom = useBottomInset(SPACE.md);
  const viewerId = useMyId() ?? '';
  const members = useQuery(membersQuery);
  const channels = useQuery(channelsQuery());

  const [mode, setMode] = useLinkedState(asked);
  const messaging = mode === 'dm';
  const [picked, setPicked] = useState<Member[]>([]);
  const [filter, setFilter] = useState('');
  const [groupName, setGroupName] = useState('');
  const [channel, setChannel] = useState<NewChannel>({ name: '', private: false, project_id: project || undefined });

  const ids = picked.map(({ id }) => id);
  const planWith = (known: Channel[] = []) => startPlan(ids, groupName, known, viewerId);
  const plan = planWith(channels.data);
  const direct = useOpenDirectMessage();
  const group = useCreateGroupChat();
  const creation = useCreateChannelWith();

  async function make(): Promise<{ id: string }> {
    if (!messaging) return creation.mutateAsync({ body: { ...channel, name: channel.name.trim() }, memberIds: ids });
    // Without the list of channels the plan cannot know that a group exists already, and would make it again.
    const sure = channels.data ? plan : planWith((await channels.refetch()).data);
    if (sure.action === 'open') return { id: sure.channelId };
    return sure.action === 'dm' ? direct.mutateAsync(ids) : group.mutateAsync({ user_ids: ids, name: sure.name });
  }

  const whenFocused = useWhenFocused();
  const [start, busy] = useOnce(async () => {
    for (const earlier of [direct, group, creation]) earlier.reset();
    const { id } = await make();
    whenFocused(() => show(id));
  });

  const picking = messaging || channel.private;
  const wanted = messaging ? filter.trim() : '';
  const people = withStates(members, (all) =>
    inCard(
      peopleFirst(pickable(all, viewerId, wanted)).map((member) => ({
        kind: 'person' as const,
        key: member.id,
        member,
      })),
    ),
  );
  const toggle = (member: Member) =>
    setPicked(ids.includes(member.id) ? picked.filter(({ id }) => id !== member.id) : [...picked, member]);

  const form = (
    <View style={styles.form}>
      {messaging && picked.length > 1 && (
        <TextBox
          testID="new-group-name"
          label="Group name (optional)"
          placeholder="Called after its people when empty"
          maxLength={GROUP_NAME_MAX_LENGTH}
          value={groupName}
          onChangeText={setGroupName}
        />
      )}
      {messaging ? (
        <TextBox
          testID="new-filter"
          placeholder="Search people"
          autoCapitalize="none"
          autoCorrect={false}
          value={filter}
          onChangeText={setFilter}
        />
      ) : (
        <ChannelFields channel={channel} onChange={setChannel} />
      )}
      {picking && <SectionHeader label={messaging ? 'People' : 'Who is in it'} count={picked.length || undefined} />}
    </View>
  );

  return (
    <Screen>
      <ScreenHeader
        back={false}
        title="New conversation"
        actions={<IconKey testID="new-close" icon="close" label="Close" onPress={goBack} />}
      />
      <KeyboardScreen>
        <View style={styles.top}>
          <Segmented
            testID="new-mode"
            segments={MODES}
            value={mode}
            onChange={(chosen) => {
              if (chosen !== mode) setPicked([]);
              setMode(chosen);
            }}
          />
          <ErrorNotice error={latestFailure(direct, group, creation) ?? (!picking && members.error)} />
        </View>
        <RowList
          header={form}
          items={picking ? people : []}
          draw={({ member, first, last }) => (
            <CardCell first={first} last={last} inset={PERSON_INSET}>
              <PersonRow member={member} picked={ids.includes(member.id)} onPress={() => toggle(member)} />
            </CardCell>
          )}
          empty={
            <Aside style={styles.nobody}>
              {wanted ? 'Nobody by that name.' : 'There is nobody else in the company yet.'}
            </Aside>
          }
          bottom={SPACE.md}
        />
        <View style={[styles.foot, { paddingBottom: bottom }]}>
          <Key
            {...(messaging
              ? { testID: 'new-start', icon: picked.length > 1 ? 'users' : 'send', label: startPlanLabel(plan, picked) }
              : { testID: 'new-create', icon: 'hash', label: 'Create channel' })}
            kind="primary"
            size="lg"
            wide
            disabled={messaging ? picked.length === 0 : channel.name.trim() === ''}
            busy={busy}
            onPress={start}
          />
        </View>
      </KeyboardScreen>
    </Screen>
  );
}

const FACE = 32;
const PERSON_INSET = SPACE.lg + FACE + SPACE.md;

function PersonRow({ member, picked, onPress }: { member: Member; picked: boolean; onPress: () => void }) {
  const looks = useAgentLooks();
  const look = lookOf(member, looks);
  const role = look?.role ?? member.email;
  const name = displayName(member);
  return (
    <ListRow
      testID={`pick-${member.id}`}
      accessibilityLabel={spoken(`${picked ? 'Picked' : 'Pick'} ${name}`, role)}
      leading={<PersonFace member={member} looks={looks} size={FACE} />}
      title={name}
      subtitle={role}
      subtitleLines={1}
      trailing={look && <AgentBadge />}
      selected={picked}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({
  top: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingBottom: SPACE.sm },
  form: { gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingTop: SPACE.xs },
  nobody: { padding: SPACE.lg, textAlign: 'center' },
  foot: { paddingHorizontal: SPACE.lg, paddingTop: SPACE.sm },
});
