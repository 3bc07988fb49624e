/*
 * Draws a person as a list row in two forms: somebody in the conversation, with a badge for their
 * standing, and somebody who could be added to it. The rows keep no state of their own. A press
 * goes out through the callback they were given, so asking, saving and showing failures are up to
 * whoever draws them.
 */
import { AgentBadge } from '@/common/people/agent-author';
import { PersonFace } from '@/common/people/person-face';
import { displayName, isAgentMember } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import type { AgentLooks } from '@/data/agents/looks';
import { lookOf } from '@/data/agents/looks';
import { IconKey } from '@/ui/components/keys/icon-key';
import { ListRow } from '@/ui/components/lists/list-row';
import { Badge } from '@/ui/components/marks/badge';

interface RowProps {
  member: Member;
  looks: AgentLooks;
}

/**
 * Without `onTakeOut` the row has no remove key, which is how the caller rules out a removal.
 */
export function MemberRow({
  member,
  looks,
  isViewer,
  onTakeOut,
}: RowProps & { isViewer: boolean; onTakeOut?: () => void }) {
  const name = displayName(member);
  return (
    <ListRow
      testID={`member-${member.id}`}
      leading={<PersonFace member={member} looks={looks} />}
      title={name}
      subtitle={lookOf(member, looks)?.role ?? member.email}
      subtitleLines={1}
      trailing={
        <>
          {isViewer ? <Badge label="You" /> : <StandingBadge member={member} />}
          {onTakeOut && (
            <IconKey
              testID={`member-remove-${member.id}`}
              icon="minus"
              label={`Take ${name} out`}
              size={34}
              onPress={onTakeOut}
            />
          )}
        </>
      }
    />
  );
}

/**
 * The first match wins, so an agent gets its own badge even when its role is owner or admin. For
 * other roles the result is `false`, which React draws as nothing.
 */
function StandingBadge({ member }: { member: Member }) {
  if (isAgentMember(member)) return <AgentBadge />;
  if (member.role === 'owner') return <Badge label="Owner" tone="accent" />;
  return member.role === 'admin' && <Badge label="Admin" tone="accent" />;
}

/**
 * An agent's subtitle is plainly "Agent" here, where `MemberRow` prefers the role from its looks.
 */
export function CandidateRow({ member, looks, disabled, onAdd }: RowProps & { disabled: boolean; onAdd: () => void }) {
  const name = displayName(member);
  return (
    <ListRow
      testID={`member-add-${member.id}`}
      leading={<PersonFace member={member} looks={looks} />}
      title={name}
      subtitle={isAgentMember(member) ? 'Agent' : member.email}
      subtitleLines={1}
      trailing={
        <IconKey
          testID={`member-add-key-${member.id}`}
          icon="userPlus"
          label={`Add ${name}`}
          kind="glass"
          size={34}
          disabled={disabled}
          onPress={onAdd}
        />
      }
    />
  );
}
