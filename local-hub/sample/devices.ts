// Phones, simulators and emulators on people's computers, who uses them, and what else computers share with each other.
import type { DeviceAsk, DeviceLink, TestDevice, TestDeviceShare, TestDeviceUse } from '@/data/devices/records';

import type { CompanySeed } from '../seed';
import type { Author } from './people';
import { people, TIDEWATER, userId } from './people';
import { ago, DAY, HOUR } from './times';

/** Somebody at a device, by hand or with the agent of a session. */
export interface AtDevice {
  /**
   * A user id, not a name.
   */
  person: string;
  /**
   * The id of the session whose agent is at the device; undefined when the person uses it by hand.
   */
  session?: string;
}

/**
 * Holder and watchers are replaced by references to people and sessions, and the computer is
 * added. At most one party holds a device, while any number may watch.
 */
export interface HubTestDevice extends Omit<TestDevice, 'holder' | 'watchers'> {
  machine_id: string;
  holder?: AtDevice;
  watchers: AtDevice[];
}

/**
 * Points to a device by machine_id and device_id, without its name. The list people holds user ids
 * and is filled only for the audience people; for a role or a project it stays empty and role or
 * project_id says who is meant.
 */
export interface HubShare extends Omit<TestDeviceShare, 'device_name' | 'people'> {
  machine_id: string;
  people: string[];
}

/**
 * Five flat lists that refer to each other by id: shares to test devices, asks to sessions and
 * computers, links to a computer at each end.
 */
type Devices = {
  testDevices: HubTestDevice[];
  deviceShares: HubShare[];
  deviceUses: (TestDeviceUse & { machine_id: string })[];
  deviceAsks: (Omit<DeviceAsk, 'computer'> & { thread_id: string })[];
  deviceLinks: Pick<DeviceLink, 'id' | 'from_id' | 'to_id' | 'level' | 'in_use' | 'expires_at' | 'project_key'>[];
};

const LAPTOP = 'm-mara-laptop';
/**
 * Asks for undefined rather than for a falsy value, so a session numbered 0 would still get its
 * id. at('yuki', 24) is yuki with the agent of session 24, at('tom') is tom by hand.
 */
const at = (author: Author, session?: number): AtDevice => ({
  person: userId(author),
  session: session === undefined ? undefined : `t-${TIDEWATER}-${session}`,
});

/**
 * A device is off, not physical, not offered and without watchers unless fields says otherwise, so
 * the list below tells only what is special about each one.
 */
function device(machine_id: string, id: string, name: string, os: string, fields: Partial<HubTestDevice> = {}) {
  return { machine_id, id, name, os, state: 'off', physical: false, offered: false, watchers: [], ...fields };
}

export function sampleDevices(company: CompanySeed): Devices {
  // Returns the same five lists, only empty, so that a caller can go through them without asking
  // which company it has.
  if (company.id !== TIDEWATER) {
    return { testDevices: [], deviceShares: [], deviceUses: [], deviceAsks: [], deviceLinks: [] };
  }
  // The id is made of the minutes, so two uses need different ones: the first below is use-4. The
  // name is looked up among people and is empty for an author who is not one of them. As agent
  // comes last, a use without detail has to pass undefined to reach it.
  const done = (by: Author, minutes: number, action: string, on: string, detail?: string, agent = false) => ({
    id: `use-${minutes}`,
    machine_id: LAPTOP,
    agent,
    user_name: people.find(({ id }) => id === `p-${by}`)?.name ?? '',
    action,
    device: on,
    detail,
    at: ago(company, minutes),
  });
  // Ids have to agree across these lists: share-9 opens emu-9 on the laptop, which jonas holds.
  // The use of sim-old names a device that is not in the list, so a lookup may find nothing.
  // Negative minutes give a time to come: link-1 ends in five hours, while link-4 ended 40 minutes
  // ago. Session 8 asks for two computers, so an ask is known by session and computer together.
  return {
    testDevices: [
      device(LAPTOP, 'sim-17', 'iPhone 17 Pro', 'iOS 26.1', {
        state: 'on',
        holder: at('mara', 8),
        watchers: [at('tom'), at('yuki', 24)],
      }),
      device(LAPTOP, 'sim-ipad', 'iPad Air on the bridge of the ferry', 'iPadOS 26.1'),
      device(LAPTOP, 'emu-9', 'Pixel 9', 'Android 16', { state: 'on', holder: at('jonas') }),
      device(LAPTOP, 'phone-mara', 'Mara’s iPhone', 'iOS 26.1', { state: 'on', physical: true, offered: true }),
      device(LAPTOP, 'phone-lab', 'Wet lab phone', 'Android 12', { physical: true }),
      device('m-jonas', 'emu-tablet', 'Old tablet', 'Android 9', { state: 'on' }),
      device('m-jonas', 'emu-watch', 'Watch', 'Wear OS 5'),
      device('m-ines', 'sim-tank', 'iPhone SE', 'iOS 17.5'),
    ],
    deviceShares: [
      {
        id: 'share-9',
        machine_id: LAPTOP,
        device_id: 'emu-9',
        audience: 'people',
        people: [userId('jonas'), userId('sade')],
        control: true,
      },
      {
        id: 'share-17',
        machine_id: LAPTOP,
        device_id: 'sim-17',
        audience: 'role',
        role: 'member',
        people: [],
        control: false,
      },
      {
        id: 'share-tablet',
        machine_id: 'm-jonas',
        device_id: 'emu-tablet',
        audience: 'project',
        project_id: 'harbour',
        people: [],
        control: true,
      },
      {
        id: 'share-tank',
        machine_id: 'm-ines',
        device_id: 'sim-tank',
        audience: 'people',
        people: [userId('mara')],
        control: false,
      },
    ],
    deviceUses: [
      done('jonas', 4, 'took control', 'emu-9'),
      done('tom', 11, 'watched', 'sim-17'),
      done('yuki', 50, 'installed an app', 'sim-17', 'harbour-4.2.apk', true),
      done('jonas', 3 * HOUR, 'took a screenshot', 'emu-9', undefined, true),
      done('ines', 2 * DAY, 'opened a link', 'sim-old', 'https://harbour.tidewater.example/stations/crk'),
    ],
    deviceAsks: [
      { thread_id: `t-${TIDEWATER}-8`, machine_id: 'm-release', state: 'asked' },
      { thread_id: `t-${TIDEWATER}-8`, machine_id: 'm-bench', state: 'allowed' },
      { thread_id: `t-${TIDEWATER}-7`, machine_id: 'm-mara-desk', state: 'allowed' },
    ],
    deviceLinks: [
      // Both ways.
      {
        id: 'link-1',
        from_id: LAPTOP,
        to_id: 'm-mara-desk',
        level: 'full',
        in_use: true,
        expires_at: ago(company, -5 * HOUR),
      },
      {
        id: 'link-2',
        from_id: 'm-mara-desk',
        to_id: LAPTOP,
        level: 'full',
        in_use: false,
        expires_at: ago(company, -5 * HOUR),
      },
      {
        id: 'link-3',
        from_id: LAPTOP,
        to_id: 'm-bench',
        level: 'shell',
        in_use: false,
        expires_at: ago(company, -6 * DAY),
        project_key: 'CAL',
      },
      {
        id: 'link-4',
        from_id: 'm-jonas',
        to_id: LAPTOP,
        level: 'read',
        in_use: false,
        expires_at: ago(company, 40),
      },
    ],
  };
}
