import { useQuery } from '@tanstack/react-query';

import { useDeleteTestDeviceShare } from '@/data/devices/changes';
import { testDeviceSharesQuery } from '@/data/devices/queries';
import type { TestDeviceShare } from '@/data/devices/records';
import { toastError } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { useOnce } from '@/ui/hooks/use-once';

/** Every share that stands on a computer. */
export function SharesSection({ machineId }: { machineId: string }) {
  const { data: shares = [] } = useQuery(testDeviceSharesQuery(machineId));
  return (
    <RowSection label="Shared on their own" count={shares.length}>
      {shares.map((share) => (
        <ShareRow key={share.id} machineId={machineId} share={share} />
      ))}
    </RowSection>
  );
}

function ShareRow({ machineId, share }: { machineId: string; share: TestDeviceShare }) {
  const { id, device_name, control } = share;
  const deleteShare = useDeleteTestDeviceShare(machineId);
  const [stop, stopping] = useOnce(() => deleteShare.mutateAsync(id).catch(toastError));
  return (
    <ListRow
      testID={`share-row-${id}`}
      title={device_name}
      subtitle={`${audienceWords(share)}, ${control ? 'to use' : 'to watch'}`}
      subtitleLines={4}
      trailing={<Key testID={`stop-${id}`} label="Stop" kind="quiet" size="sm" busy={stopping} onPress={stop} />}
    />
  );
}

function audienceWords({ audience, people, role }: TestDeviceShare) {
  if (audience === 'people') return people.map(({ name, email }) => name || email).join(', ');
  return audience === 'role' ? `everyone who is ${role}` : "a project's members";
}
