/*
 * Keeps at most one push device on each session, and gathers a person's devices from all their
 * sessions. There is no list of devices apart from the sessions.
 */
import type { MemberCalls } from '../calls';
import { find, requireTexts } from '../hub-error';

export const pushDeviceCalls: MemberCalls = {
  'GET /me/push-devices': ({ hub, session }) => ({
    devices: hub.sessions().flatMap(({ personId, token, pushDevice }) => {
      if (personId !== session.personId || !pushDevice) return [];
      return [{ id: pushDevice.id, this: token === session.token }];
    }),
  }),
  'POST /me/push-devices': ({ session, body }) => {
    requireTexts(body, 'platform', 'token', 'device_name');
    // Registering again replaces the session's device and gives it a new id, so an id listed
    // earlier stops working.
    session.pushDevice = { id: crypto.randomUUID(), ...body };
  },
  'DELETE /me/push-devices/{id}': ({ hub, person, path }) => {
    const mine = hub.sessions().filter(({ personId }) => personId === person.id);
    // Only the device is taken off; the session it belonged to goes on.
    find(mine, ({ pushDevice }) => pushDevice?.id === path.id, 'device').pushDevice = undefined;
  },
};
