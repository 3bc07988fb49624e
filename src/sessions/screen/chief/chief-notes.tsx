// What stands around the composer of a Chief's chat.
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { membersQuery } from '@/core/hub/people/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { customAgentDevicesQuery, customAgentQuery } from '@/data/agents/queries';
import { FREEDOM_LABEL } from '@/data/chief/chat-words';
import type { ProjectChief } from '@/data/chief/records';
import { answersToLine, CHIEF_SCREEN } from '@/data/chief/work-words';
import { Notice } from '@/ui/components/feedback/notice';
import { Badge } from '@/ui/components/marks/badge';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { WaitBox } from '../stack/wait-box';

export function ChiefNoDevice({ agentId, name }: { agentId: string; name: string }) {
  const { data: devices, error } = useQuery({ ...customAgentDevicesQuery(agentId), subscribed: useFocused() });
  if (error || devices?.length !== 0) return null;
  return (
    <Notice
      tone="info"
      message={`${name} cannot work yet: no device works for the company. Lend a device to the company in Orvane on the web or desktop app.`}
    />
  );
}

export const ChiefQueuedNote = ({ texts }: { texts: string[] }) =>
  texts.length > 0 && (
    <WaitBox testID="chief-queued">
      {texts.map((text, at) => (
        <Txt key={at} variant="small" numberOfLines={2}>
          {text}
        </Txt>
      ))}
      <Txt variant="caption" tone="muted">
        {CHIEF_SCREEN.queued}
      </Txt>
    </WaitBox>
  );

export function ChiefComposerFoot({ chief }: { chief: ProjectChief }) {
  const { data: agent } = useQuery({ ...customAgentQuery(chief.agent_id), subscribed: useFocused() });
  const { data: members } = useQuery(membersQuery);
  const { data: projects } = useQuery(projectsQuery);
  const people = answersToLine(agent, members, projects, chief.project_name);
  return (
    <View testID="chief-composer-foot" style={styles.foot}>
      <Caption numberOfLines={1} style={styles.people}>
        {people && `${CHIEF_SCREEN.answersTo}: ${people}`}
      </Caption>
      <FreedomBadge chief={chief} />
    </View>
  );
}

export const FreedomBadge = ({ chief: { freedom } }: { chief: ProjectChief }) => (
  <Badge label={FREEDOM_LABEL[freedom] ?? freedom} tone={freedom === 'unrestricted' ? 'accent' : 'neutral'} />
);

const styles = StyleSheet.create({
  foot: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, paddingLeft: SPACE.sm, paddingTop: SPACE.xxs },
  people: { flex: 1 },
});
