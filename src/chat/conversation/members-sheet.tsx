/*
 * Shows who is in a conversation as one list: the people in it and, where membership can be
 * changed, those who could be added. `useMemberIds` finds the ids, `Form` matches them with the
 * member records, and the rows call back into the mutations that `Form` holds. Leaving is a longer
 * path: confirm, set the parent's `leaving` flag, ask the hub, then go back once the sheet is out
 * of the way. One notice above the list tells failures, those of changes before those of reading.
 */
import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAgentLooks } from '@/common/people/use-agent-looks';
import { latestFailure } from '@/core/hub/changes/latest-failure';
import { displayName } from '@/core/hub/people/names';
import { membersQuery } from '@/core/hub/people/queries';
import type { Member } from '@/core/hub/people/records';
import { projectMembersQuery } from '@/core/hub/projects/queries';
import { peopleFirst } from '@/data/agents/people-first';
import { useAddChannelMember, useLeaveChannel, useRemoveChannelMember } from '@/data/chat/changes';
import { canLeave, isGroupChat, membersSource, peopleOf } from '@/data/chat/conversations';
import { channelMembersQuery } from '@/data/chat/queries';
import type { Channel } from '@/data/chat/records';
import { confirm } from '@/ui/components/feedback/confirm';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { showToast } from '@/ui/components/feedback/toasts';
import { RowDivider } from '@/ui/components/lists/list-row';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { goBack } from '@/ui/components/pages/go-back';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { Sheet } from '@/ui/components/sheets/sheet';
import { SheetList } from '@/ui/components/sheets/sheet-list';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

import { ConversationKeys, RenameForm } from './conversation-keys';
import { CandidateRow, MemberRow } from './member-rows';

/**
 * The keys are the values that `membersSource` gives, so a new source needs its subtitle here.
 */
const SUBTITLES = {
  conversation: 'Everyone in this conversation',
  group: 'A group chat: anyone in it adds or takes people out',
  private: 'Only these people see this channel',
  project: 'Everyone in the project sees this channel',
  company: 'Everyone in the company sees this channel',
};

/**
 * `Form` picks either this or `CHANNEL_WORDS` and reads the same keys from both, so the two must
 * keep the same shape.
 */
const GROUP_WORDS = {
  takeOut: 'Take out of the group',
  here: 'this group chat',
  leave: 'Leave group chat',
  afterLeaving: 'You stop seeing it until someone adds you again.',
};

const CHANNEL_WORDS = {
  takeOut: 'Remove from channel',
  here: 'this channel',
  leave: 'Leave channel',
  afterLeaving: 'You stop seeing it until a member adds you again.',
};

interface MembersSheetProps {
  open: boolean;
  onClose: () => void;
  channel: Channel;
  members: Member[] | undefined;
  viewerId: string;
  title: string;
  /**
   * Held by the parent. `onLeaving` sets it once leaving is confirmed and takes it back if the hub
   * refuses.
   */
  leaving: boolean;
  onLeaving: (leaving: boolean) => void;
}

/** Who is in a conversation. Where people can be added and taken out, that is done here. */
export const MembersSheet = openedAnew(Form);

