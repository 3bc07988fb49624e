import { useQuery } from '@tanstack/react-query';

import { displayName } from '@/core/hub/people/names';
import { membersQuery } from '@/core/hub/people/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { customAgentDevicesQuery } from '@/data/agents/queries';
import type { CustomAgent } from '@/data/agents/records';
import { answersLine } from '@/data/agents/words';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { QueryState } from '@/ui/components/feedback/query-states';
import { FactsCard } from '@/ui/components/lists/facts-card';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Badge } from '@/ui/components/marks/badge';
import { Surface } from '@/ui/components/pages/surface';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { limitsLine, runsAs } from './agent-words';
import { SpendBar } from './spend-bar';

export function OverviewView({ agent }: { agent: CustomAgent }) {
  const devices = useQuery({ ...customAgentDevicesQuery(agent.id), subscribed: useFocused() });
  const { sessions, unpriced } = agent.spend;
  return (
    <>
      <WorksFor agent={agent} />

      {!devices.data && <SectionHeader label="Can run on" />}
      <QueryState query={devices} rows={1}>
        {(list) => (
          <RowSection
            label="Can run on"
            count={list.length}
            none="No company device can run it now. A device's owner lends it to the company in the web or desktop app."
          >
            {list.map(({ id, name, owner_name, online }) => (
              <ListRow
                key={id}
                testID={`agent-device-${id}`}
                title={name}
                subtitle={owner_name}
                trailing={<Badge label={online ? 'online' : 'offline'} tone={online ? 'accent' : 'neutral'} />}
              />
            ))}
          </RowSection>
        )}
      </QueryState>

      <SectionHeader label="This month" />
      <Surface gap={SPACE.xs}>
        <SpendBar agent={agent} />
        <Caption>{dotted(counted(sessions, 'session'), unpriced > 0 && `${unpriced} turns with no price`)}</Caption>
      </Surface>

      <Given label="Personality" text={agent.personality} none="None given: it is itself." />
      <Given label="Instructions" text={agent.instructions} none="None given." />

      <SectionHeader label="Runs as" />
      <FactsCard facts={runsAs(agent, devices.data?.find(({ id }) => id === agent.machine_id)?.name)} />
    </>
  );
}

function WorksFor({ agent }: { agent: CustomAgent }) {
  const { data: members } = useQuery(membersQuery);
  const { data: projects } = useQuery(projectsQuery);
  const { working, max_sessions } = agent;
  const atWork = working === 0 ? 'No session working' : `${working} of ${max_sessions} sessions working`;

  function personOf(id: string) {
    const member = members?.find((one) => one.id === id);
    return member ? displayName(member) : 'someone';
  }
  const projectOf = (id: string) => projects?.find((one) => one.id === id)?.key ?? 'a project';

  return (
    <>
      <SectionHeader label="Works for" />
      <Surface gap={SPACE.xs}>
        <Txt testID="agent-answers">{answersLine(agent, personOf, projectOf)}</Txt>
        <Detail>{dotted(atWork, limitsLine(agent))}</Detail>
      </Surface>
    </>
  );
}

/** A text that the agent's people wrote for it. */
const Given = ({ label, text, none }: { label: string; text: string; none: string }) => (
  <>
    <SectionHeader label={label} />
    <Surface gap={SPACE.xs}>
      <Txt selectable tone={text ? 'text' : 'faint'}>
        {text || none}
      </Txt>
    </Surface>
  </>
);
