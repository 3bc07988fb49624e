// Takes the tours that `npm run phone` asks for.
import path from 'node:path';

import { createHub } from '../local-hub/create-hub';
import { serveHub } from '../local-hub/server';
import type { Fault } from './faults';
import { startPhone } from './phone';
import { contactSheets } from './picture/sheets';
import { tour } from './tour';

const words = process.argv.slice(2);
const numbers = words.map(Number).filter((scale) => scale > 0);
const schemes = (['light', 'dark'] as const).filter((scheme) => words.includes(scheme));
const part = words.find((word) => !Number(word) && word !== 'light' && word !== 'dark') ?? '';

const FOLDER = 'shots/phone';

/** By address and fault: the settings under which it was seen. */
const found = new Map<string, Map<string, string[]>>();

function note(address: string, { kind, what }: Fault, setting: string) {
  const faults = found.get(address) ?? new Map<string, string[]>();
  found.set(address, faults);
  const line = `${kind}: ${what.split('\n')[0]}`;
  faults.set(line, [...(faults.get(line) ?? []), setting]);
}

for (const colorScheme of schemes.length > 0 ? schemes : (['light', 'dark'] as const)) {
  for (const fontScale of numbers.length > 0 ? numbers : [1, 1.3]) {
    const setting = `${colorScheme} ${fontScale}`;
    const start = performance.now();
    // What one tour changes on its hub is not there in the next.
    const hub = createHub();
    const { address, stop } = await serveHub(hub);
    const phone = await startPhone({ hub: { hub, address }, colorScheme, fontScale });
    await phone.signIn('p-mara');
    const pictures = path.join(FOLDER, setting.replace(' ', '-'));
    const stops = await tour(phone, { part, pictures });
    for (const { address: at, faults } of stops) for (const fault of faults) note(at, fault, setting);
    const sheets = await contactSheets(
      stops.flatMap(({ picture }) => picture ?? []),
      pictures,
    );
    console.log(`${setting}: ${stops.length} screens in ${Math.round((performance.now() - start) / 1000)} s`);
    for (const sheet of sheets) console.log(`  ${sheet}`);
    await phone.close();
    await stop();
  }
}

for (const [address, faults] of found) {
  console.log(`\n${address}`);
  for (const [line, settings] of faults) console.log(`  ${line}  (${settings.join(', ')})`);
}
