import { useQuery } from '@tanstack/react-query';

import { shortAgo } from '@/core/hub/time-words';
import { machineTestDevicesQuery, testDeviceSharesQuery, testDeviceUsesQuery } from '@/data/devices/queries';
import { dotted } from '@/lib/dotted';
import { QueryState } from '@/ui/components/feedback/query-states';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Detail } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

const USES_SHOWN = 30;

/** What others have done with a computer's test devices lately. */
export function UsesSection({ machineId }: { machineId: string }) {
  const subscribed = useFocused();
  const uses = useQuery({ ...testDeviceUsesQuery(machineId), subscribed });
  const { data: listed } = useQuery({ ...machineTestDevicesQuery(machineId), subscribed });
  const { data: shares } = useQuery(testDeviceSharesQuery(machineId));

  // A device may have gone since it was used.
  const nameOf = (device: string) =>
    listed?.devices.find(({ id }) => id === device)?.name ??
    shares?.find(({ device_id }) => device_id === device)?.device_name ??
    device;

  return (
    <>
      <SectionHeader label="Used from elsewhere" />
      <QueryState query={uses} rows={2} empty={<Detail>Nobody has used these devices from elsewhere yet.</Detail>}>
        {(list) => (
          <RowCard inset={SPACE.lg}>
            {list.slice(0, USES_SHOWN).map(({ id, agent, user_name, action, device, detail, at }) => (
              <ListRow
                key={id}
                title={`${agent ? `${user_name}'s agent` : user_name} · ${action}`}
                titleLines={2}
                subtitle={dotted(nameOf(device), detail)}
                value={shortAgo(at)}
              />
            ))}
          </RowCard>
        )}
      </QueryState>
    </>
  );
}
