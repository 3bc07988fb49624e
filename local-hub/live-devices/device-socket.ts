// The socket of one view of a computer's devices: who may open it, and what comes of its messages.
import type { PhoneMessage } from '@/agents/live-device/stream/protocol';

import type { DeviceView } from './device-views';
import {
  screenOf,
  sendPicture,
  setHolder,
  setState,
  tell,
  tellDevices,
  tellHolder,
  tellScreen,
  viewsOf,
  watchersOf,
} from './device-views';
import type { Input } from './pretend-screen';
import { isSharedWith } from '../areas/test-devices';
import type { Company } from '../company';
import type { Hub } from '../hub';
import { BASE_PATH, SIGNED_OUT } from '../hub';
import type { DuplexSocket, Session, SocketListener } from '../hub-records';
import type { HubTestDevice } from '../sample/devices';

/** The hub asks the computer first, which takes this long. */
export const OPENS_AFTER_MS = 300;
/**
 * Shutting down takes as long as booting.
 */
const BOOTS_IN_MS = 1200;
const MOST_WATCHERS = 4;

const NOT_HERE = 4404;
const TOO_MANY = 4429;
const OFFLINE = 4503;

const OF_SESSION = new RegExp(`^${BASE_PATH}/threads/([^/]+)/live$`);
const OF_MACHINE = new RegExp(`^${BASE_PATH}/machines/([^/]+)/devices/live$`);

/**
 * The path of a session counts only with `kind=device`, while the path of a machine is enough by
 * itself.
 */
export const isDeviceSocket = ({ pathname, searchParams }: URL) =>
  OF_MACHINE.test(pathname) || (OF_SESSION.test(pathname) && searchParams.get('kind') === 'device');

/** Opens a view. Gives nothing if it has closed the socket instead. */
export function acceptDeviceSocket(hub: Hub, url: URL, token: string | undefined, socket: DuplexSocket) {
  const session = hub.session(token);
  if (!session || session.awaitsSecondFactor) return socket.close(SIGNED_OUT);
  const view = viewFor(hub, session, url, socket);
  if (!view) return socket.close(NOT_HERE);
  const { company, machine } = view;
  if (!machine.online) return socket.close(OFFLINE);
  // Counted per computer, whichever device is watched, and before this view is added: with three
  // open a fourth gets in, and a fifth is refused.
  if ([...viewsOf(company)].filter((other) => other.machine === machine).length >= MOST_WATCHERS) {
    return socket.close(TOO_MANY, `${MOST_WATCHERS} are watching ${machine.name} already.`);
  }

  // The view ends with the live sockets, but does not get their messages.
  const disconnect = hub.connect({ send() {}, close: (code) => socket.close(code) }, token);
  viewsOf(company).add(view);
  tellDevices(view);
  return {
    receive: (text) => receive(view, JSON.parse(text)),
    leave() {
      disconnect?.();
      leave(view);
    },
  } satisfies SocketListener;
}

/**
 * Finds the computer through the session in the path, or else by the machine id there. An unknown
 * session leaves no machine id, so there is no view. Those who come through a session, and the
 * computer's owner, get its whole list of devices. Others need a share of the device named in the
 * query, and see that one alone.
 */
function viewFor(hub: Hub, { companyId, personId }: Session, url: URL, socket: DuplexSocket): DeviceView | undefined {
  const company = hub.companies.find(({ id }) => id === companyId);
  const userId = company?.members.find((member) => member.personId === personId)?.id;
  if (!company || !userId) return undefined;

  const thread = company.threads.find(({ id }) => id === OF_SESSION.exec(url.pathname)?.[1]);
  const machineId = thread?.machine_id ?? OF_MACHINE.exec(url.pathname)?.[1];
  const machine = company.machines.find(({ id }) => id === machineId);
  if (!machine) return undefined;

  const devices = company.testDevices.filter(({ machine_id }) => machine_id === machine.id);
  const view = { socket, company, userId, machine, devices, watchOnly: false, awaitsAck: false };
  if (thread || machine.ownerId === personId) return view;

  const share = company.deviceShares.find(
    ({ machine_id, device_id }) => machine_id === machine.id && device_id === url.searchParams.get('device'),
  );
  if (!share || !isSharedWith(view, share)) return undefined;
  return { ...view, devices: devices.filter(({ id }) => id === share.device_id), watchOnly: !share.control };
}

