// The phones, simulators and emulators of people's computers, and the sessions that ask for another computer.
import type { DeviceComputer, DevicePerson, TestDevice, TestDeviceShare } from '@/data/devices/records';

import type { MemberCalls, MemberVisit } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import type { AtDevice, HubShare, HubTestDevice } from '../sample/devices';
import type { OwnedMachine } from '../sample/machines';
import { openProject } from './projects';
import { threadIn } from './sessions';

/**
 * The part of a visit that the helpers here need, so they can also be called without a request
 * body or path.
 */
type Visitor = Pick<MemberVisit, 'company' | 'userId' | 'person'>;

const machineIn = ({ company }: Visitor, id: string) => byId(company.machines, id, 'computer');

/** Only the owner of a computer sees and changes who may use it. */
function ownMachine(visit: Visitor, id: string): OwnedMachine {
  const machine = machineIn(visit, id);
  // The computer is looked up first, so an unknown id and a computer of somebody else fail in
  // different ways.
  if (machine.ownerId !== visit.person.id) throw new HubError(403, 'not_yours', 'This computer is not yours.');
  return machine;
}

/**
 * An entry with a session stands for an agent that works for the person, and then carries the
 * session's title. A member without a name is shown by email.
 */
export function shownPerson({ company }: Pick<Visitor, 'company'>, { person, session }: AtDevice): DevicePerson {
  const { name, email } = byId(company.members, person, 'member');
  return {
    person,
    name: name || email,
    agent: session !== undefined,
    session,
    session_title: session && threadIn(company, session).title,
  };
}

/**
 * Drops machine_id and turns the bare ids of holder and watchers into people with names.
 */
function shownDevice(visit: Visitor, { machine_id: _, holder, watchers, ...device }: HubTestDevice): TestDevice {
  return {
    ...device,
    holder: holder && shownPerson(visit, holder),
    watchers: watchers.map((watcher) => shownPerson(visit, watcher)),
  };
}

const devicesOf = ({ company }: Visitor, machine: string) =>
  company.testDevices.filter(({ machine_id }) => machine_id === machine);

/**
 * Searches this computer's devices only, so the id of a device on another computer does not match.
 */
const deviceIn = (visit: Visitor, machine: string, id: string) => byId(devicesOf(visit, machine), id, 'device');

function shownShare(visit: Visitor, { machine_id, people, ...share }: HubShare): TestDeviceShare {
  const { members } = visit.company;
  // Walking through the members, not the ids, gives the people in member order and leaves out an
  // id that belongs to no member any more.
  return {
    ...share,
    device_name: deviceIn(visit, machine_id, share.device_id).name,
    people: members.flatMap(({ id, name, email }) => (people.includes(id) ? { user_id: id, name, email } : [])),
  };
}

/**
 * Worked out anew at each call, so a change of role or of project members takes effect without
 * touching the share. An audience other than people or role is taken as a project.
 */
export function isSharedWith(
  { company, userId }: Omit<Visitor, 'person'>,
  { audience, people, role, project_id }: HubShare,
): boolean {
  if (audience === 'people') return people.includes(userId);
  if (audience === 'role') return company.members.some((member) => member.id === userId && member.role === role);
  return company.projects.some(({ id, memberIds }) => id === project_id && memberIds.includes(userId));
}

function computersFor(visit: MemberVisit, thread: string | null): DeviceComputer[] {
  const { company, hub, person } = visit;
  // Without a thread this is undefined, which no computer's id equals, so no computer counts as
  // the session's.
  const sessionMachine = thread ? threadIn(company, thread).machine_id : undefined;
  const computer = (
    relation: DeviceComputer['relation'],
    { id, name, online, ownerId }: OwnedMachine,
    devices: HubTestDevice[],
    watch = false,
  ): DeviceComputer => ({
    relation,
    machine_id: id,
    name,
    owner_name: hub.people.find((owner) => owner.id === ownerId)?.name ?? '',
    online,
    watch,
    devices: devices.map((device) => ({ id: device.id, name: device.name })),
  });
  // Two kinds of access: the session's computer and the person's own are shown with all their
  // devices, while the others come in only through shares, one device at a time.
  const whole = company.machines.filter(({ id, ownerId }) => id === sessionMachine || ownerId === person.id);
  // Leaves out what is already shown whole, so a share on such a computer does not list its device
  // twice.
  const others = company.machines.filter((machine) => !whole.includes(machine));
  // A computer that is both the person's own and the session's is called session. Two shares on
  // one foreign computer give two entries with a device each, and a share without control is for
  // watching only.
  return [
    ...whole.map((machine) =>
      computer(machine.id === sessionMachine ? 'session' : 'own', machine, devicesOf(visit, machine.id)),
    ),
    ...company.deviceShares
      .filter((share) => others.some(({ id }) => id === share.machine_id) && isSharedWith(visit, share))
      .map(({ machine_id, device_id, control }) =>
        computer('shared', machineIn(visit, machine_id), [deviceIn(visit, machine_id, device_id)], !control),
      ),
  ];
}

/**
 * A request is known by its session and computer together; in these paths, id is the session's.
 */
