import type { FrameVersion } from '@/data/designs/records';

/** Where a step leads from the version on show. Without the list of versions, every number up to `current` is one. */
export function versionStep(versions: FrameVersion[] | undefined, current: number, viewed: number | undefined) {
  const listed = versions?.map(({ version }) => version) ?? Array.from({ length: current }, (_, at) => at + 1);
  const numbers = [...new Set([...listed, current])].sort((a, b) => a - b);
  const shown = viewed ?? current;
  const place = numbers.indexOf(shown);
  return {
    shown,
    earlier: place < 0 ? undefined : numbers[place - 1],
    later: place < 0 ? undefined : numbers[place + 1],
    latest: shown === current,
  };
}