function receive(view: DeviceView, message: PhoneMessage) {
  // Ids are looked up among this view's own devices, so a share reaches no other device of the
  // computer. A message without an id means the watched one.
  const named = 'id' in message ? view.devices.find(({ id }) => id === message.id) : view.watched;
  if (message.type === 'watch') return watch(view, named);
  // `watch` and `ack` come before the watch-only check, since someone who may only watch needs
  // both. The flag has to fall first, or `sendPicture` would return at once.
  if (message.type === 'ack') {
    view.awaitsAck = false;
    return sendPicture(view);
  }
  if (view.watchOnly) return tell(view, { type: 'problem', message: 'This device is shared with you to watch only.' });
  if (!named) return tell(view, { type: 'problem', message: 'There is no such device.' });

  switch (message.type) {
    case 'boot':
      return switchTo(view.company, named, 'booting', 'on');
    case 'shutdown':
      return switchTo(view.company, named, 'stopping', 'off');
    case 'shot':
      return tell(view, { type: 'shot', data: screenOf(named).png().toString('base64') });
    case 'takeover':
      if (message.token === view.token) return setHolder(view.company, named, view.userId);
      // An outdated token gets a refusal that carries a fresh one if somebody else holds the
      // device, so the phone can ask again.
      return tellHolder(view, named, 'busy');
    default:
      return drive(view, named, message);
  }
}

/**
 * Without a device, or with an id that is not in the view, watching stops.
 */
function watch(view: DeviceView, device?: HubTestDevice) {
  // One more picture of the former device is on its way already.
  if (device && view.watched && view.watched !== device) {
    // Forgetting the last picture makes `sendPicture` send even an unchanged one, and this must
    // happen while `watched` is still the former device. The new device's first picture then waits
    // for the ack of this one.
    view.sent = undefined;
    sendPicture(view);
  }
  view.watched = device;
  if (device) tellHolder(view, device);
  tellScreen(view);
}

/**
 * From off, a boot shows "booting" at once and "on" after 1200 ms. Repeating it in either state
 * does nothing. If a shutdown comes in between, the boot's timer finds "stopping" and leaves the
 * state alone.
 */
function switchTo(company: Company, device: HubTestDevice, meanwhile: string, state: string) {
  if (device.state === state || device.state === meanwhile) return;
  setState(company, device, meanwhile);
  setTimeout(() => device.state === meanwhile && setState(company, device, state), BOOTS_IN_MS);
}

/** The first input takes a device that is free. The person's own agent waits meanwhile. */
function drive(view: DeviceView, device: HubTestDevice, input: Input) {
  const { company, userId } = view;
  if (device.holder && device.holder.person !== userId) return tellHolder(view, device, 'busy');
  if (!device.holder) setHolder(company, device, userId);
  screenOf(device).take(input);
  // The turn travels with the `screen` message, so a rotation begins the stream anew, while for
  // other input the next picture is enough.
  watchersOf(company, device).forEach(input.type === 'button' && input.name === 'rotate' ? tellScreen : sendPicture);
}

/** A device that the person held by hand is free again. */
function leave(view: DeviceView) {
  const { company, userId, devices } = view;
  // Removed first, so that the check below doesn't count this view among the watchers.
  viewsOf(company).delete(view);
  for (const device of devices) {
    // A holder with a session is an agent at work, which keeps the device. So does a person who
    // still watches it in another view.
    const byHand = device.holder?.person === userId && !device.holder.session;
    if (byHand && !watchersOf(company, device).some((other) => other.userId === userId)) setHolder(company, device);
  }
}
