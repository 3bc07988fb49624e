/*
 * Provides the hooks that decide on asks for other computers, share test devices, end their use
 * and revoke device links. Each sends one call and names the cached keys that it makes out of
 * date. Two of them also have an `arrival`, which judges by the current asks or devices whether
 * the wanted state is already there.
 */
import { ARRIVED, nowSays } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { DEVICE_LINKS, deviceAsksQuery, machineTestDevicesQuery, testDeviceKeys } from './queries';
import type { ShareInput } from './records';

// A session that asks for another computer

const askPath = (thread: string, machine: string) => ({ params: { path: { id: thread, machine_id: machine } } });

export const useDecideDeviceAsk = (thread: string) =>
  useChange({
    send: ({ machineId, allow }: { machineId: string; allow: boolean }) =>
      api.POST('/threads/{id}/device-asks/{machine_id}', { ...askPath(thread, machineId), body: { allow } }),
    arrival: (client, { machineId, allow }) =>
      nowSays(client, deviceAsksQuery(thread), (asks) => {
        // Stays undefined when there is no ask for this machine.
        const state = asks.find(({ machine_id }) => machine_id === machineId)?.state;
        // An open ask has not been decided, so it never counts. Otherwise a yes needs 'allowed',
        // and a no is met by anything else: with no ask left, `allow: false` has arrived and
        // `allow: true` has not.
        return state !== 'asked' && allow === (state === 'allowed') ? ARRIVED : undefined;
      }),
    refresh: [testDeviceKeys.asks(thread)],
  });

/** Ends the permission to use a computer. */
export const useForgetDeviceAsk = (thread: string) =>
  useChange({
    send: (machine: string) => api.DELETE('/threads/{id}/device-asks/{machine_id}', askPath(thread, machine)),
    refresh: [testDeviceKeys.asks(thread)],
  });

// The test devices of a computer

/** A device has one share: a new one takes its place. */
export const useSetTestDeviceShare = (machine: string) =>
  useChange({
    // Refreshes everything about test devices, not just the shares, as the list of computers to
    // choose from depends on shares too.
    send: (body: ShareInput) => api.PUT('/machines/{id}/devices/shares', { ...pathOf(machine), body }),
    refresh: [testDeviceKeys.all],
  });

export const useDeleteTestDeviceShare = (machine: string) =>
  useChange({
    send: (share: string) =>
      api.DELETE('/machines/{id}/devices/shares/{share_id}', { params: { path: { id: machine, share_id: share } } }),
    refresh: [testDeviceKeys.all],
  });

/** Ends the use or the watching of one person. Without a person it ends the use. */
export const useEndTestDeviceUse = (machine: string) =>
  useChange({
    send: (body: { device: string; person?: string }) =>
      api.POST('/machines/{id}/devices/end', { ...pathOf(machine), body }),
    arrival: (client, { device, person }) =>
      nowSays(client, machineTestDevicesQuery(machine), ({ devices }) => {
        // A device that is no longer listed gives an empty object, so its use counts as ended.
        const { holder, watchers = [] } = devices.find(({ id }) => id === device) ?? {};
        // A named person may hold the device or watch it, so both places are searched. Without a
        // person only the holder matters: watchers may remain and the end has still arrived.
        const isThere = person ? [holder, ...watchers].some((one) => one?.person === person) : holder;
        return isThere ? undefined : ARRIVED;
      }),
    refresh: [testDeviceKeys.all],
  });

export const useRevokeDeviceLink = () =>
  useChange({
    // Links are cached under a key of their own, which testDeviceKeys.all doesn't cover.
    send: (id: string) => api.DELETE('/device-links/{id}', pathOf(id)),
    refresh: [[DEVICE_LINKS]],
  });
