// Opens every address of the app on a phone, one after another, and gathers what is wrong there.
import fs from 'node:fs';
import path from 'node:path';

import { ADDRESSES } from '../local-hub/sample/addresses';
import type { Fault } from './faults';
import type { Phone } from './phone';

export interface Stop {
  address: string;
  faults: Fault[];
  /** The picture's file, when pictures were wanted. */
  picture?: string;
}

export interface TourOptions {
  /** By route. */
  addresses?: Record<string, string[]>;
  /** Only addresses that hold it. */
  part?: string;
  /** The folder for pictures. */
  pictures?: string;
  /** Starts the app anew for each screen that is no tab, as somebody does who taps a notification. */
  afresh?: boolean;
}

const fileOf = (route: string, index: number) =>
  `${route.replace(/\W+/g, '-').replace(/^-|-$/g, '')}${index > 0 ? `-${index + 1}` : ''}.png`;

export async function tour(
  phone: Phone,
  { addresses = ADDRESSES, part = '', pictures, afresh = false }: TourOptions = {},
): Promise<Stop[]> {
  if (pictures) fs.mkdirSync(pictures, { recursive: true });
  const stops: Stop[] = [];
  for (const [route, samples] of Object.entries(addresses)) {
    for (const [index, address] of samples.entries()) {
      if (!address.includes(part)) continue;
      const isTab = route.startsWith('(tabs)');
      if (afresh && !isTab) phone.stop();
      await phone.open(address);
      const picture = pictures && path.join(pictures, fileOf(route, index));
      if (picture) await phone.picture(picture);
      stops.push({ address, faults: [...phone.faults(), ...(await phone.tryGestures())], picture });
      // Screens stay alive under others, and a tour would pile up hundreds of them. The first Back closes the keyboard.
      if (phone.app.keyboard.height > 0) await phone.back();
      if (!isTab) await phone.back();
    }
  }
  return stops;
}
