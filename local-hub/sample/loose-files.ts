// The files of a working copy that no log tells of: those that every repository has, and what people changed by hand.
import { seaPicture } from './picture';

export interface LooseFile {
  path: string;
  content: string | Buffer;
  /** How it differs from the newest commit. Without one it does not. */
  status?: 'added' | 'untracked' | 'modified' | 'renamed' | 'deleted';
}

const readings = Array.from({ length: 400 }, (_, at) => `${at * 10},${Math.round(2100 + 1400 * Math.sin(at / 12))}`);

/** The pictures take a while to draw, so a working copy's files are made when somebody opens it. */
const everywhere = (): LooseFile[] => [
  {
    path: 'README.md',
    content: '# Tidewater\n\nWhat measures the tide, and what shows it.\n\nRun `make test` first.\n',
  },
  { path: 'docs/a%20b größe.md', content: '# Größe\n\nThe housing is 20 cm wide, and 100%20 is no number.\n' },
  { path: 'docs/quay.png', content: seaPicture(320, 200, 0.45) },
  { path: 'docs/readings.csv', content: `minute,level_mm\n${readings.join('\n')}\n` },
  { path: 'tools/probe.bin', content: Buffer.from([0x7f, 0, 1, 0, 0xca, 0xfe, 0, 0]) },
];

const BY_HAND: Record<string, () => LooseFile[]> = {
  't-tidewater-14': () => [
    {
      path: 'test/ring_test.c',
      status: 'untracked',
      content:
        '#include "ring.h"\n\nvoid flushes_when_the_power_goes(void) {\n\tpower_set_low();\n\tring_add(&sample);\n\tassert(flushed());\n}\n',
    },
    { path: 'src/store/legacy/eeprom.c', status: 'deleted', content: 'void eeprom_write(void) {\n  wait_ms(5);\n}\n' },
    {
      path: 'docs/how the power is watched at stations without a second battery.md',
      status: 'renamed',
      content: '# Power\n',
    },
    { path: 'docs/brown-out.png', status: 'added', content: seaPicture(320, 200, 0.8) },
  ],
};

export const looseFilesOf = (threadId: string) => [...everywhere(), ...(BY_HAND[threadId]?.() ?? [])];
