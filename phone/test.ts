// The phone tests' own `test`: each has a phone, with a hub to itself.
import { expect, test as base } from '@playwright/test';

import { createHub } from '../local-hub/create-hub';
import { serveHub } from '../local-hub/server';
import type { Phone, PhoneOptions } from './phone';
import { startPhone } from './phone';

interface Fixtures {
  /** How many sessions each company has at least. */
  sessions: number;
  display: Omit<PhoneOptions, 'hub'>;
  phone: Phone;
}

export const test = base.extend<Fixtures>({
  sessions: [0, { option: true }],
  display: [{}, { option: true }],
  phone: async ({ sessions, display }, provide, info) => {
    const hub = createHub({ sessions });
    const { address, stop } = await serveHub(hub);
    const phone = await startPhone({ hub: { hub, address }, ...display });
    await provide(phone);
    if (info.status !== info.expectedStatus) await phone.picture(info.outputPath('phone.png'));
    await phone.close();
    await stop();
    expect(phone.crashes, 'what ends the app on a phone').toEqual([]);
  },
});

export { expect } from '@playwright/test';
