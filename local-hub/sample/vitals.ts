// What the computers report of themselves. The rest of a reading follows from the time and from the sessions at work.
import type { VitalsContainer, VitalsReading } from '@/data/vitals/records';

export const GB = 1024 ** 3;

export interface MachineFigures {
  cpu: number;
  /** The part of the memory that is in use, and its size in GB. */
  memory: [percent: number, total: number];
  disks: [mount: string, percent: number, total: number][];
  cores: number;
  platform: string;
  /** Hours since its start. */
  up: number;
  load?: number;
  temperature?: number;
  battery?: VitalsReading['battery'];
  headless?: true;
  /** The memory in GB. */
  programs: [name: string, cpu: number, memory: number][];
  containers?: VitalsContainer[];
  /** Why the containers cannot be read. */
  dockerError?: string;
}

/** By computer. One that is missing has never sent anything. */
export const VITALS: Record<string, MachineFigures> = {
  'm-mara-laptop': {
    cpu: 41,
    memory: [68, 36],
    disks: [['/', 61, 994]],
    cores: 14,
    platform: 'macOS 26.1',
    up: 76,
    load: 4.2,
    temperature: 58,
    battery: { percent: 64, charging: true, on_power: true, minutes_left: 52 },
    programs: [
      ['node', 38.2, 2.1],
      ['Simulator', 22.4, 3.4],
      ['claude', 9.1, 0.6],
      ['Orvane', 1.2, 0.3],
    ],
  },
  'm-mara-desk': {
    cpu: 4,
    memory: [22, 32],
    disks: [
      ['/', 48, 512],
      ['/home', 71, 2048],
    ],
    cores: 12,
    platform: 'Debian 13',
    up: 410,
    load: 0.3,
    programs: [['gnome-shell', 1.1, 0.4]],
  },
  'm-jonas': {
    cpu: 72,
    memory: [83, 16],
    disks: [
      ['/', 78, 476],
      ['/boot', 31, 1],
    ],
    cores: 8,
    platform: 'Ubuntu 26.04 LTS',
    up: 3.2,
    load: 7.9,
    temperature: 81,
    battery: { percent: 17, charging: false, on_power: false, minutes_left: 24 },
    programs: [
      ['cargo', 61, 1.9],
      ['firefox', 12, 3.8],
    ],
    dockerError: 'permission denied while trying to connect to the Docker daemon socket',
  },
  'm-ines': {
    cpu: 9,
    memory: [54, 24],
    disks: [['/', 88, 245]],
    cores: 10,
    platform: 'macOS 15.7',
    up: 2200,
    programs: [['WaveTank', 6, 1.2]],
  },
  'm-bench': {
    cpu: 93,
    memory: [71, 256],
    disks: [
      ['/', 44, 960],
      ['/srv/readings', 96, 15_360],
      ['/srv/a-disk-with-a-long-name-that-nobody-has-ever-dared-to-change', 12, 7680],
    ],
    cores: 64,
    platform: 'Debian 13',
    up: 9100,
    load: 71.4,
    temperature: 77,
    headless: true,
    programs: [
      ['replay', 812, 41],
      ['postgres', 96, 38.5],
      ['codex', 4.4, 0.7],
    ],
    containers: [
      {
        id: 'c1',
        name: 'readings-db',
        image: 'postgres:18',
        state: 'running',
        status: 'Up 5 weeks',
        cpu: 96,
        mem: 38.5 * GB,
      },
      { id: 'c2', name: 'tide-charts', image: 'tidewater/charts:4.1', state: 'running', status: 'Up 2 hours' },
      { id: 'c3', name: 'old-relay', image: 'tidewater/relay:2', state: 'exited', status: 'Exited (137) 3 days ago' },
    ],
  },
  'm-release': {
    cpu: 12,
    memory: [92, 32],
    disks: [['C:', 66, 953]],
    cores: 16,
    platform: 'Windows 11 Pro',
    up: 31,
    headless: true,
    programs: [['msbuild', 8, 11.2]],
  },
  'm-lantern': {
    cpu: 18,
    memory: [49, 16],
    disks: [['/', 35, 494]],
    cores: 8,
    platform: 'macOS 26.1',
    up: 12,
    battery: { percent: 100, charging: false, on_power: true },
    programs: [['claude', 11, 0.5]],
  },
};