const askOf = ({ company }: Visitor, path: { id: string; machine_id: string }) =>
  find(
    company.deviceAsks,
    ({ thread_id, machine_id }) => thread_id === path.id && machine_id === path.machine_id,
    'request',
  );

export const testDeviceCalls: MemberCalls = {
  'GET /devices/computers': (visit) => ({ computers: computersFor(visit, visit.query.get('thread_id')) }),

  'GET /machines/{id}/devices': (visit) => {
    const { id, online, name } = machineIn(visit, visit.path.id);
    // An offline computer still lists the devices it last had, with a problem text that says so.
    return {
      devices: devicesOf(visit, id).map((device) => shownDevice(visit, device)),
      problem: online ? undefined : `${name} is offline. This is what it had.`,
    };
  },

  'GET /machines/{id}/devices/settings': (visit) => {
    const { id, online } = ownMachine(visit, visit.path.id);
    // Simulators and emulators are left out, as are phones that are not offered.
    const phones = devicesOf(visit, id).filter(({ physical, offered }) => physical && offered);
    return { known: online, offer: online, shared_use: online, phones: phones.map((phone) => phone.id) };
  },

  'GET /machines/{id}/devices/uses': (visit) => {
    const { id } = ownMachine(visit, visit.path.id);
    const uses = visit.company.deviceUses.filter(({ machine_id }) => machine_id === id);
    // machine_id is dropped, since the caller named the computer in the path.
    return { uses: uses.map(({ machine_id: _, ...use }) => use) };
  },

  'GET /machines/{id}/devices/shares': (visit) => {
    const { id } = ownMachine(visit, visit.path.id);
    const shares = visit.company.deviceShares.filter(({ machine_id }) => machine_id === id);
    return { shares: shares.map((share) => shownShare(visit, share)) };
  },

  'PUT /machines/{id}/devices/shares': (visit) => {
    const { body, company, path } = visit;
    requireTexts(body, 'device_id', 'audience');
    const { id } = ownMachine(visit, path.id);
    const { physical } = deviceIn(visit, id, body.device_id);
    // The confirmation belongs to this request and is split off so that it is not stored with the
    // share.
    const { confirm_reach, ...share } = body;
    // A physical device needs the confirmation even when it is shared for watching; any other
    // device needs it only with control.
    if ((body.control || physical) && !confirm_reach) {
      throw new HubError(422, 'confirm_reach', 'Confirm that they can reach this computer through the device.');
    }
    if (share.audience === 'people' && share.people.length === 0) {
      throw new HubError(422, 'nobody', 'Choose somebody to share it with.');
    }
    // Called for its check of the project, before anything is stored; the result is not needed.
    if (share.audience === 'project') openProject(visit, share.project_id);
    // The order matters: people from the body replaces the empty default, while id and machine_id
    // come last, so the body cannot set them.
    const added: HubShare = { people: [], ...share, id: crypto.randomUUID(), machine_id: id };
    // A device has one share at most. Sharing it again replaces the old share, which also gives it
    // a new id.
    company.deviceShares = [
      ...company.deviceShares.filter((old) => old.machine_id !== id || old.device_id !== share.device_id),
      added,
    ];
    return shownShare(visit, added);
  },

  'DELETE /machines/{id}/devices/shares/{share_id}': (visit) => {
    const { company, path } = visit;
    const { id } = ownMachine(visit, path.id);
    // Both ids have to match, so owners cannot remove a share of another computer through the path
    // of their own.
    const share = find(company.deviceShares, (one) => one.id === path.share_id && one.machine_id === id, 'share');
    company.deviceShares = company.deviceShares.filter((one) => one !== share);
  },

  'POST /machines/{id}/devices/end': (visit) => {
    const { body, path } = visit;
    requireTexts(body, 'device');
    const device = deviceIn(visit, ownMachine(visit, path.id).id, body.device);
    // Without a person in the body the holder goes, whoever it is. With one, the holder goes only
    // if it is that person.
    if (!body.person || device.holder?.person === body.person) device.holder = undefined;
    // A named person is also removed as a watcher. Without a name nobody matches, and the watchers
    // stay.
    device.watchers = device.watchers.filter(({ person }) => person !== body.person);
  },

  'GET /threads/{id}/device-asks': ({ company, path }) => ({
    asks: company.machines.flatMap(({ id, name }) => {
      // At most one request is shown for each computer, in the order of the company's computers.
      // Those that were not asked for are left out.
      const ask = company.deviceAsks.find(({ thread_id, machine_id }) => thread_id === path.id && machine_id === id);
      return ask ? { machine_id: id, computer: name, state: ask.state } : [];
    }),
  }),

  'POST /threads/{id}/device-asks/{machine_id}': (visit) => {
    // The request stays in the list with its new state, so the session can still read the outcome;
    // deleting it is a separate call.
    askOf(visit, visit.path).state = visit.body.allow ? 'allowed' : 'denied';
  },

  'DELETE /threads/{id}/device-asks/{machine_id}': (visit) => {
    // Found first and then removed by identity, so exactly this one request goes.
    const ask = askOf(visit, visit.path);
    visit.company.deviceAsks = visit.company.deviceAsks.filter((one) => one !== ask);
  },
};
