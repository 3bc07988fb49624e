// Which versions are in play, as the about screen shows them and as a bug report needs them.
import type { Machine } from '@/core/hub/machine';

/** A version may have its build behind a "+". */
export function splitVersion(text: string) {
  const [version = '', ...build] = text.split('+');
  return { version, build: build.join('+') };
}

export interface RunnerVersion {
  id: string;
  name: string;
  /** May be empty. */
  version: string;
  /** It runs on the very device that asks. */
  here: boolean;
  online: boolean;
}

/** The runners on the person's own computers. `here` is the id of the one that asks; a phone is none. */
export function runnersOf(machines: Machine[], here: string): RunnerVersion[] {
  const runners = machines
    .filter(({ mine }) => mine)
    .map(({ id, name, version, online }) => ({ id, name, version, online, here: id === here }));
  return runners.sort((a, b) => Number(b.here) - Number(a.here));
}

export interface HubFacts {
  hub: string;
  /** May be empty. */
  hubUrl: string;
  runners: RunnerVersion[];
}

export interface PhoneFacts extends HubFacts {
  app: string;
  /** 0 when it is not known. */
  build: number;
  /** The system and its version. */
  phone: string;
}

export const phoneDetails = ({ app, build, phone, ...hub }: PhoneFacts) =>
  [`Orvane phone app ${named(app, build > 0 && build)}`, ...hubLines(hub), `Phone: ${phone}`].join('\n');

export const hubLines = ({ hub, hubUrl, runners }: HubFacts) => [
  `Hub ${withBuild(hub)}${hubUrl && ` at ${hubUrl}`}`,
  ...runners.map(
    ({ name, version, here }) => `Runner on ${name}${here ? ' (this device)' : ''}: ${version || 'unknown'}`,
  ),
];

export function withBuild(text: string) {
  const { version, build } = splitVersion(text);
  return named(version, build);
}

const named = (version: string, build: string | number | false) => (build ? `${version} (build ${build})` : version);