function Form({ channel, members, viewerId, title, leaving, onLeaving, ...sheet }: Opened<MembersSheetProps>) {
  const looks = useAgentLooks();
  // While the sheet is closed or the viewer is leaving, the member queries are disabled. Ids that
  // are already in the cache still come back.
  const { ids, error } = useMemberIds(channel, members, sheet.open && !leaving);
  // While this is undefined the title has no count, and skeleton rows are drawn unless there is an
  // error.
  const people = ids && members && peopleOf(ids, members, viewerId);
  const managed = canLeave(channel);
  // Nobody is offered until the ids are known, as people already inside would otherwise appear as
  // candidates. With ids a and b among members a, b and c, only c is offered.
  const candidates = managed && ids ? peopleFirst(members?.filter(({ id }) => !ids.includes(id)) ?? []) : [];
  const group = isGroupChat(channel);
  const words = group ? GROUP_WORDS : CHANNEL_WORDS;

  const addition = useAddChannelMember(channel.id);
  // `adding` goes to each candidate row, so their add keys are disabled and enabled together.
  const [add, adding] = useOnce(addition.mutateAsync);

  const removal = useRemoveChannelMember(channel.id);
  async function takeOut(member: Member) {
    const message = `Take ${displayName(member)} out of ${words.here}?`;
    // `mutate` gives back no promise to await. A failed removal shows through `removal`, which the
    // notice above the list reads.
    if (await confirm({ title: words.takeOut, message, action: 'Take out' })) removal.mutate(member.id);
  }

  const [naming, setNaming] = useState(false);

  const afterSheet = useAfterDismiss(sheet.onClose);
  const whenFocused = useWhenFocused();
  // A ref and not state: `leave` waits for the hub and has to read the value of that later moment,
  // not of the render in which it began.
  const shown = useRef(false);
  const departure = useLeaveChannel(channel);
  const [leave] = useOnce(async () => {
    // Backing out ends here, before `leaving` is set, so there is nothing to take back.
    if (!(await confirm({ title: words.leave, message: words.afterLeaving, action: 'Leave' }))) return;
    // After a success this stays set, and the member queries stay off while the screen is on its
    // way out.
    onLeaving(true);
    // The error is thrown on after the flag is taken back. Swallowed here, it would let the steps
    // below go back and tell of a departure that did not happen.
    await departure.mutateAsync().catch((error: unknown) => {
      onLeaving(false);
      throw error;
    });
    // The sheet may have been closed while the hub was asked.
    whenFocused(() => (shown.current ? afterSheet.closeThen(goBack) : goBack()));
    // This does not wait for the focus or the dismissal, so it is told even when going back is put
    // off.
    showToast(`Left ${group ? title : `#${title}`}`);
  });

  return (
    <Sheet
      {...sheet}
      testID="members-sheet"
      onShown={() => (shown.current = true)}
      onDismissed={() => {
        // From now on a departure that finishes goes back directly. Were this still true, it would
        // take the `closeThen` path for a sheet that is already gone.
        shown.current = false;
        // This handler replaces the `onDismissed` that came in with the spread props, so that one
        // has to be called by hand.
        sheet.onDismissed();
        afterSheet.onDismissed();
      }}
      title={people ? `${title} · ${people.length}` : title}
      subtitle={SUBTITLES[membersSource(channel)]}
      scroll={false}
    >
      <SheetList
        data={[...(people ?? []), ...candidates]}
        keyOf={({ id }) => id}
        initialNumToRender={14}
        header={
          <View style={styles.above}>
            <ErrorNotice error={latestFailure(addition, removal, departure) ?? error} />
            {managed &&
              (naming ? (
                <RenameForm channel={channel} onClose={() => setNaming(false)} />
              ) : (
                <ConversationKeys leaving={leaving} onRename={() => setNaming(true)} onLeave={leave} />
              ))}
            {!people && !error && <SkeletonRows rows={3} />}
          </View>
        }
        renderItem={({ item: member, index: at }) => {
          // Position alone tells the two groups apart, which relies on `data` listing the people
          // first. With three people, rows 0 to 2 are inside, and row 3 is the first candidate and
          // carries the "Add people" heading.
          const inside = at < (people?.length ?? 0);
          const firstOutside = at === people?.length;
          return (
            <>
              {firstOutside && (
                <View style={styles.heading}>
                  <SectionHeader label="Add people" />
                </View>
              )}
              {at > 0 && !firstOutside && <RowDivider />}
              {inside ? (
                <MemberRow
                  member={member}
                  looks={looks}
                  isViewer={member.id === viewerId}
                  onTakeOut={managed && member.id !== viewerId ? () => takeOut(member) : undefined}
                />
              ) : (
                <CandidateRow member={member} looks={looks} disabled={adding} onAdd={() => add(member.id)} />
              )}
            </>
          );
        }}
      />
    </Sheet>
  );
}

/** `ids` is undefined until both they and the names that go with them are known. */
function useMemberIds(channel: Channel, members: Member[] | undefined, wanted: boolean) {
  const source = membersSource(channel);
  // Only the error is wanted from this query. The members themselves come in as an argument, and
  // this explains why they may be missing.
  const { error: noNames } = useQuery(membersQuery);
  // Hooks must run on each render, so both queries are set up whatever the source is, and
  // `enabled` lets at most one of them read.
  const own = useQuery({ ...channelMembersQuery(channel.id), enabled: wanted && source === 'private' });
  const project = useQuery({
    ...projectMembersQuery(channel.project_id ?? ''),
    enabled: wanted && source === 'project',
  });
  if (!members) return { error: noNames };
  // A disabled query still reports its last error. It is held back here, so that an earlier failed
  // read does not show in the notice during a departure.
  if (source === 'private') return { ids: own.data, error: wanted ? own.error : null };
  if (source === 'project') return { ids: project.data, error: project.error };
  // The last two sources need no request: the company is all members, and otherwise the channel
  // record brings its own ids. A record without them counts as having nobody, not as still
  // loading.
  return { ids: source === 'company' ? members.map(({ id }) => id) : (channel.member_ids ?? []), error: null };
}

const styles = StyleSheet.create({
  above: { gap: SPACE.sm, paddingHorizontal: SPACE.lg },
  heading: { paddingHorizontal: SPACE.lg },
});
