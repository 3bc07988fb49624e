// How the computers that run sessions are doing. Times are ISO texts, sizes are bytes, rates are bytes per second and
// shares are percent.

export type DeviceHealth = 'alert' | 'warn' | 'ok' | 'offline' | 'unknown';

/** One computer's health, as the hub judges it. */
export interface VitalsReport {
  machine: { id: string; name: string; os: string; owner_name?: string };
  online: boolean;
  health: DeviceHealth;
  /** The reason for it; may be empty. */
  why: string;
  /** The latest one; missing until the computer has sent one. */
  reading?: VitalsReading;
  rules: AlertRules;
  /** Also those that are over. */
  alerts: VitalsAlert[];
}

/** From which share on the hub raises an alert. */
export interface AlertRules {
  memory: { over?: number };
  disk: { over?: number };
}

export interface VitalsAlert {
  id: string;
  kind: 'disk' | 'memory' | 'load' | 'offline';
  /** The alert in a few words. */
  short: string;
  started_at: string;
  /** Missing while it lasts. */
  resolved_at?: string;
  /** The name of the disk. */
  subject?: string;
  /** In percent. For the load, it is the load of one core. */
  value: number;
  threshold: number;
}

export interface VitalsReading {
  at: string;
  /** Between two readings, in nanoseconds. */
  every: number;
  cpu: { percent: number };
  memory: { percent: number; used: number; swap_total?: number; swap_used?: number };
  disks: VitalsDisk[];
  /** The averages of one, five and fifteen minutes. */
  load?: { one: number; five: number; fifteen: number };
  host: {
    /** The system in words, better than the computer's `os`. */
    platform?: string;
    /** Seconds since it started. */
    uptime?: number;
    cpu_logical: number;
  };
  /** Received and sent. */
  net_total?: { in: number; out: number };
  /** Read and written. */
  disk_io?: { in: number; out: number };
  /** The hottest sensor, in degrees Celsius. */
  temps?: { max: number };
  battery?: {
    percent: number;
    charging: boolean;
    on_power: boolean;
    /** How long until the battery is full while it charges, and otherwise until it is empty. */
    minutes_left?: number;
  };
  process_count?: number;
  processes: { pid: number; name: string; cpu: number; rss: number }[];
  /** What the programs of each session use. */
  sessions: { thread_id: string; cpu: number; rss: number; processes: number }[];
  /** What Orvane's own runner uses. */
  orvane?: { cpu: number; rss: number };
  docker?: { containers: VitalsContainer[]; error?: string };
  /** A server without a screen. */
  headless: boolean;
}

export interface VitalsDisk {
  mount: string;
  percent: number;
  used: number;
  total: number;
  free: number;
}

export interface VitalsContainer {
  id: string;
  name: string;
  image: string;
  /** "running", or another word. */
  state: string;
  status?: string;
  cpu?: number;
  mem?: number;
}

/** What the programs of one session use. */
export interface SessionVitals {
  /** Missing until the session's computer has sent one. */
  reading?: VitalsReading;
  processes: number;
  cpu: number;
  rss: number;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /vitals': { answer: { devices: VitalsReport[] } };
    'GET /machines/{id}/vitals': { answer: VitalsReport };
    'GET /threads/{id}/vitals': { answer: SessionVitals };
  }
}
