// What computers let others use: the phones, simulators and emulators on them ("test devices"), the computers themselves,
// and single ports. Times are ISO texts.

export interface TestDevice {
  id: string;
  name: string;
  os: string;
  /** "on" while it runs. */
  state: string;
  /** A real phone at the computer, not a simulator or emulator. */
  physical: boolean;
  /** Of a real phone: the computer lets others use it. */
  offered: boolean;
  /** Who uses it now, and who looks on. */
  holder?: DevicePerson;
  watchers?: DevicePerson[];
}

export interface DevicePerson {
  /** The member's id. */
  person: string;
  name: string;
  /** An agent uses or watches the device in that person's session. */
  agent: boolean;
  session?: string;
  session_title?: string;
}

export interface TestDevices {
  devices: TestDevice[];
  /** What keeps the computer from finding them all. */
  problem?: string;
}

export type ShareAudience = 'people' | 'role' | 'project';

export interface TestDeviceShare {
  id: string;
  device_id: string;
  device_name: string;
  audience: ShareAudience;
  people: { user_id: string; name: string; email: string }[];
  /** "custom" for a role that the company made, with its id. */
  role?: string;
  role_id?: string;
  project_id?: string;
  /** They may use the device; otherwise they only see its screen. */
  control: boolean;
}

export type ShareInput = {
  device_id: string;
  control: boolean;
  /**
   * The person knows that the audience can reach the computer through the device. Needed for control and for a real
   * phone.
   */
  confirm_reach?: boolean;
} & (
  | { audience: 'people'; people: string[] }
  | { audience: 'project'; project_id: string }
  | { audience: 'role'; role: string; role_id?: string }
);

/** Somebody used a test device from elsewhere. */
export interface TestDeviceUse {
  id: string;
  /** The person's agent used it. */
  agent: boolean;
  user_name: string;
  action: string;
  /** The device's id. */
  device: string;
  detail?: string;
  at: string;
}

/** These settings are made on the computer itself. The hub only shows them. */
export interface DeviceHostSettings {
  /** False while the hub does not know the other settings. */
  known: boolean;
  /** The owner's other computers may use its devices. */
  offer: boolean;
  /** Teammates may use those that are shared. */
  shared_use: boolean;
  /** The phones that are offered. */
  phones: unknown[];
}

/** A computer whose test devices the person can choose for a session. */
export interface DeviceComputer {
  /** The session's own, the person's others, or one with devices that others share. */
  relation: 'session' | 'own' | 'shared';
  machine_id: string;
  name: string;
  owner_name: string;
  online: boolean;
  /** The person only sees the screens. */
  watch: boolean;
  devices: { id: string; name: string }[];
}

/** A session asks to work on another computer. */
export interface DeviceAsk {
  machine_id: string;
  /** The computer's name. */
  computer: string;
  /** "asked", "allowed", or a word for what is over. */
  state: string;
}

/** Lets agents on one computer reach another. */
export interface DeviceLink {
  id: string;
  from_id: string;
  to_id: string;
  from_name: string;
  to_name: string;
  /** They may read files, run commands as well, or write files too. */
  level: 'read' | 'shell' | 'full';
  expired: boolean;
  in_use: boolean;
  expires_at: string;
  /** Only for the sessions of this project. */
  project_key?: string;
  can_revoke: boolean;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /devices/computers': { query: { thread_id?: string }; answer: { computers: DeviceComputer[] } };
    'GET /machines/{id}/devices': { answer: TestDevices };
    'POST /machines/{id}/devices/end': { body: { device: string; person?: string }; answer: void };
    'GET /machines/{id}/devices/settings': { answer: DeviceHostSettings };
    'GET /machines/{id}/devices/uses': { answer: { uses: TestDeviceUse[] } };
    'GET /machines/{id}/devices/shares': { answer: { shares: TestDeviceShare[] } };
    'PUT /machines/{id}/devices/shares': { body: ShareInput; answer: TestDeviceShare };
    'DELETE /machines/{id}/devices/shares/{share_id}': { answer: void };

    'GET /threads/{id}/device-asks': { answer: { asks: DeviceAsk[] } };
    'POST /threads/{id}/device-asks/{machine_id}': { body: { allow: boolean }; answer: void };
    'DELETE /threads/{id}/device-asks/{machine_id}': { answer: void };

    'GET /device-links': { answer: { links: DeviceLink[] } };
    'DELETE /device-links/{id}': { answer: void };
  }
}
