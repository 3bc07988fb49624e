/*
 * Lists the links between computers and ends them from a menu. `linkRows` turns the queried links
 * into rows; pressing one that can be ended puts it into `menuFor`, which opens the menu, and the
 * menu's action revokes the links behind that row. Failed calls end up in `failure`, which is
 * shown above the rows.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Machine } from '@/core/hub/machine';
import { useRevokeDeviceLink } from '@/data/devices/changes';
import { deviceLinksQuery } from '@/data/devices/queries';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import type { LinkRow } from './link-rows';
import { linkRows } from './link-rows';

/** The links by which agents on one computer reach another. They are made at a computer, and can be ended here. */
export function DeviceLinksSection({ machines, now }: { machines: Machine[]; now: number }) {
  // The query is followed only while `useFocused` says so. Until the first answer the empty
  // default leaves the section out.
  const { data: links = [] } = useQuery({ ...deviceLinksQuery, subscribed: useFocused() });
  const revoke = useRevokeDeviceLink();
  const [failure, setFailure] = useState<unknown>();
  const [menuFor, setMenuFor] = useState<LinkRow>();
  // `end` and the menu's words read `chosen`, not `menuFor`, because closing the menu sets
  // `menuFor` to undefined.
  const { value: chosen, open } = useKept(menuFor);
  // A machine that is not among `machines` counts as offline.
  const rows = linkRows(links, (id) => machines.some((machine) => machine.id === id && machine.online), now);

  // The mutation remembers only its last call, while the link's other direction may be the one that failed.
  function end() {
    // An error from an earlier attempt would otherwise stay in sight through the new one.
    setFailure(undefined);
    for (const { id, can_revoke } of chosen?.links ?? []) {
      // A two-way row holds one link for each direction, and each is revoked by its own call, so
      // one can succeed while the other fails. If both fail, the later error is the one shown.
      if (can_revoke) revoke.mutateAsync(id).catch(setFailure);
    }
  }

  // A failure keeps the section in sight even when no rows are left, or the error would vanish
  // with the last link. The menu stands outside that condition and does not go away with the
  // section.
  return (
    <>
      {(rows.length > 0 || failure !== undefined) && (
        <View testID="device-links" style={styles.section}>
          <SectionHeader label="Links" count={rows.length} />
          <ErrorNotice error={failure} />
          {rows.length > 0 && (
            <RowCard>
              {rows.map((row) => (
                <Link key={row.id} row={row} onPress={() => setMenuFor(row)} />
              ))}
            </RowCard>
          )}
          <Caption>
            A link lets the agents on one device run commands or read files on another. Make one from a computer.
          </Caption>
        </View>
      )}
      <ActionMenu
        testID="link-menu"
        open={open}
        onClose={() => setMenuFor(undefined)}
        title={chosen?.title}
        subtitle={chosen?.detail}
        actions={[
          {
            id: 'end-link',
            label: 'End this link',
            detail: 'Agents stop reaching the other device at once.',
            icon: 'close',
            danger: true,
            onPress: end,
          },
        ]}
      />
    </>
  );
}

/**
 * Without `canEnd` the row gets no `onPress`, so the menu cannot be opened for it.
 */
const Link = ({ row: { id, title, detail, state, tone, canEnd }, onPress }: { row: LinkRow; onPress: () => void }) => (
  <ListRow
    testID={`link-${id}`}
    icon="layers"
    title={title}
    titleLines={2}
    subtitle={detail}
    trailingLabel={state}
    trailing={
      <Txt variant="smallStrong" tone={tone} style={styles.state}>
        {state}
      </Txt>
    }
    onPress={canEnd ? onPress : undefined}
  />
);

const styles = StyleSheet.create({
  section: { gap: SPACE.sm, marginTop: SPACE.sm },
  state: { flexShrink: 0 },
});
